import { QVApp } from '../../app';
import { app_horizontal_version, isSignedOut, user_id } from '../../common/device';
import { volumeFactor } from '../../common/device/editions';
import * as stored from '../../common/stored';
import { inTurn } from '../../platform/in_turn';
import { showWeeklyTime } from '../index';

const askInTurn = inTurn();

/** Asks the server for the weekly minutes that suit the user's experience best, and lets the slider follow. */
export async function downloadBestTime(): Promise<void> {
  const isNews = askInTurn();
  const { net, preferences } = QVApp;
  const levels = ['experience_level', 'difficulty_level'].map(type => [
    type,
    preferences.preferenceText(type) ?? '',
  ]);
  const script = isSignedOut()
    ? 'training_plan_determine_optimal_volume_preauth'
    : 'training_plan_determine_optimal_volume';
  const form = { mobileSite: 'true', user_id, ...Object.fromEntries(levels) };
  const reply = await net.post(script, form, { probe: false });
  const minutes = reply.ok ? Number(net.decodeReply(reply.text) || Number.NaN) : Number.NaN;
  // An earlier request knew older levels.
  if (!(minutes > 0 && Number.isFinite(minutes)) || !isNews()) return;
  stored.optimal_volume.set(Math.round(minutes * volumeFactor(app_horizontal_version)));
  showWeeklyTime();
}
