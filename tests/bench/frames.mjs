/** Runs in the page: notes the time of every frame until it is asked. */
export function watchFrames() {
  const frames = [];
  const note = time => {
    frames.push(time);
    requestAnimationFrame(note);
  };
  requestAnimationFrame(note);
  globalThis.framesSeen = () => frames.splice(0);
}

export function framesPerSecond(times) {
  return ((times.length - 1) * 1000) / (times.at(-1) - times[0]);
}
