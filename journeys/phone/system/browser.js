/**
 * Runs in each hosted page and in its workers, before their own scripts. Functions of the newest browser that the oldest
 * supported phone (iOS 16.4) lacks: code that uses one must fail here, too.
 */
export default function browser() {
  // The prototype of an array's iterator has a prototype of its own, which the iterators of maps,
  // sets and generators share as well. Deleting `map` or `take` there removes it from all of these
  // at once.
  const iterator = Object.getPrototypeOf(Object.getPrototypeOf([].values()))
  // Each row is an owner followed by the names to delete from it. Owners written with `?.` exist
  // in a page but not in a worker, where they become undefined.
  const missing = [
    [globalThis, 'Iterator', 'Float16Array', 'Temporal', 'DisposableStack', 'AsyncDisposableStack', 'SuppressedError'],
    [globalThis, 'requestIdleCallback', 'cancelIdleCallback', 'scheduler', 'ImageDecoder'],
    [Object, 'groupBy'],
    [Map, 'groupBy'],
    [Map.prototype, 'getOrInsert', 'getOrInsertComputed'],
    [WeakMap.prototype, 'getOrInsert', 'getOrInsertComputed'],
    [Set.prototype, 'union', 'intersection', 'difference', 'symmetricDifference'],
    [Set.prototype, 'isSubsetOf', 'isSupersetOf', 'isDisjointFrom'],
    [iterator, 'map', 'filter', 'take', 'drop', 'flatMap', 'reduce', 'toArray', 'forEach', 'some', 'every', 'find'],
    [Promise, 'withResolvers', 'try'],
    [RegExp, 'escape'],
    [Math, 'f16round', 'sumPrecise'],
    [Error, 'isError'],
    [ArrayBuffer.prototype, 'transfer', 'transferToFixedLength', 'detached'],
    [Uint8Array, 'fromBase64', 'fromHex'],
    [Uint8Array.prototype, 'toBase64', 'toHex', 'setFromBase64', 'setFromHex'],
    [URL, 'canParse', 'parse'],
    [AbortSignal, 'any'],
    [Blob.prototype, 'bytes'],
    [Response.prototype, 'bytes'],
    [ReadableStream.prototype, 'values', Symbol.asyncIterator],
    [globalThis.Navigator?.prototype, 'gpu'],
    [globalThis.CanvasRenderingContext2D?.prototype, 'filter', 'reset'],
    [OffscreenCanvasRenderingContext2D.prototype, 'filter', 'reset'],
    [globalThis.Element?.prototype, 'checkVisibility', 'moveBefore'],
  ]
  // Skips owners that this page or worker doesn't have. Deleting a name that the owner lacks does
  // nothing, so the list may name functions that this browser doesn't know either.
  for (const [owner, ...names] of missing) for (const name of names) if (owner) delete owner[name]
}
