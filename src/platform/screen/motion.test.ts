import { expect, test } from 'vitest';
import { pageEasingFrom } from './motion';

/** In px a ms, over 350 px in 350 ms: so many times as fast as on average. */
test.each([
  { finger: 'flicks', speed: 2, way: 350, begins: 2 },
  { finger: 'flicks back', speed: -3, way: -350, begins: 3 },
  { finger: 'rests before it lifts', speed: 0, way: 350, begins: 1 },
  { finger: 'went the other way', speed: -2, way: 350, begins: 1 },
  { finger: 'has brought it there', speed: 1, way: 0, begins: 4 },
  { finger: 'has left it there', speed: 0, way: 0, begins: 1 },
])('a page goes on as fast as the finger that $finger', ({ speed, way, begins }) => {
  const [x, y] = pageEasingFrom(speed, way)
    .match(/[\d.]+/g)!
    .map(Number) as [number, number];
  expect(y / x).toBeCloseTo(begins, 1);
});
