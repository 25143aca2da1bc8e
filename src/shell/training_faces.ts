import * as checks from '../training/checks';
import * as completion from '../training/completion';
import * as timers from '../training/timers';
import * as workout from '../training/workout';
import { training } from './training';

export { checks, completion, timers, workout };

// The page of a signed-in user brings this along by itself.
training.there = { checks, completion, timers, workout };
