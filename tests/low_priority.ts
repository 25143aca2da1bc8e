import { constants, setPriority } from 'node:os';

// The tests of screens, whose finger is quick, run at the same time. A thread or process keeps this for all that it starts.
setPriority(constants.priority.PRIORITY_LOW);
