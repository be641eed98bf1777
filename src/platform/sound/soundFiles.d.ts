declare module '*.mp3' {
  /** The address of the file in a browser, the number of the bundled file on a phone. */
  const file: string | number;
  export default file;
}
