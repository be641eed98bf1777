/** Bytes: many times what 10,000 places are, and no more than a phone can hold. */
const LARGEST = 32 * 1024 * 1024;

/** Keeps what comes in pieces, however small: joining all of it anew with each one would keep the screen from everything else. */
export const createInbox = () => {
  let space = new Uint8Array(1024);
  let start = 0;
  let end = 0;
  return {
    /** Takes more, and tells whether that was still sensible. Whoever sends too much is to be left. */
    add(bytes: Uint8Array) {
      const length = end - start + bytes.length;
      if (length > LARGEST) {
        return false;
      }
      if (end + bytes.length > space.length) {
        const wider = 2 * length > space.length ? new Uint8Array(2 * length) : space;
        wider.set(space.subarray(start, end));
        space = wider;
        end -= start;
        start = 0;
      }
      space.set(bytes, end);
      end += bytes.length;
      return true;
    },
    /** What is here and hasn't been dropped, until more comes. */
    bytes: () => space.subarray(start, end),
    drop(length: number) {
      start += length;
    },
  };
};
