/**
 * The colours of the flat plan, once for a light and once for a dark look. Both constants fill the
 * same interface, so a function such as `drawDistance` takes either one and needs no test for the
 * look.
 */
export interface Palette {
  ground: string
  grid: string
  wall: string
  lowWall: string
  floor: string
  garden: string
  gardenEdge: string
  /** The colour of a thing without a shape of its own. */
  box: string
  shade: string
  ink: string
  faintInk: string
  halo: string
  opening: string
  accent: string
  /**
   * Also the text on labels filled with `accent`, so the two must contrast: white on blue in
   * `light`, nearly black on pale blue in `dark`.
   */
  handle: string
  /** Laid over coverings, so that they stay behind what stands on them. */
  veil: string
}

export const light: Palette = {
  ground: '#f3f1ed',
  grid: 'rgba(60, 50, 40, 0.055)',
  wall: '#33343a',
  lowWall: '#8d8e95',
  floor: '#fdfcfa',
  garden: '#dfe8d3',
  gardenEdge: '#7c9a70',
  box: '#dcdad5',
  shade: 'rgba(60, 50, 40, 0.10)',
  ink: '#23242a',
  faintInk: '#6c6d75',
  halo: 'rgba(255, 255, 255, 0.94)',
  opening: '#ffffff',
  accent: 'rgb(48, 78, 228)',
  handle: '#ffffff',
  veil: 'rgba(255, 253, 250, 0.38)',
}

export const dark: Palette = {
  ground: '#14151a',
  grid: 'rgba(255, 255, 255, 0.045)',
  wall: '#c9c9cf',
  lowWall: '#777983',
  floor: '#2a2b32',
  garden: '#26332a',
  gardenEdge: '#7fa483',
  box: '#4a4c57',
  shade: 'rgba(0, 0, 0, 0.35)',
  ink: '#f4f4f6',
  faintInk: '#b4b5bd',
  halo: 'rgba(24, 25, 30, 0.9)',
  opening: '#1d1e24',
  accent: 'rgb(140, 158, 255)',
  handle: '#24252c',
  veil: 'rgba(24, 25, 31, 0.56)',
}
