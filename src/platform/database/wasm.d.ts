declare module '*.wasm' {
  /** Its address in a browser. */
  const address: string;
  export default address;
}
