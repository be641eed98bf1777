/** Font files by the names under which styles ask for them. */
type FontFaces = Readonly<Record<string, string | number>>;

export interface Faces {
  text: FontFaces;
  /** Nothing else can draw these. */
  icons: FontFaces;
}

/** Makes the faces ready to draw with. The answer comes when there is no more reason to wait for them. */
export type LoadFonts = (faces: Faces) => Promise<void>;
