import { markup, richText } from '../platform/markup';
import type { Description } from '../platform/screen';

/**
 * How much larger than drawn the first pane shows; undefined outside the experiment. The 130 px of its button then
 * take 37.5 % of a phone's width, but never shrink.
 */
export function firstPaneScale(bucket: string | null, is_tablet: boolean, width: number): number | undefined {
  if (bucket !== 'wizard_first_pane_adaptive_size_true') return undefined;
  return is_tablet ? 1 : Math.max(1, (width * 0.375) / 130);
}

/** The greeting above the first pane's button. */
export function greeting(scale: number | undefined): Description {
  const hello = richText('wizard_header_intro_greeting');
  return {
    id: 'first_run_intro',
    cls: 'question_container',
    docked: scale === undefined ? undefined : 'top',
    style: scale === undefined ? undefined : `scale: ${scale}`,
    content: markup`<span class="highlight_text">${hello}</span><br>${richText('wizard_header_intro_nutrition')}`,
  };
}
