declare module '*.ttf' {
  /** The number of the file in a phone's application. */
  const file: number;
  export default file;
}
declare module '*.woff2' {
  /** The address of the file. */
  const file: string;
  export default file;
}
