// Draws the pictures of app/assets that are drawings, not photographs: symbols, the illustrations of error screens,
// placeholders, the scrim under captions. `node tools/pictures/illustrations.mjs`
import { mkdirSync } from 'node:fs'
import { dirname } from 'node:path'

import sharp from 'sharp'

import { smallRooms } from './smallRooms.mjs'

/**
 * Relative to the working directory, so the script has to be started in the root of the
 * repository.
 */
const out = 'app/assets/images/source/png/'

/**
 * @param {string} name @param {number[]} size @param {string} content @param {number} [scale] pixels per unit of the
 * drawing
 */
async function draw(name, [width, height], content, scale = 1) {
  // A name that starts with `app/` is already a path from the root; others are placed below `out`.
  const path = name.startsWith('app/') ? name : out + name
  mkdirSync(dirname(path), { recursive: true })
  // Only the outer size grows with `scale`, while the viewBox keeps the drawing's own units. A
  // drawing of 600 by 600 at 1.5 becomes 900 by 900 pixels, without any coordinate changing.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width * scale}" height="${height * scale}" viewBox="0 0 ${width} ${height}">${content}</svg>`
  const picture = sharp(Buffer.from(svg))
  // The ending of the name picks the format: PNG with a palette, or WebP that keeps its
  // transparency without loss.
  await (
    path.endsWith('.png')
      ? picture.png({ compressionLevel: 9, palette: true, quality: 95 })
      : picture.webp({ quality: 86, alphaQuality: 100 })
  ).toFile(path)
}

// Symbols have one colour on a transparent ground, so that the banner can tint them.
const disc = inside =>
  `<path fill="#000" fill-rule="evenodd" d="M60 6a54 54 0 1 0 0 108A54 54 0 0 0 60 6Zm0 9a45 45 0 1 1 0 90 45 45 0 0 1 0-90Z"/><g fill="none" stroke="#000" stroke-width="9" stroke-linecap="round" stroke-linejoin="round">${inside}</g>`
// The rim of `disc` is 54 - 45 = 9 units thick, as wide as the stroke that it gives to the sign
// inside, so both look like one line.
await draw('validate.webp', [120, 120], disc('<path d="M39 62l15 15 28-32"/>'))
// A line of 0.1 units with round caps shows as a dot, here 11 units across. The other symbols draw
// their dots in the same way.
await draw('error.webp', [120, 120], disc('<path d="M60 36v28"/><path d="M60 82v.1" stroke-width="11"/>'))
await draw('infos.webp', [120, 120], disc('<path d="M60 57v27"/><path d="M60 39v.1" stroke-width="11"/>'))
// The bubble is its own outline and does without `disc`, but it shares the grid of 120 units and
// the stroke of 9, so that it matches the other symbols.
await draw(
  'message.webp',
  [120, 120],
  '<path fill="none" stroke="#000" stroke-width="9" stroke-linejoin="round" stroke-linecap="round" d="M28 20h64a14 14 0 0 1 14 14v40a14 14 0 0 1-14 14H58L36 106V88h-8a14 14 0 0 1-14-14V34a14 14 0 0 1 14-14ZM38 46h44M38 62h28"/>',
)
// The colour changes from top to bottom only, so 4 pixels of width are enough: stretched sideways,
// the picture looks the same.
await draw(
  'tileBottomScrim.png',
  [4, 256],
  '<defs><linearGradient id="g" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#000" stop-opacity="0"/><stop offset=".45" stop-color="#000" stop-opacity=".22"/><stop offset="1" stop-color="#000" stop-opacity=".66"/></linearGradient></defs><rect width="4" height="256" fill="url(#g)"/>',
)

// The colours of drawn rooms, as the feed shows rooms: sand and oak, off-white cloth, terracotta and olive.
const ink = '#3B322C',
  oak = '#C79A6B',
  terracotta = '#C9673F',
  olive = '#75804E',
  cream = '#F7F1E7'
/**
 * Runs from top to bottom, or from left to right when `turned`, which gives the round pots their
 * shaded side.
 */
const fade = (id, from, to, turned = false) =>
  `<linearGradient id="${id}" x1="0" y1="0" x2="${turned ? 1 : 0}" y2="${turned ? 0 : 1}"><stop offset="0" stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`
