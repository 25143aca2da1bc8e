/*
 * Describes a page with a switch each for voice guidance and music, and the genres that
 * `QVApp.sound` supplies. Both switches come from one function, which builds the setting, texts
 * and ids from the name, and saves and reports each flip at once.
 */
import { QVApp } from '../app';
import { questionHeading } from '../common/screen/questions';
import { switches } from '../common/screen/switches';
import * as stored from '../common/stored';
import { richText } from '../platform/markup';
import type { Description } from '../platform/screen';

/** Voice guidance and music. */
export function audioPage(): Description {
  return {
    id: 'audio_settings',
    scroll: 'vertical',
    items: [
      audioSwitch('voice_guidance', stored.voice_guidance_enabled.isOn()),
      questionHeading(richText('settings_header_music'), 'workout_music_header'),
      audioSwitch('music', stored.music_enabled.isOn()),
      questionHeading(richText('settings_header_music_genres'), 'music_genres_header'),
      QVApp.sound.musicGenres('settings'),
    ],
  };
}

function audioSwitch(name: 'voice_guidance' | 'music', is_on: boolean): Description {
  const setting = `${name}_enabled` as const;
  const row = {
    id: name,
    icon: name === 'music' ? 'ion-ios-musical-notes' : 'ion-volume-high',
    label: richText(`settings_option_${name}`),
    is_on,
    change(is_on: boolean) {
      // Here the setting says enabled, the reverse of the timers: on stores true, off removes it.
      QVApp.account.saveAccountSetting(setting, is_on || 'remove_setting');
      QVApp.net.reportUsage('audio', `${name}_${is_on ? 'enable' : 'disable'}`);
      // Music that is playing ends with the switch; switching on starts none here.
      if (name === 'music' && !is_on) QVApp.sound.stopMusic();
    },
  };
  return switches(`${name}_fieldset`, [row]);
}
