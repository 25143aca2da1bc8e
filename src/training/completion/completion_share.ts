import { QVApp } from '../../app';
import { amazon_store, current_lang } from '../../common/device';
import { namedPicture } from '../../common/exercises/pictured_exercises';
import { error_title_icon } from '../../common/screen/constants';
import { mediaAddress } from '../../common/server/media';
import { type Language, primary_languages_supported } from '../../platform/languages';
import { markup, richText } from '../../platform/markup';
import { share } from '../../platform/phone/share';
import { type Description, showAlert } from '../../platform/screen';
import { type TextKey, text } from '../../res';
import { dayExercises } from '../session/day';
import type { ExerciseInfo } from '../session/exercises';

type Network = 'facebook' | 'twitter';

const network_names = { facebook: 'Facebook', twitter: 'Twitter' };

/** The exercise whose picture is shared: one for power, else for endurance, else the first. */
export function sharedExercise(
  exercises: readonly Pick<ExerciseInfo, 'ex_id' | 'ex_type'>[],
): number | undefined {
  const ofType = (type: 'power' | 'endurance') => exercises.find(exercise => exercise.ex_type === type);
  return (ofType('power') ?? ofType('endurance') ?? exercises[0])?.ex_id;
}

const sentences = 20;

/** What to say of a workout: in English the app's name alone, else one of its language's sentences before that. */
export function shareMessage(language: Language, address: string, draw: number): string {
  if (primary_languages_supported.has(language)) return `(Quorva: ${address})`;
  const number = 1 + Math.floor(draw * sentences);
  return `${text(`workout_share_${number}` as TextKey)} ${address}`;
}

/** The buttons that share the completed workout. All of them get the same message and picture. */
export function shareButtons(): Description[] {
  const ex_id = sharedExercise(dayExercises());
  const address = import.meta.env.VITE_WEB_ADDRESS ?? location.origin;
  const message = shareMessage(current_lang, address, Math.random());
  const networks: Network[] = amazon_store ? ['twitter'] : ['facebook', 'twitter'];
  return networks.map(network => ({
    type: 'button',
    cls: `share_button share_${network}`,
    content: markup`<span class="ion-social-${network}" role="img" aria-label="${network_names[network]}"></span>`,
    handler: () => shareWorkout(network, ex_id, message),
  }));
}

/** A complaint of some phones about other apps' files; whether the post went out is another matter. */
const false_alarm =
  'android.content.res.XmlResourceParser android.content.pm.ProviderInfo.loadXmlMetaData(android.content.pm.PackageManager, java.lang.String)';

function shareWorkout(network: Network, ex_id: number | undefined, message: string): void {
  const name = network_names[network];
  const address = mediaAddress(`Images/exercises/${namedPicture(ex_id)}.jpg`);
  share.post(
    network,
    message,
    address,
    () => QVApp.net.reportUsage('share_workout', network),
    error => {
      if (error.includes(false_alarm)) return;
      const body = markup`${richText('dialogs_body_text_sharing_1')}${name}${richText('dialogs_body_text_sharing_2')}`;
      showAlert(error_title_icon, body);
      QVApp.net.reportUsage('share_workout', name, 'app_not_installed');
    },
  );
}
