/*
 * Starts the app in one promise chain, where each step waits for the one before.
 */
import './platform/screen/screen.css';
import './shell/shell.css';
import './styles/shared.css';
import * as stored from './common/stored';
import { whenAheadRead } from './platform/asked_ahead';
import { launch } from './shell/launch';
import { training } from './shell/training';

/**
 * Nothing stored counts as 0, so as signed out.
 */
const is_signed_in = Number(stored.session.get() ?? 0) !== 0;
void globalThis.page_ready
  .then(() => (is_signed_in && !training.there ? training.bring() : undefined))
  .then(whenAheadRead)
  .then(launch)
  .then(globalThis.noteLaunch);
