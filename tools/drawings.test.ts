import { readdirSync, readFileSync } from 'node:fs'
import sharp from 'sharp'
import { expect, test } from 'vitest'

import { outline, SIDE } from './drawings.mjs'

const SIZE = 96
const seen = (svg: string) =>
  sharp(Buffer.from(svg)).resize(SIZE, SIZE).flatten({ background: '#fff' }).greyscale().raw().toBuffer()

// A font fills by direction and has no lines, so turning a drawing into an outline could close a hole or lose a line.
test('a drawing looks the same as one outline as in its file', async () => {
  const wrong: string[] = []
  for (const file of readdirSync('tools/icons').filter(name => name.endsWith('.svg'))) {
    const svg = readFileSync(`tools/icons/${file}`, 'utf8')
    const drawn = await seen(svg.replace('viewBox', `width="${SIZE}" height="${SIZE}" viewBox`))
    const outlined = await seen(
      `<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE}" height="${SIZE}" viewBox="0 0 ${SIDE} ${SIDE}"><path d="${outline(`./${file.slice(0, -4)}`)}"/></svg>`,
    )
    const differing = drawn.filter((light, i) => Math.abs(light - outlined[i]) > 128).length
    if (differing > 12) wrong.push(`${file}: ${differing} pixels`)
  }
  expect(wrong).toEqual([])
})
