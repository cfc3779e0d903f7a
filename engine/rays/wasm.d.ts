/**
 * Types an import of a `.wasm` path as that module's bytes.
 */
declare module '*.wasm' {
  const code: Uint8Array<ArrayBuffer>
  export default code
}
