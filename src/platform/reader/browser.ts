import { findPlace } from '../foremost/findPlace';
import type { LeadTo, Say } from './reader';

const UNSEEN = 'position: fixed; width: 1px; height: 1px; overflow: hidden; clip-path: inset(50%)';
/** Milliseconds: a screen reader tells what changes in a region that it knows already. */
const KNOWN = 100;
const SAID = 10_000;

export const say: Say = (text, isUrgent = false) => {
  const region = document.createElement('div');
  region.setAttribute('aria-live', isUrgent ? 'assertive' : 'polite');
  region.style.cssText = UNSEEN;
  // In a shadow: whoever looks through the page finds the text once, where it can be seen.
  const words = region.attachShadow({ mode: 'closed' }).appendChild(document.createElement('p'));
  findPlace().append(region);
  setTimeout(() => {
    words.textContent = text;
  }, KNOWN);
  setTimeout(() => region.remove(), SAID);
};

interface Opened {
  title: HTMLElement;
  name: string;
  /** Where the keyboard was. */
  opener: Element | undefined;
}

/** Milliseconds after which a field that takes the keyboard by itself has done so. */
const SETTLED = 150;
const GENTLY = { preventScroll: true };

const application = document.title;
/** The newest last. Covered screens keep their titles, which can't be seen. */
const titles: Opened[] = [];
const news: { opened?: Opened; closed?: Opened; timer?: ReturnType<typeof setTimeout> } = {};

let lastFocused: Element | undefined;
document.addEventListener('focusin', ({ target }) => {
  lastFocused = target instanceof Element ? target : undefined;
});

const isSeen = (element: Element | undefined) =>
  element !== undefined &&
  element.getClientRects().length > 0 &&
  getComputedStyle(element).visibility === 'visible';

/** What had the keyboard is gone, or lies under another screen. */
const isLost = () => {
  const { activeElement, body } = document;
  return !activeElement || activeElement === body || !isSeen(activeElement);
};

const settle = () => {
  const { opened, closed } = news;
  news.opened = undefined;
  news.closed = undefined;
  const front = titles.findLast(({ title }) => isSeen(title));
  document.title = front ? `${front.name} – ${application}` : application;
  if (opened && opened === front) {
    if (isLost()) {
      opened.title.focus(GENTLY);
    } else if (document.activeElement !== opened.title || closed?.title === opened.title) {
      say(opened.name);
    }
  } else if (closed && isLost()) {
    const next = isSeen(closed.opener) ? closed.opener : front?.title;
    if (next instanceof HTMLElement) next.focus(GENTLY);
  }
};
const settleSoon = () => {
  clearTimeout(news.timer);
  news.timer = setTimeout(settle, SETTLED);
};

export const leadTo: LeadTo = (title, name) => {
  if (!(title instanceof HTMLElement)) {
    return () => {};
  }
  title.tabIndex = -1;
  // Nothing can be done with a title: a ring around it would only puzzle.
  title.style.outline = 'none';
  const opened = { title, name, opener: lastFocused };
  titles.push(opened);
  news.opened = opened;
  settleSoon();
  return () => {
    titles.splice(titles.indexOf(opened), 1);
    news.closed = opened;
    settleSoon();
  };
};
