import { beforeEach, expect, test } from 'vitest';
import { type Fate, NodePhone } from '../../../tests/node_phone';
import { startNet } from '../../../tests/start_net';

async function start() {
  const net = await startNet('2026-03-09');
  const { own_food, saveOwnFood } = await import('./custom_food_write');
  net.defineWrites(own_food);
  net.readKeptWrites();
  net.replayWrites();
  return { ...net, saveOwnFood };
}

const bread = {
  fields: {
    custom_food_builder_name: 'Oat bread',
    custom_food_builder_measurement: 'slice',
    custom_food_builder_weight: '45',
  },
  number: 0,
  draft: 1,
};
let phone: NodePhone<Awaited<ReturnType<typeof start>>>;
const saved = () => phone.world.accounts[0]!.custom_foods.map(food => food.food_name);

beforeEach(async () => {
  phone = new NodePhone(Date.parse('2026-03-09T10:00'));
  await phone.open(start);
});

test.each<Fate>([{ lost: 'request' }, { lost: 'reply' }])(
  'a food that is being saved when the app is killed is there afterwards, once (%o)',
  async fate => {
    phone.fateOf = () => fate;
    void phone.app.saveOwnFood(bread);
    await phone.pass(100);
    phone.fateOf = () => ({});
    await phone.open(start);
    await phone.pass(1000);
    expect(saved()).toEqual(['Oat bread']);
  },
);

test('a food that the next start is refused, too, is sent until the server has it', async () => {
  phone.fateOf = () => ({ status: 500 });
  void phone.app.saveOwnFood(bread);
  await phone.pass(100);
  await phone.open(start);
  await phone.pass(20_000);
  phone.fateOf = () => ({});
  await phone.pass(60_000);
  expect(saved()).toEqual(['Oat bread']);
});

test('a food that could not be saved is left to its form', async () => {
  phone.fateOf = () => ({ lost: 'request', cut: true });
  const saving = phone.app.saveOwnFood(bread);
  await phone.pass(2000);
  expect(await saving).toBeUndefined();
  phone.fateOf = () => ({});
  await phone.pass(20_000);
  expect(saved()).toEqual([]);
});