/**
 * The pieces below refer to these gradients by id, such as `url(#cloth)` in the sofa and
 * `url(#pot)` in the tree. A drawing that uses such pieces must contain `tones`; `niche` and
 * `held` bring it along, other drawings insert it themselves. A missing id would leave the shape
 * unpainted.
 */
const tones = `<defs>${fade('wall', '#EFE5D8', '#DFCFBC')}${fade('floor', '#D9B78F', '#C9A377')}${fade('cloth', '#FCF9F3', '#E6DBCC')}${fade('seat', '#FFFDF9', '#EDE4D7')}${fade('pot', '#F3EADD', '#CDBCA7', true)}${fade('shade', '#FFF6E2', '#EAD7B6')}${fade('sheet', '#FFFFFF', '#E3DACD')}<radialGradient id="glow"><stop offset="0" stop-color="#FFE7B3" stop-opacity=".85"/><stop offset="1" stop-color="#FFE7B3" stop-opacity="0"/></radialGradient></defs>`

/** Boards in perspective below the skirting. */
const boards = (top, bottom, middle) =>
  Array.from(
    { length: 13 },
    (_, i) =>
      `<path d="M${middle + (i - 6) * 58} ${top}L${middle + (i - 6) * 92} ${bottom}" stroke="#B48C60" stroke-opacity=".45" stroke-width="1.6"/>`,
  ).join('')
/** A room in an arch, whose round top begins `above` the usual height. */
const niche = (inside, above = 0) =>
  `${tones}<clipPath id="arch"><path d="M60 ${300 - above}a240 240 0 0 1 480 0V510a24 24 0 0 1-24 24H84a24 24 0 0 1-24-24Z"/></clipPath><g clip-path="url(#arch)"><rect y="${-above}" width="600" height="${600 + above}" fill="url(#wall)"/><rect y="434" width="600" height="170" fill="url(#floor)"/>${boards(434, 540, 300)}<rect y="424" width="600" height="11" fill="${cream}"/><rect y="435" width="600" height="5" fill="#8C6A45" opacity=".25"/>${inside}</g>`
/**
 * Unless told otherwise, the ellipse is nine times as wide as high, as seen at a low angle: the
 * tree's 44 gives a height of about 4.9.
 */
