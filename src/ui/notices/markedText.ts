interface TextPiece {
  text: string;
  isBold: boolean;
}

const BOLD_RUN = /(<b>.*?<\/b>)/;

/** Cuts a text at what stands between `<b>` and `</b>` on one line. */
export const parseDescriptionWithTags = (description: string): TextPiece[] =>
  description
    .split(BOLD_RUN)
    .filter((piece) => piece !== '')
    .map((piece) =>
      BOLD_RUN.test(piece)
        ? { text: piece.replaceAll(/<\/?b>/g, ''), isBold: true }
        : { text: piece, isBold: false },
    );
