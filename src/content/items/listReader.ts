const SPACE = 32;
const QUOTE = 34;
const COMMA = 44;
const BACKSLASH = 92;
/** The letters that open and close a list, and a record. */
const [LIST, LIST_END, RECORD, RECORD_END] = [91, 93, 123, 125];

/** Takes the text of a list apart while it comes. */
export const createListReader = () => {
  /** How many lists and records are open, the list itself among them. */
  let depth = 0;
  let isText = false;
  let isEscaped = false;
  /** Of an entry whose end is still to come. */
  let begun = '';
  let state: 'expected' | 'open' | 'whole' | 'no list' = 'expected';
  return {
    /** Gives the texts of its records that are whole by now. A piece may end anywhere, but not within a letter. */
    take(piece: string): string[] {
      const entries: string[] = [];
      let start = 0;
      for (let at = 0; at < piece.length; at++) {
        const letter = piece.charCodeAt(at);
        if (isEscaped) {
          isEscaped = false;
        } else if (isText) {
          isEscaped = letter === BACKSLASH;
          isText = letter !== QUOTE;
        } else if (depth > 1 && letter === QUOTE) {
          // Most texts are names without anything in them that has to be looked at.
          const end = piece.indexOf('"', at + 1);
          isText = end < 0 || piece.charCodeAt(end - 1) === BACKSLASH;
          at = isText ? at : end;
        } else if (depth > 1) {
          depth +=
            Number(letter === LIST || letter === RECORD) -
            Number(letter === LIST_END || letter === RECORD_END);
          if (depth === 1) {
            entries.push(begun + piece.slice(start, at + 1));
            begun = '';
          }
        } else if (depth === 1 && letter === RECORD) {
          start = at;
          depth = 2;
        } else if (letter === LIST && state === 'expected') {
          depth = 1;
          state = 'open';
        } else if (letter === LIST_END && state === 'open') {
          depth = 0;
          state = 'whole';
        } else if (letter > SPACE && !(letter === COMMA && depth === 1)) {
          // A harbor's sign-in page has brackets, too.
          state = 'no list';
        }
      }
      if (depth > 1) {
        begun += piece.slice(start);
      }
      return entries;
    },
    /** Whether all of it has come. One that was cut short tells nothing of what it lacks. */
    isWhole: () => state === 'whole',
  };
};
