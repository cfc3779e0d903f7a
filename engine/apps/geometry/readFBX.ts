import { strFromU8, strToU8 } from 'fflate'
import type { LoadingManager } from 'three'
import { FBXLoader } from 'three/addons/loaders/FBXLoader.js'

import { Unusable } from './Unusable'
import type { Loaded } from './load'
import { takeLinearColors } from './takeLinearColors'
import { checkLists } from './unpack'

/** The library reads files of this version and newer ones. */
const oldest = 7000

export function readFBX(file: Uint8Array<ArrayBuffer>, manager: LoadingManager): Loaded {
  checkLists(file)
  const start = strFromU8(file.subarray(0, 2 ** 16), true)
  const isPacked = start.startsWith('Kaydara FBX Binary')
  const version = isPacked
    ? new DataView(file.buffer, file.byteOffset).getUint32(23, true)
    : Number(/FBXVersion: (\d+)/.exec(start)?.[1])
  if (version < oldest) throw new Unusable('tooOld')
  leaveOut(file)
  const object = new FBXLoader(manager).parse(isPacked ? file.buffer : readable(file).buffer, '')
  const isFromBlender = /Creator(: "|S.{4})Blender/s.test(start)
  if (isFromBlender) takeLinearColors(object)
  const { unitScaleFactor = 1 } = object.userData as { unitScaleFactor?: number }
  // Blender draws in metres and converts them into the unit that it states: its hooks are small, and its boats long.
  const unit = { metres: unitScaleFactor / 100, ...(!isFromBlender && { isUnitLoose: true as const }) }
  return { object, convention: { up: 'y', ...unit } }
}

/**
 * The library fails for movements of anything but things, and for cameras where there is no window. Nobody needs either
 * here: under a name that it doesn't know, it leaves them out.
 */
function leaveOut(file: Uint8Array) {
  for (const name of ['AnimationCurve', 'Camera']) {
    const [known, unknown] = [name, name.toLowerCase()].map(own => strToU8(own))
    for (let at = file.indexOf(known[0]); at >= 0; at = file.indexOf(known[0], at + 1))
      if (known.every((byte, i) => file[at + i] === byte)) file.set(unknown, at)
  }
}

/**
 * The library takes some numbers of the text form for words. It tells by the indentation what lies in what, and waits for
 * more of a list that ends with a comma: some programs write both wrongly.
 */
function readable(file: Uint8Array): Uint8Array<ArrayBuffer> {
  let depth = 0
  const text = new TextDecoder()
    .decode(file)
    .replaceAll('"Vector"', '"Vector3D"')
    .replace(/,(?=\s*})/g, '')
  return strToU8(
    text.replace(/^[ \t]*(}|\w+:.*)/gm, (_, line: string) => {
      if (line === '}') depth--
      const indented = '\t'.repeat(Math.max(0, depth)) + line
      if (line.includes('{')) depth++
      return indented
    }),
  )
}
