import './exercise_instructions.css';
import { secondary_alpha_languages_supported } from '../../platform/languages';
import { type Content, type Markup, markup, richText } from '../../platform/markup';
import { plainLines } from '../../platform/plain_lines';
import { current_lang } from '../device';
import { exercisePicture, mediaAddress } from '../server/media';
import { idsIn } from './id_runs';
import { largePicture } from './large_pictures';

/** An exercise, or a level of a fitness test. */
interface Instructed {
  id?: unknown;
  /** What each paragraph is about, such as "set-up", and the paragraphs. */
  desc_type?: readonly string[];
  desc_content?: readonly string[];
  img_url?: string;
}

/** The instructions of an exercise, and their parts. Those of a fitness test show a figure, too. */
export function exerciseInstructions(
  exercise: Instructed,
  name: string,
  { title, figure }: { title?: Content; figure?: 'picture' | 'video' } = {},
): { whole: Markup; header: Markup; body: Markup } {
  const { id, desc_type } = exercise;
  const header = markup`<h2 class="in_row instructions_header" id="instructions_header_${id as number}"><span class="capital_first">${title || richText('ex_info_header_instructions')}</span></h2>`;
  const picture =
    figure &&
    markup`<div class="instructions_picture">${figure === 'video' ? levelVideo(exercise) : stillPicture(exercise)}</div>`;
  const text = desc_type?.[0] ? paragraphs(exercise) : missingText(name);
  const body = markup`<div class="instructions_body" id="instructions_body_${id as number}">${text}</div>`;
  return { whole: markup`<section>${header}${picture}${body}</section>`, header, body };
}

const levelAddress = (img_url: string) => mediaAddress(`Videos/Android/${encodeURIComponent(img_url)}.mp4`);

const lying = new Set(idsIn('29 43 58 69 113 120 141 148 156 205 883 911 913-914 918').map(String));

/** Whether the figure of a fitness test's level is wider than high, and its large picture empty above and below it. */
const isLyingFigure = (img_url: string): boolean => lying.has(img_url);

/** The small picture stands in until the large one or the video is there. */
const standIn = (img_url: string) => `url("${exercisePicture(img_url)}")`;

function stillPicture({ img_url = '' }: Instructed): Markup {
  return markup`<img width="168" height="224" style="background-image: ${standIn(img_url)}" src="${largePicture(img_url)}" alt="">`;
}

function levelVideo({ id, img_url = '' }: Instructed): Markup {
  return markup`<video id="exercise_video_${id as number}" class="${isLyingFigure(img_url) && 'lying_figure'}" width="168" height="224" style="background-image: ${standIn(img_url)}" src="${levelAddress(img_url)}" poster="${largePicture(img_url)}" muted autoplay loop playsinline>${richText('ex_info_video_unsupported')}</video>`;
}

/** Shows another level's video in the instructions of that id; false when they aren't on the page. */
export function playLevelVideo(id: unknown, img_url: string): boolean {
  const video = document.getElementById(`exercise_video_${id}`);
  if (!(video instanceof HTMLVideoElement)) return false;
  if (video.getAttribute('src') === levelAddress(img_url)) return true;
  video.classList.toggle('lying_figure', isLyingFigure(img_url));
  video.style.backgroundImage = standIn(img_url);
  video.poster = largePicture(img_url);
  video.src = levelAddress(img_url);
  return true;
}

function paragraphs({ desc_type = [], desc_content = [] }: Instructed): Markup[] {
  return desc_type.map(
    (type, place) =>
      markup`<p><b>${type.replace('_', ' ')}:</b> ${plainLines(String(desc_content[place] ?? ''))}</p>`,
  );
}

function missingText(exercise_name: string): Markup | false {
  if (!secondary_alpha_languages_supported.has(current_lang)) return false;
  const [before, after] = (['1', '2'] as const).map(part =>
    richText(`ex_info_error_instructions_none_${part}`),
  );
  return markup`<p>${before}<b>${exercise_name}</b>${after}</p>`;
}
