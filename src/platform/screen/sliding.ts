/** What takes longer than this, in ms, is no way to a place. */
const longest_slide = 500;

/** What a finger came down on, of what still slides in the part that will stand there: whoever taps it knows its place. */
export function touchedAtRest({ target, clientX, clientY }: PointerEvent): Element {
  const slides = document.getAnimations().filter(isArriving);
  if (slides.length === 0) return target as Element;
  const times = slides.map(({ currentTime }) => currentTime);
  for (const slide of slides) slide.currentTime = slide.effect!.getComputedTiming().endTime!;
  const found = document.elementFromPoint(clientX, clientY);
  for (const [index, slide] of slides.entries()) slide.currentTime = times[index]!;
  return found ?? (target as Element);
}

/** What leaves keeps its last look, and what decorates goes on for long or moves nothing. */
function isArriving({ playState, effect }: Animation): boolean {
  const { fill, endTime } = effect!.getComputedTiming();
  const is_slide = (effect as KeyframeEffect).getKeyframes().some(({ transform }) => transform !== undefined);
  return playState === 'running' && fill !== 'forwards' && Number(endTime) <= longest_slide && is_slide;
}
