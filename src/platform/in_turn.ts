/**
 * Lets the replies to one question in by the order in which it was asked. Each call notes that it is being asked again;
 * what it gives says, once the reply is there, whether that is still news: a later one may have overtaken it. A reply that
 * brings nothing overtakes none.
 */
export function inTurn(): () => (brings_something?: boolean) => boolean {
  let last_asked = 0;
  let last_taken = 0;
  return () => {
    const asked = ++last_asked;
    return (brings_something = true) => {
      if (asked < last_taken) return false;
      if (brings_something) last_taken = asked;
      return true;
    };
  };
}
