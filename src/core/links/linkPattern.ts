import { literalPattern } from '@/core/literalPattern';

/** Recognizes a path, and gives the values of its parameters by their names. */
export interface LinkPattern {
  match(path: string): Record<string, string> | undefined;
}

interface Values {
  /** What a value may consist of, as a regular expression. */
  value: string;
  /** What may come behind the pattern. */
  rest: string;
  /** Nothing for a value that makes the link none. */
  read(value: string): string | undefined;
}

const decoded = (value: string) => {
  try {
    return decodeURIComponent(value);
  } catch {
    return undefined;
  }
};

const patternOf = (text: string, { value, rest, read }: Values): LinkPattern => {
  const names = [...text.matchAll(/:(\w+)/g)].map(([, name = '']) => name);
  const source = text.split(/:\w+/).map(literalPattern).join(`(${value})`);
  const expression = new RegExp(`^${source}${rest}$`);
  return {
    match(path) {
      const values = expression.exec(path)?.slice(1).map(read);
      return values?.every((each) => each !== undefined)
        ? Object.fromEntries(names.map((name, index) => [name, values[index] ?? '']))
        : undefined;
    },
  };
};

/**
 * A path pattern: literal text with `:name` parameters. A parameter takes one or more characters but "/" and
 * "?", as many as the rest allows; behind the pattern may come a query that it doesn't name.
 */
export const linkPattern = (text: string) =>
  patternOf(text, { value: '[^/?]+', rest: '(?:\\?[^]*)?', read: decoded });

/**
 * The same for links that devices write, with values as they stand, whatever signs are in them: each ends where the next key
 * begins.
 */
export const writtenLinkPattern = (text: string) =>
  patternOf(text, { value: '.+?', rest: '(?:&\\w+=.*)?', read: (value) => decoded(value) ?? value });
