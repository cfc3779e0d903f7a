/*
 * Makes portraits and brand logos as SVG text from an id, with no randomness and nothing stored.
 * drawPerson picks colours from fixed lists, while drawBrand takes its ink from the shared palette
 * and its mark from four shapes. The brand name passes through escapeText before it enters the
 * markup, which a new drawing with user text must do as well.
 */
import { colors, shade } from '../colors'

const skins = ['#f0c7a6', '#c98f68', '#8d5b3d', '#e3b08a', '#f4d4ba', '#a9714b']
const hairs = ['#2e2420', '#6b4128', '#c48b4a', '#8d8a88', '#3c2c3e', '#9b4a2b']
const shirts = ['#304ee4', '#d98a4e', '#71896a', '#b0493f', '#e0b54f', '#5b7fa8', '#8d7aa6']
const grounds = ['#e4e8fb', '#f6e8d8', '#e2ecdf', '#f4dfdb', '#f7eccd', '#dfe9f2']

/** Draws a small portrait from somebody's id, so it is the same every time. */
export function drawPerson(id: number) {
  // Expects a whole id of zero or more. For 100 and the skins, 500 + 14 = 514 leaves 4 when
  // divided by 6, so the fifth is taken. Changing a list's length changes existing portraits.
  const pick = (list: string[], step: number) => list[(id * step + Math.floor(id / 7)) % list.length]
  const [skin, hair] = [pick(skins, 5), pick(hairs, 7)]
  // Below 200 hair is long except for the ids listed; from 200 on, the even ids have it.
  const long = ![102, 103, 107, 109, 111, 113].includes(id) && (id < 200 || id % 2 === 0)
  // Later shapes cover earlier ones: long hair lies behind shirt and face, the fringe above the
  // face.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="512" height="512" viewBox="0 0 100 100"><rect width="100" height="100" fill="${pick(grounds, 3)}"/>
${long ? `<path d="M26 46C24 18 76 18 74 46L77 80H23Z" fill="${hair}"/>` : ''}
<path d="M12 100C14 78 30 72 50 72S86 78 88 100Z" fill="${pick(shirts, 2)}"/><path d="M42 60H58V72C56 80 44 80 42 72Z" fill="${shade(skin, 0.9)}"/>
<ellipse cx="50" cy="46" rx="18" ry="21" fill="${skin}"/>
<path d="${long ? 'M31 46C30 24 46 22 56 27C66 30 70 38 69 46C60 42 54 36 52 32C48 38 40 42 31 46Z' : 'M31 43C28 22 44 19 54 22C68 22 72 32 69 43C67 36 63 33 58 33C48 35 38 33 34 36Z'}" fill="${hair}"/>
<circle cx="43" cy="47" r="1.9" fill="#2b2422"/><circle cx="57" cy="47" r="1.9" fill="#2b2422"/><path d="M44 56Q50 61 56 56" stroke="#7c3f33" stroke-width="1.8" fill="none" stroke-linecap="round"/></svg>`
}

/**
 * Leaves out three pale colours that would hardly show on the white ground. They are matched by
 * their exact text.
 */
const inks = Object.values(colors).filter(color => !['#f1ede4', '#ddcfb8', '#cfe3e8'].includes(color))

export function drawBrand(name: string, id: number) {
  const ink = shade(inks[id % inks.length], 0.8)
  const text = escapeText(name)
  // Long names shrink to fit: 8 letters still get 64, 20 get 26. The plain name is counted, since
  // escaping would make it seem longer.
  const size = Math.min(64, 520 / name.length)
  const mark = [
    `<circle cx="200" cy="120" r="44" fill="${ink}"/><circle cx="200" cy="120" r="18" fill="#fff"/>`,
    `<path d="M150 160L200 74L250 160Z" fill="${ink}"/>`,
    `<rect x="156" y="76" width="88" height="88" rx="22" fill="${ink}"/><path d="M178 142V98H222V142" stroke="#fff" stroke-width="10" fill="none"/>`,
    `<path d="M150 120A50 50 0 0 1 250 120ZM150 130H250V146H150Z" fill="${ink}"/>`,
  ][id % 4]
  return `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="400"><rect width="400" height="400" fill="#fff"/>${mark}
<text x="200" y="262" text-anchor="middle" font-family="Inter, DejaVu Sans, sans-serif" font-weight="700" font-size="${size}" fill="${ink}">${text}</text></svg>`
}

/** Names come from users: what would end the drawing is escaped, or left out if no drawing may hold it. */
export const escapeText = (text: string) =>
  text
    .replace(/[\p{Cc}\p{Cs}\uFFFE\uFFFF]/gu, '')
    .replace(/&/g, '&amp;')
    .replace(/</g, '&lt;')
