import { QVApp } from '../../app';
import * as stored from '../../common/stored';

/** Keeps the media server's newest table of tracks by genre. Whatever else comes leaves the old one. */
export async function downloadTracks(): Promise<void> {
  const { net } = QVApp;
  const reply = await net.post('music_load_available_files', net.commonFields(), { probe: false });
  const table = reply.ok && net.decodeReply(reply.text);
  if (Array.isArray(table) && Object(table[0]) === table[0]) stored.music_available_files.set(reply.text);
}
