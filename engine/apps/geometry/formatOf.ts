export type Format = 'glb' | 'gltf' | 'fbx' | 'obj' | 'stl' | 'usd' | 'archive'

/** The format is told by the content: a file that another app hands over may have no name. */
export function formatOf(file: Uint8Array): Format | undefined {
  const start = new TextDecoder('latin1').decode(file.subarray(0, 65_536))
  if (start.startsWith('glTF')) return 'glb'
  if (start.startsWith('PK\x03\x04')) return 'archive'
  if (start.startsWith('PXR-USDC') || start.startsWith('#usda')) return 'usd'
  if (start.startsWith('Kaydara FBX Binary') || /^\s*;\s*FBX/.test(start)) return 'fbx'
  if (isBinarySTL(file) || (/^\s*solid\b/.test(start) && start.includes('facet'))) return 'stl'
  if (/^\s*\{/.test(start) && /"(asset|meshes|accessors|buffers|nodes)"/.test(start)) return 'gltf'
  return /^v\s+-?[\d.]/m.test(start) ? 'obj' : undefined
}

/** A binary STL file says how many triangles follow, fifty bytes each. */
const isBinarySTL = (file: Uint8Array) =>
  file.length > 84 && new DataView(file.buffer, file.byteOffset).getUint32(80, true) * 50 + 84 === file.length
