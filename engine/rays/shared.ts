/** A web page may not share memory between threads: there, one thread works alone. */
const Memory = (globalThis.SharedArrayBuffer as typeof SharedArrayBuffer | undefined) ?? ArrayBuffer

/** Lists that all threads see at once. */
export const shared = {
  floats: (count: number) => new Float32Array(new Memory(count * 4)),
  shorts: (count: number) => new Uint16Array(new Memory(count * 2)),
  whole: (count: number) => new Uint32Array(new Memory(count * 4)),
  bytes: (count: number) => new Uint8Array(new Memory(count)),
}
