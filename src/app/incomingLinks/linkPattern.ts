import { literalPattern } from '@/core/literalPattern';

/**
 * A path pattern: literal text with `:name` parameters. A parameter takes one or more characters but "/" and
 * "?", as many as the rest allows; behind the pattern may come a query that it doesn't name.
 */
export interface LinkPattern {
  match(path: string): Record<string, string> | undefined;
}

export const linkPattern = (text: string): LinkPattern => {
  const names: string[] = [];
  // With a capturing group, every second piece of the split is a parameter's name.
  const source = text
    .split(/:(\w+)/)
    .map((piece, index) => {
      if (index % 2 === 0) {
        return literalPattern(piece);
      }
      names.push(piece);
      return '([^/?]+)';
    })
    .join('');
  const expression = new RegExp(`^${source}(?=\\?|$)`);

  return {
    match(path) {
      const values = expression.exec(path)?.slice(1);
      try {
        return (
          values &&
          Object.fromEntries(names.map((name, index) => [name, decodeURIComponent(values[index] ?? '')]))
        );
      } catch {
        // Broken percent-encoding: no value, no match.
        return undefined;
      }
    },
  };
};
