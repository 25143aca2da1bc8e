import { type Call, type Reply, Sentence } from './call';

/** The newest write of a phone about one thing, and what it was answered. */
export interface Taken {
  number: number;
  /** A reply that is long, and as true when it is made anew, isn't kept. */
  reply?: Reply;
  /** The same, where it is a text for a person. */
  sentence?: string;
  /** What makes a reply anew that isn't kept. */
  script?: string;
}

/**
 * Carries each write out once, and none after a newer one of that phone about the same thing. What isn't new gets the reply
 * of the newest. A refusal, which is thrown, leaves the number free. What a visitor has told may come again for the
 * account, which was made without it.
 */
export function inOrder(call: Call<string>, script: string, answer: (call: Call<string>) => Reply): Reply {
  const { write_phone, write_about, write_number } = call.fields;
  if (!write_number) return answer(call);
  const { writes } = call.world;
  const name = `${call.userId} ${write_phone} ${write_about}`;
  const taken = writes[name];
  if (taken && Number(write_number) <= taken.number) {
    call.recallVisitor();
    if (taken.sentence !== undefined) return new Sentence(taken.sentence);
    if (taken.reply !== undefined) return taken.reply;
    // Nobody waits for it any more.
    if (taken.script !== script) return '';
    call.is_repeat = true;
    return answer(call);
  }
  const reply = answer(call);
  const number = Number(write_number);
  if (reply instanceof Sentence) writes[name] = { number, sentence: reply.text };
  else writes[name] = call.is_reply_made_anew ? { number, script } : { number, reply };
  return reply;
}
