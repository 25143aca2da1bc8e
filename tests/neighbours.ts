import { bind, QVApp } from '../src/app';
import { loadMaps } from '../src/bodymaps';
import { bindSubsystems } from '../src/shell/bindings';

// In the app they come with the first screen that uses them.
await loadMaps();

// biome-ignore-start lint/suspicious/noExplicitAny: a stand-in answers with as little as its test needs
type StandIn<Member> = Member extends (...details: infer Details) => unknown
  ? (...details: Details) => any
  : any;
// biome-ignore-end lint/suspicious/noExplicitAny: as above
type StandIns = {
  [Name in keyof typeof QVApp]?: {
    [Member in keyof (typeof QVApp)[Name]]?: StandIn<(typeof QVApp)[Name][Member]>;
  };
};

/** Binds all subsystems as they are, but for what a test stands in for. */
export function bindWith(stand_ins: StandIns = {}): void {
  bindSubsystems();
  standIn(stand_ins);
}

/** Takes the place of single functions and states; all else of their subsystems stays. */
export function standIn(stand_ins: StandIns): void {
  for (const [name, members] of Object.entries(stand_ins)) {
    // What isn't stood in for is read live.
    const face = Object.create(QVApp[name as keyof typeof QVApp], Object.getOwnPropertyDescriptors(members));
    bind({ [name]: face });
  }
}