const shadow = (x, y, rx, ry = rx / 9) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="#5B4128" opacity=".24"/>`

/** An olive tree: each twig with its leaves to both sides. */
function tree(x, y, size = 1) {
  // Each twig has its distance from the trunk, its height, which is negative because y grows
  // downwards, and its angle in degrees from upright.
  const twigs = [
    [0, -150, -8],
    [0, -140, 26],
    [-2, -128, -42],
    [2, -120, 52],
    [-4, -104, -66],
    [4, -98, 74],
    [0, -150, 8],
    [-2, -138, -24],
    [2, -112, 38],
    [-3, -92, -50],
  ]
  // Each twig becomes one string: `reduce` starts with the opened group and the stem and appends
  // the leaves, and the group is closed at the end. `flatMap` doesn't split strings, so there is
  // one entry per twig.
  const leaves = twigs.flatMap(
    ([from, up, angle], twig) =>
      Array.from({ length: 11 }, (_, i) => {
        // Eleven leaves sit from 12 to 12 + 10 * 6.4 = 76 units along the stem, which is 80 long.
        // Even ones go to the left and odd ones to the right. The tones are computed, not random,
        // so each run draws the same tree: the first twig takes the tones 0, 3, 2, 1 and then
        // starts again.
        const along = 12 + i * 6.4,
          side = i % 2 ? 1 : -1,
          tone = ['#66743F', '#7F8D58', '#8E9B68', '#596837'][(i * 3 + twig) % 4]
        // Turned around its own centre, in opposite directions on the two sides, so that the outer
        // tips point up along the twig.
        return `<ellipse cx="${side * 6}" cy="${-along}" rx="8.6" ry="3.1" transform="rotate(${side * -34} ${side * 6} ${-along})" fill="${tone}" />`
      }).reduce(
        (all, leaf) => all + leaf,
        `<g transform="translate(${from} ${up}) rotate(${angle})"><path d="M0 0V-80" stroke="#7B6144" stroke-width="1.8"/>`,
      ) + '</g>',
  )
  // The point (x, y) is where the pot meets the floor, and `size` scales everything around it. The
  // pot comes after trunk and leaves, because it has to cover the foot of the trunk.
  return `<g transform="translate(${x} ${y}) scale(${size})">${shadow(0, 2, 44)}<path d="M-2-40C4-76-7-108 0-152M0-92q8-16 5-34" fill="none" stroke="#7B6144" stroke-width="5" stroke-linecap="round"/>${leaves.join('')}<path d="M-30-52h60l-7 46q-1 7-9 7h-28q-8 0-9-7Z" fill="url(#pot)"/><ellipse cy="-52" rx="30" ry="5.5" fill="#8A6D50"/></g>`
}

/**
 * The point (x, y) is the foot; the arm reaches 52 units to the left, and the shade hangs there. A
 * lit lamp gets a glow, drawn first so that it stays behind the stand, and a bright shade. It then
 * needs the gradients `glow` and `shade` of `tones`.
 */
const lamp = (x, y, isLit) =>
  `<g transform="translate(${x} ${y})">${isLit ? '<circle cx="-52" cy="-180" r="170" fill="url(#glow)"/>' : ''}${shadow(0, 1, 34)}<path d="M0-2V-196a44 44 0 0 0-52-43" fill="none" stroke="${ink}" stroke-width="4.5"/><path d="M-26 0h52" stroke="${ink}" stroke-width="7" stroke-linecap="round"/><path d="M-52-239v14" stroke="${ink}" stroke-width="4"/><path d="M-68-226h32l18 42h-68Z" fill="${isLit ? 'url(#shade)' : '#BFA98D'}"/></g>`

/**
 * Placed by its centre, in the units of whatever it is put into: inside a sofa, y = -78 means 78
 * above the floor.
 */
const cushion = (x, y, size, angle, fill) =>
  `<path transform="translate(${x} ${y}) rotate(${angle}) scale(${size})" d="M-27-25q27 7 54 0-7 26 0 52-27-7-54 0 7-26 0-52Z" fill="${fill}"/>`
/**
 * The point (x, y) is the middle of the sofa on the floor. `more` is painted after the back but
 * before seat and arms, so that cushions look tucked in: one at y = -78 reaches down to about -52,
 * and the seat, which begins at -62, hides its lower edge.
 */
const sofa = (
  x,
  y,
  more = '',
) => `<g transform="translate(${x} ${y})">${shadow(0, 3, 160, 11)}<path d="M-118-14l-6 16M118-14l6 16" stroke="#8A5A38" stroke-width="8" stroke-linecap="round"/>
  <path d="M-122-38v-58a22 22 0 0 1 22-22H-5a5 5 0 0 1 5 5 5 5 0 0 1 5-5h95a22 22 0 0 1 22 22v58Z" fill="url(#cloth)"/><path d="M0-116v60" stroke="#D5C8B6" stroke-width="2"/>${more}
  <rect x="-122" y="-62" width="121" height="32" rx="13" fill="url(#seat)"/><rect x="1" y="-62" width="121" height="32" rx="13" fill="url(#seat)"/><rect x="-128" y="-34" width="256" height="25" rx="10" fill="#E3D7C7"/>
  <rect x="-150" y="-82" width="36" height="73" rx="17" fill="url(#cloth)"/><rect x="114" y="-82" width="36" height="73" rx="17" fill="url(#cloth)"/></g>`
/**
 * `inside` is measured from the frame's top left corner and isn't clipped. It has to stay within
 * the border of oak, which is 6 units wide.
 */
const frame = (x, y, width, height, inside) =>
  `<g transform="translate(${x} ${y})"><rect x="4" y="7" width="${width}" height="${height}" fill="#5B4128" opacity=".16"/><rect width="${width}" height="${height}" fill="${oak}"/><rect x="6" y="6" width="${width - 12}" height="${height - 12}" fill="#FDFAF5"/>${inside}</g>`

// For "offline": the picture above the sofa has lost its connection.
await draw(
  'noNetwork.webp',
  [600, 600],
  `${niche(`<path d="M60 434L250 60h120L180 434Z" fill="#FFF8EA" opacity=".38"/>
  ${frame(226, 124, 148, 172, `<g transform="translate(74 106)" fill="none" stroke-width="9" stroke-linecap="round"><path d="M-47-34a68 68 0 0 1 94 0" stroke="${terracotta}"/><path d="M-31-15a45 45 0 0 1 62 0" stroke="#D9A441"/><path d="M-15 4a22 22 0 0 1 30 0" stroke="${olive}"/><path d="M0 24v.1" stroke="${ink}" stroke-width="13"/><path d="M-40 30L38-60" stroke="#FDFAF5" stroke-width="19"/><path d="M-40 30L38-60" stroke="${ink}" stroke-width="7"/></g>`)}
  <ellipse cx="300" cy="492" rx="200" ry="25" fill="#F4ECDF"/><ellipse cx="300" cy="492" rx="186" ry="20.5" fill="none" stroke="#D9C6AC" stroke-width="2"/>`)}
  ${lamp(482, 474, false)}${sofa(300, 474, cushion(-84, -78, 1, -8, terracotta) + cushion(84, -78, 1.05, 9, olive) + cushion(-44, -72, 0.8, 7, '#E2CBA6'))}${tree(112, 486, 1.12)}`,
  1.5,
)

// For a maintenance: the wall gets a new colour.
const stripe = (x, top, width) =>
  `<path d="M${x} 424V${top + 8}q${width / 4}-12 ${width / 2}-5t${width / 2}-3V424Z" fill="#9AA377"/>`
// The strips of paint overlap by 4 units, as 40 + 92 = 132 and the next begins at 128, so no wall
// shows between them. The last one spans 208 to 292 and ends just under the roller, which spans
// 203 to 297 with its lower edge at 211: move both together. Roller, ladder and bucket follow the
// niche, so the arch doesn't clip them.
await draw(
  'unavailable.webp',
  [600, 600],
  `${niche(`<g>${stripe(40, 150, 92)}${stripe(128, 108, 84)}${stripe(208, 204, 84)}</g><path d="M130 424V130M210 424V220" stroke="#8B9569" stroke-width="2" opacity=".6"/><rect y="424" width="600" height="11" fill="${cream}"/><path d="M90 452q120-14 250-4t200 4l30 60q-260 30-540 0Z" fill="url(#sheet)"/><path d="M140 462q50 12 60 40M300 456q-10 22 24 50M440 458q-6 20 30 42" fill="none" stroke="#CFC3B2" stroke-width="2.5"/>`)}
  <g transform="translate(250 196)"><path d="M47 0h12v34H2v26" fill="none" stroke="${ink}" stroke-width="5" stroke-linejoin="round"/><rect x="-47" y="-15" width="94" height="30" rx="12" fill="#88926A"/><rect x="-47" y="-15" width="94" height="12" rx="6" fill="#A6AF85"/><rect x="-5" y="58" width="14" height="62" rx="7" fill="${terracotta}"/></g>
  ${shadow(430, 494, 96, 9)}<g stroke-linecap="round"><path d="M452 214l46 272" stroke="#A87B4E" stroke-width="10"/><path d="M410 214l-48 276M440 214l28 276" stroke="${oak}" stroke-width="12"/><path d="M402 268h42M394 322h56M384 376h72M375 430h87" stroke="#B58758" stroke-width="9"/></g><rect x="398" y="200" width="62" height="17" rx="6" fill="#B58758"/>
  <g transform="translate(430 200)"><path d="M-20-36h40l-4 36h-32Z" fill="url(#pot)"/><ellipse cy="-36" rx="20" ry="4.5" fill="#88926A"/></g>
  <g transform="translate(176 496)">${shadow(0, 2, 40, 6)}<path d="M-34-54h68l-7 50q-1 5-7 5h-40q-6 0-7-5Z" fill="url(#pot)"/><ellipse cy="-54" rx="34" ry="7.5" fill="#9AA377"/><path d="M-34-54q34-70 68 0" fill="none" stroke="#8E7F6F" stroke-width="3"/></g>`,
  1.5,
)

// For a first project: the plan hangs on the wall, the sofa has come, the rest is still imagined.
const imagined = (x, y, d) =>
  `<path transform="translate(${x} ${y})" d="${d}" fill="none" stroke="#8A5A38" stroke-width="4" stroke-dasharray="9 9" stroke-linecap="round" stroke-linejoin="round"/>`
/**
 * A round badge, 42 units wide, centred on the point where something can be added.
 */
const plus = (x, y) =>
  `<g transform="translate(${x} ${y})"><circle r="21" fill="#304EE4"/><path d="M-9 0H9M0-9V9" stroke="#fff" stroke-width="4.5" stroke-linecap="round"/></g>`
// The arch is made 212 units taller to suit the upright format. Its top at 300 - 212 - 240 = -152
// lands at 184 - 152 * 1.128, about 13 pixels from the upper edge, and its bottom at 534 about 14
// pixels from the lower one. The dashed lines repeat the outline of `lamp`, so a new shape for the
// lamp has to be copied here.
await draw(
  'createProject.webp',
  [616, 800],
  `<g transform="translate(-16 184) scale(1.128)">${niche(
    `<path d="M60 434L270-160h130L190 434Z" fill="#FFF8EA" opacity=".38"/>
  ${frame(196, 0, 208, 220, `<g transform="translate(24 26)" fill="none" stroke-linejoin="round" stroke-linecap="round"><path d="M64 168H0V0h160v168H98M0 92h52M84 92h76M92 0v46M92 76v16" stroke="${ink}" stroke-width="7"/><path d="M64 168v-34a34 34 0 0 1 34 34M52 92a32 32 0 0 0 32-32v32" stroke="${ink}" stroke-width="2" opacity=".6"/><rect x="14" y="14" width="46" height="20" rx="5" fill="${terracotta}"/><circle cx="126" cy="46" r="15" fill="#D9A441"/><rect x="112" y="122" width="36" height="34" rx="5" fill="${olive}"/></g>`)}
  <ellipse cx="300" cy="492" rx="200" ry="25" fill="#F4ECDF"/><ellipse cx="300" cy="492" rx="186" ry="20.5" fill="none" stroke="#D9C6AC" stroke-width="2"/>`,
    212,
  )}
  ${imagined(484, 474, 'M0-2V-196a44 44 0 0 0-52-43M-26 0h52M-68-226h32l18 42h-68Z')}${plus(484, 356)}${sofa(292, 470, cushion(-84, -78, 1, -8, terracotta) + cushion(84, -78, 1.05, 9, olive))}${tree(112, 486, 1.12)}</g>`,
)

// Shown while a picture is being made: a room in its first light.
await draw(
  'rendering_placeholder.webp',
  [900, 600],
  `${tones}<rect width="900" height="600" fill="url(#wall)"/><path d="M120 440L420 0h200L320 440Z" fill="#FFF8EA" opacity=".4"/><rect y="440" width="900" height="160" fill="url(#floor)"/>${boards(440, 600, 450)}<rect y="429" width="900" height="12" fill="${cream}"/>
  ${frame(394, 150, 112, 140, `<circle cx="56" cy="56" r="17" fill="${terracotta}"/><path d="M12 104q22-26 44-8t44-8v34H12Z" fill="${olive}"/>`)}<ellipse cx="450" cy="526" rx="250" ry="30" fill="#F4ECDF"/>${lamp(668, 500, true)}${sofa(450, 504, cushion(-84, -78, 1, -8, terracotta) + cushion(84, -78, 1.05, 9, olive))}${tree(232, 512, 1.2)}`,
)

// Placeholders that fill most of a product's frame or a screen, and are tinted there. So they have fine lines.
const line = inside =>
  `<g fill="none" stroke="#000" stroke-width="5" stroke-linecap="round" stroke-linejoin="round">${inside}</g>`
// Nothing is filled, so shapes can't hide each other. The outline of the picture therefore stops
// at the lower right corner and leaves room for the magnifying glass. The scale of 6 gives 960 by
// 960 pixels.
await draw(
  'app/assets/icon-png/source/no_image_found.webp',
  [160, 160],
  line(
    '<path d="M104 128H34a10 10 0 0 1-10-10V42a10 10 0 0 1 10-10h92a10 10 0 0 1 10 10v42M24 108l28-30 22 22 12-13 10 9"/><circle cx="104" cy="58" r="9"/><circle cx="118" cy="108" r="16"/><path d="M130 120l14 14"/>',
  ),
  6,
)
// The back of the armchair is left open at the upper right, from x = 80 on, because the badge with
// the exclamation mark begins at 112 - 21 = 91 and has no fill to cover a line.
await draw(
  'app/assets/icon-png/source/auto-furnsih-error.webp',
  [160, 160],
  line(
    '<path d="M42 84V52a14 14 0 0 1 14-14h24M110 84v-8"/><path d="M38 124a12 12 0 0 1-12-12V94a11 11 0 0 1 22 0v10h56V94a11 11 0 0 1 22 0v18a12 12 0 0 1-12 12ZM44 124v12M108 124v12"/><circle cx="112" cy="44" r="21"/><path d="M112 33v12M112 54v.1" stroke-width="6"/>',
  ),
  6,
)

// For a collection without pictures.
await draw(
  'favorite-empty.png',
  [400, 300],
  `${tones}<rect width="400" height="300" fill="url(#wall)"/><g transform="rotate(-7 160 160)"><rect x="104" y="76" width="112" height="140" rx="5" fill="#FDFAF5" opacity=".75"/></g><g transform="rotate(5 236 150)"><rect x="178" y="70" width="120" height="150" rx="5" fill="#5B4128" opacity=".12" transform="translate(3 5)"/><rect x="178" y="70" width="120" height="150" rx="5" fill="#FDFAF5"/><path d="M238 176c-27-18-38-30-38-46a20 20 0 0 1 38-10 20 20 0 0 1 38 10c0 16-11 28-38 46Z" fill="none" stroke="${terracotta}" stroke-width="6.5" stroke-linejoin="round"/></g>`,
)

// For a project without a cover: a house. The one for the app's own lists has a single colour, so that they can tint
// it.
const front = `${shadow(360, 340, 190, 13)}<rect x="428" y="104" width="26" height="90" fill="#A8744A"/><path d="M236 340V192L360 100l124 92v148Z" fill="url(#cloth)"/><path d="M360 108L246 191h228Z" fill="#5B4128" opacity=".05"/><path d="M212 201L360 94l148 107" fill="none" stroke="${terracotta}" stroke-width="17" stroke-linejoin="round"/>
  <rect x="334" y="252" width="52" height="88" rx="3" fill="${olive}"/><circle cx="376" cy="298" r="3" fill="${cream}"/>${[262, 410].map(x => `<g transform="translate(${x} 246)"><rect width="48" height="48" fill="#8A5A38"/><path d="M4 4h18v18H4zM26 4h18v18H26zM4 26h18v18H4zM26 26h18v18H26z" fill="#FFE9BD"/></g>`).join('')}<circle cx="360" cy="168" r="17" fill="#8A5A38"/><circle cx="360" cy="168" r="12.5" fill="#FFE9BD"/>`
// `tones` has to be there for the walls of the house and for the pots of the trees. `front` is
// already in the coordinates of this format and is centred on x = 360; the trees stand on either
// side of it, the right one smaller.
await draw(
  'app/assets/shared/placeholder-mobile.png',
  [720, 420],
  `${tones}<rect width="720" height="420" fill="url(#wall)"/><path d="M0 332q180-22 360-8t360-6v102H0Z" fill="#A9B088"/>${front}${tree(176, 344, 1.05)}${tree(556, 350, 0.8)}`,
)
// Only roof, walls and door are left of the house, as black lines around the same middle, x = 360.
// The ground stays transparent, since a tint would otherwise colour the whole rectangle.
await draw(
  'app/assets/shared/placeholder-mobile-light.webp',
  [720, 420],
  '<g fill="none" stroke="#000" stroke-width="9" stroke-linejoin="round" stroke-linecap="round"><path d="M236 214l124-96 124 96M262 196v112h196V196"/><path d="M336 308v-62h48v62"/></g>',
)

// For the scan of a room: on black, since the camera's picture follows.
const held = (inside, below = '') =>
  `${tones}<clipPath id="glass"><rect x="168" y="38" width="264" height="524" rx="34"/></clipPath><rect x="158" y="28" width="284" height="544" rx="44" fill="#1B1F2E" stroke="#7B8092" stroke-width="4"/><g clip-path="url(#glass)"><rect width="600" height="402" fill="url(#wall)"/><rect y="400" width="600" height="200" fill="url(#floor)"/>${boards(400, 600, 300)}<rect y="391" width="600" height="10" fill="${cream}"/>${inside}</g>${below}`
/**
 * What the phone's camera sees in the scan pictures. The sofa is drawn at the origin and then
 * scaled by 0.72 to 216 units, which fits into the screen's width of 264.
 */
const seen = `${frame(262, 150, 76, 96, `<circle cx="38" cy="38" r="12" fill="${terracotta}"/><path d="M10 74q14-18 28-6t28-6v24H10Z" fill="${olive}"/>`)}<g transform="translate(300 446) scale(.72)">${sofa(0, 0, cushion(-84, -78, 1, -8, terracotta) + cushion(84, -78, 1.05, 9, olive))}</g>`
/**
 * Four corner brackets around a rectangle, as a scanner marks what it has found. Each arm is 22
 * units long, so a width or height below 44 would make them overlap.
 */
const measured = (x, y, width, height) =>
  `<path transform="translate(${x} ${y})" d="M0 22V0H22M${width - 22} 0H${width}V22M${width} ${height - 22}V${height}H${width - 22}M22 ${height}H0V${height - 22}" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" stroke-linejoin="round"/>`
