const EMPTY = 'about:blank';
const WEB = /^https?:/;
const FILE = /^file:/;
const PERSON = /^(mailto|tel):/;

/**
 * Where an address leads that a page wants to open, with or without a press: another application may only be one that
 * asks its user before it does anything. A document of the phone's own stays alone in its view.
 */
export const wayOf = (address: string, page: string): 'here' | 'out' | 'nowhere' => {
  const isOwn = FILE.test(page);
  if (address === EMPTY || (isOwn ? FILE : WEB).test(address)) {
    return 'here';
  }
  return PERSON.test(address) || (isOwn && WEB.test(address)) ? 'out' : 'nowhere';
};
