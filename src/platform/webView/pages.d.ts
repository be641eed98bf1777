declare module '*.html' {
  /** The number of the bundled page. Only phones have it. */
  const source: number;
  export default source;
}
