/*
 * Draws a small preview for each backplate on a canvas and hands it out as a JPEG data URL with a
 * name in the caller's language. The previews are drawn on the first call and kept for the life of
 * the page; names are looked up on each call.
 */
import type { Backplate } from '../../app/services/planner/records'
import { autumn, dusk, garden, hills, park, roofs, sea, street, winter, woods } from '../furniture/textures/views'
import { places, plainBackplates, type BackplateId } from '../plan/order'
import { backplateName } from '../planner/texts'

export const backplateIds: readonly BackplateId[] = [...places, ...plainBackplates]

const views = { autumn, dusk, garden, hills, park, roofs, sea, street, winter, woods }

/** Width of a preview in pixels: that of the app's cards on a sharp screen. */
const width = 448
const height = 252

/**
 * Holds no names, because the language may differ from call to call. If a preview fails, this
 * stays unset and the next call draws again.
 */
let pictures: { id: BackplateId; previewURL: string }[] | undefined

/** What can lie around the house in an ordered picture, each with its preview. */
export function backplates(language: string): Backplate[] {
  pictures ??= backplateIds.map(id => ({ id, previewURL: preview(id) }))
  return pictures.map(picture => ({ ...picture, name: backplateName(language, picture.id) }))
}

function preview(id: BackplateId): string {
  const canvas = document.createElement('canvas')
  Object.assign(canvas, { width, height })
  const context = canvas.getContext('2d')
  if (!context) throw new Error('No canvas')
  switch (id) {
    case 'black':
    case 'white':
    case 'grey':
      context.fillStyle = { black: '#000000', white: '#ffffff', grey: '#808080' }[id]
      context.fillRect(0, 0, width, height)
      break
    case 'gradient_white_grey': {
      const gradient = context.createLinearGradient(0, 0, 0, height)
      gradient.addColorStop(0, '#ffffff')
      gradient.addColorStop(1, '#808080')
      context.fillStyle = gradient
      context.fillRect(0, 0, width, height)
      break
    }
    case 'transparent':
      // JPEG has no transparency, so it is shown as a checkerboard of 20-pixel squares: x + y = 20
      // gives grey, 40 gives white.
      for (let x = 0; x < width; x += 20)
        for (let y = 0; y < height; y += 20) {
          context.fillStyle = (x + y) % 40 ? '#d4d4d4' : '#ffffff'
          context.fillRect(x, y, 20, 20)
        }
      break
    default: {
      const { columns, rows, data } = views[id].sharp(height)
      const picture = new ImageData(columns, rows)
      // Makes each pixel opaque, as the loop below sets only red, green and blue.
      picture.data.fill(255)
      // Three values per pixel become four: value 4 goes to index 5, the green of the second
      // pixel.
      data.forEach((value, i) => (picture.data[Math.floor(i / 3) * 4 + (i % 3)] = value))
      // Centred: a picture 504 wide starts at -28 and loses 28 pixels on either side.
      context.putImageData(picture, (width - columns) / 2, 0)
    }
  }
  return canvas.toDataURL('image/jpeg', 0.85)
}