/**
 * Follows the positions in `seen`: the picture covers 262 to 338 and 150 to 246, and its brackets
 * stand 12 units outside on each side. The larger brackets surround the sofa, and the lines trace
 * the edge of the floor and two corners of the room. Whoever moves something in `seen` must move
 * its marks too.
 */
const outlines = `<path d="M168 401H432M192 401V60M408 401V60" fill="none" stroke="#fff" stroke-width="5"/>${measured(184, 352, 232, 108)}${measured(250, 138, 100, 120)}`
// The dark layer belongs to the inside, where the glass clips it, so the phone's rim keeps its
// brightness. The camera symbol is passed as `below`, which is painted last, and so stays plain
// white.
await draw(
  'scan/authorization.webp',
  [600, 600],
  held(
    `${seen}<rect width="600" height="600" fill="#020512" opacity=".62"/>`,
    '<g transform="translate(300 290)" fill="none" stroke="#fff" stroke-width="13" stroke-linejoin="round"><path d="M-74-42h34l16-24h48l16 24h34a14 14 0 0 1 14 14v78a14 14 0 0 1-14 14H-74a14 14 0 0 1-14-14v-78a14 14 0 0 1 14-14Z"/><circle cy="8" r="29"/></g>',
  ),
  1.5,
)
// The window's frame is painted over sky and meadow and covers their edges. The patch of light
// runs down to 540, past the arch's lower edge at 534, which cuts it off. Sofa and tree come after
// the niche, so the light doesn't lie over them.
await draw(
  'scan/daylight.webp',
  [600, 600],
  `${niche(`<path d="M196 110h208v190H196Z" fill="#BFD9E8"/><circle cx="352" cy="164" r="30" fill="#FFE08A"/><path d="M196 268q52-46 104-16t104-22v70H196Z" fill="#A9B088"/><path d="M196 110h208v190H196ZM300 110v190M196 204h208" fill="none" stroke="${cream}" stroke-width="12"/><path d="M196 306L80 540h250l74-234Z" fill="#FFF3CF" opacity=".4"/>`)}${sofa(300, 486, cushion(-84, -78, 1, -8, terracotta) + cushion(84, -78, 1.05, 9, olive))}${tree(112, 492, 1.05)}`,
  1.5,
)
await draw('scan/furniture.webp', [600, 600], held(`${seen}${outlines}`), 1.5)
// The dark panel starts at 470, just below the sofa's brackets, which end at 352 + 108 = 460. It
// is wider and longer than needed at the bottom, where the glass clips it to the round corners.
// The small model of a room is centred on it.
await draw(
  'scan/preview.webp',
  [600, 600],
  held(
    `${seen}${outlines}<path d="M168 470h264v100H168Z" fill="#020512" opacity=".72"/><g transform="translate(300 516)" stroke="#fff" stroke-width="4" stroke-linejoin="round"><path d="M-70 0L0-34 70 0 0 34Z" fill="#C79A6B"/><path d="M-70 0V-30L0-64V-34ZM0-34V-64L70-30V0Z" fill="#EFE5D8"/><path d="M-34-2l30-15 18 9-30 15Z" fill="${terracotta}"/></g>`,
  ),
  1.5,
)

// The contents go in as they come, without `tones`, so gradients that they use have to be part of
// them. Each picture becomes 400 * 1.65 = 660 pixels wide and high.
for (const [name, content] of smallRooms) await draw(`roomTypes/${name}.webp`, [400, 400], content, 1.65)
