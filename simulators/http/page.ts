/**
 * Builds HTML pages from template strings. Pieces put into `html` pass through `written`, which
 * escapes them unless they are `Markup`. The result is `Markup` again, so fragments can be nested
 * without being escaped twice. `page` sets such a fragment into a whole document with the shared
 * style and returns it as a response.
 */
const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

/** Text that is markup already. */
export class Markup {
  /**
   * Wrapping a string in this class switches its escaping off, so it is meant for text that the
   * code itself wrote; other values go into `html` as plain strings.
   */
  constructor(readonly text: string) {}
}

/**
 * `undefined` stands for an optional part and writes nothing, whereas the number 0 is written as
 * 0.
 */
type Piece = string | number | undefined | Markup | Markup[];

/**
 * A template has one text more than it has pieces, so the last call gets `undefined` and adds
 * nothing. Escaping is done in one pass, so the ampersand of a new entity is not escaped again.
 * Single quotes stay as they are: attributes in templates need double quotes.
 */
const written = (piece: Piece): string => {
  if (Array.isArray(piece)) {
    // Joined without a separator; turning the list into a string directly would put commas between
    // the fragments.
    return piece.map(written).join('');
  }
  return piece instanceof Markup
    ? piece.text
    : String(piece ?? '').replace(/[&<>"]/g, (sign) => ENTITIES[sign] ?? '');
};

/** Whatever is put into the template can't become markup, unless it is. */
export const html = (texts: TemplateStringsArray, ...pieces: Piece[]) =>
  new Markup(texts.map((text, index) => text + written(pieces[index])).join(''));

/**
 * The dark scheme redefines the custom properties, so a rule that uses `var()` follows both
 * schemes. The background of `body` has literal colours and therefore needs a dark rule of its
 * own.
 */
const STYLE = `
  :root { color-scheme: light dark; --ink: #12263a; --soft: #5b7083; --card: #fff; --line: #b9c6d2; --accent: #0b6bcb; --alarm: #b3261e }
  @media (prefers-color-scheme: dark) { :root { --ink: #e8eef4; --soft: #a3b4c4; --card: #14212e; --line: #41566a; --accent: #5aa9f8; --alarm: #ffb4ab } }
  * { box-sizing: border-box }
  body { margin: 0; min-height: 100vh; display: grid; place-items: center; padding: 16px; color: var(--ink);
    font: 16px/1.5 system-ui, sans-serif; background: linear-gradient(#cfe6f7, #e9f3fa 45%, #2b7bb0 45.2%, #0f4c75) fixed }
  @media (prefers-color-scheme: dark) { body { background: linear-gradient(#0a1420, #14283b 45%, #0b2a40 45.2%, #061521) fixed } }
  main { width: 100%; max-width: 400px; padding: 32px 24px; border-radius: 16px; background: var(--card); box-shadow: 0 12px 40px #0004 }
  h1 { margin: 0 0 4px; font-size: 24px; line-height: 1.25 }
  p { margin: 0 0 16px; color: var(--soft); overflow-wrap: anywhere }
  [role=alert] { color: var(--alarm); font-weight: 600 }
  form { display: grid; gap: 16px; margin-top: 16px }
  label { display: grid; gap: 4px; font-size: 14px }
  input, select, button, a.button { min-height: 48px; border-radius: 8px; font: inherit }
  input, select { padding: 0 12px; font-size: 16px; color: inherit; background: none; border: 1px solid var(--line) }
  button { border: 0; font-weight: 600; cursor: pointer; color: var(--card); background: var(--accent) }
  button.quiet { color: var(--accent); background: none }
  :focus-visible { outline: 3px solid var(--accent); outline-offset: 2px }
  nav { display: grid; margin-top: 8px; text-align: center }
  nav a { padding: 10px; color: var(--accent) }
`;

/** A page of a simulated service, for people. */
export const page = (title: string, content: Markup, status = 200) =>
  new Response(
    html`<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>${new Markup(STYLE)}</style>
<main><h1>${title}</h1>${content}</main>
</html>`.text,
    { status, headers: { 'content-type': 'text/html; charset=utf-8' } },
  );
