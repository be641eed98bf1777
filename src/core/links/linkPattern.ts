/** Recognizes a path, and gives the values of its parameters by their names. */
export interface LinkPattern {
  match(path: string): Record<string, string> | undefined;
}

const decoded = (value: string) => {
  try {
    return decodeURIComponent(value);
  } catch {
    return undefined;
  }
};

/**
 * Finds the values between the literal texts of a pattern, if these are all there. Anybody can write a link, of any length:
 * it has to go through the path once, and not try all ways to divide it.
 */
type FindValues = (path: string, start: string, texts: string[]) => (string | undefined)[] | undefined;

const patternOf = (pattern: string, findValues: FindValues): LinkPattern => {
  const names = [...pattern.matchAll(/:(\w+)/g)].map(([, name = '']) => name);
  const [start = '', ...texts] = pattern.split(/:\w+/);
  return {
    match(path) {
      const values = path.startsWith(start) ? findValues(path, start, texts) : undefined;
      return values?.every((value) => value !== undefined)
        ? Object.fromEntries(names.map((name, index) => [name, values[index] ?? '']))
        : undefined;
    },
  };
};

/**
 * A path pattern: literal text with `:name` parameters. A parameter takes one or more characters but "/" and
 * "?", as many as the rest allows; behind the pattern may come a query that it doesn't name.
 */
export const linkPattern = (pattern: string) => {
  const queries = pattern.split('?').length;
  return patternOf(pattern, (whole, start, texts) => {
    const path = whole.split('?', queries).join('?');
    const last = texts.at(-1);
    if (last === undefined) {
      return path === start ? [] : undefined;
    }
    if (!path.endsWith(last)) {
      return undefined;
    }
    const values: string[] = [];
    let end = path.length - last.length;
    // From the end, so that each takes as much as it can.
    for (const text of texts.slice(0, -1).reverse()) {
      const at = path.lastIndexOf(text, end - 1 - text.length);
      values.unshift(path.slice(at + text.length, end));
      end = at;
    }
    values.unshift(path.slice(start.length, Math.max(end, 0)));
    return values.map((value) => (/^[^/?]+$/.test(value) ? decoded(value) : undefined));
  });
};

/**
 * The same for links that devices write, with values as they stand, whatever signs are in them: each ends where the next key
 * begins.
 */
export const writtenLinkPattern = (pattern: string) =>
  patternOf(pattern, (path, start, texts) => {
    const values: string[] = [];
    let at = start.length;
    for (const text of texts) {
      const end = text ? path.indexOf(text, at + 1) : at + 1 + path.slice(at + 1).search(/&\w+=|$/);
      if (end < 0 || end > path.length) {
        return undefined;
      }
      const value = path.slice(at, end);
      values.push(decoded(value) ?? value);
      at = end + text.length;
    }
    return values;
  });
