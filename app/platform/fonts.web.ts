/* eslint-disable @typescript-eslint/no-require-imports -- this is how the bundler is handed a file */
const inter = require('@fontsource-variable/inter/files/inter-latin-wght-normal.woff2') as string
const interExtended = require('@fontsource-variable/inter/files/inter-latin-ext-wght-normal.woff2') as string
const robotoSerif = require('@fontsource/roboto-serif/files/roboto-serif-latin-800-normal.woff2') as string
const icons = require('@/assets/fonts/NimoIcon.ttf') as string

// One file holds every weight of Inter. A family whose name includes a weight always uses that one.
const INTER = {
  Inter: '100 900',
  'Inter-Regular': '400',
  'Inter-Medium': '500',
  'Inter-SemiBold': '600',
  'Inter-Bold': '700',
}
const EXTENDED = 'U+0100-0130, U+0132-0151, U+0154-02BA, U+1E00-1EFF, U+20A0-20AB, U+20AD-20C0'
const PATIENCE = 2000

const families = Object.entries(INTER)
const texts = [
  ...families.map(([family, weight]) => face(family, inter, { weight })),
  face('Roboto Serif', robotoSerif, { weight: '800' }),
]

// These may come late: icons have a fixed size, and letters of the second file are rare.
document.fonts.add(face('NimoIcon', icons, { display: 'block' }))
for (const [family, weight] of families)
  document.fonts.add(face(family, interExtended, { weight, unicodeRange: EXTENDED }))

/**
 * Resolves when texts can be drawn in the app's fonts. Fonts that a slow connection doesn't bring in time are only used
 * from the next start on, as lines that are being read would otherwise break anew.
 */
export const fontsReady: Promise<unknown> = Promise.race([
  Promise.all(texts.map(text => text.load())).catch(() => []),
  timeout(),
]).then(loaded => loaded.forEach(text => document.fonts.add(text)))

function timeout() {
  return new Promise<FontFace[]>(resolve => setTimeout(resolve, PATIENCE, []))
}

function face(family: string, url: string, descriptors: FontFaceDescriptors) {
  return new FontFace(family, `url("${url}")`, descriptors)
}
