import * as stored from '../common/stored';

const longest = 10;

/** The user's first name, cut when it is long; empty when none is stored. */
export function getUsernameString(): string {
  const [first_name = ''] = (stored.user_name.get() ?? '').split(' ');
  return first_name.length > longest ? `${first_name.slice(0, longest)}...` : first_name;
}
