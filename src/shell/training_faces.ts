export * as checks from '../training/checks';
export * as completion from '../training/completion';
export * as timers from '../training/timers';
export * as workout from '../training/workout';
