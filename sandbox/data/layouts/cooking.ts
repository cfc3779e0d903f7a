import { daylight, dressed, garden, green, laid, pictures, type Layouts } from './layout'

export const cookingRooms = {
  /** One line of cabinets, an island with stools, lamps over it. */
  islandKitchen: { type: 12, name: 'Kitchen', size: { width: 5.2, depth: 5.4, height: 2.75 }, interiors: 'modernfarmhouse contemporary coastal industrial midcenturymodern', furnish(f, n) {
    f.cover('back', f.interior.kitchen.tiles)
    daylight(f, 'left', 2.3, 2.2, { low: 0.04, n, curtain: false })
    garden(f)
    f.against('back', 'tallCabinet', 0.32, { gap: 0 })
    f.against('back', 'ovenCabinet', 0.92, { gap: 0 })
    const sink = f.against('back', 'sinkCabinet', 1.63, { gap: 0 })
    const units = [2.33, 2.93, 3.53, 4.13].map(x => f.against('back', 'baseCabinet', x, { gap: 0 }))
    f.against('back', 'baseCabinet', 4.81, { gap: 0, values: { width: 760, drawers: 0 } })
    f.on(units[1], 'cooktop', 0.3, 0.02, { values: { width: 600 } })
    f.against('back', 'hood', 3.23, { gap: 0, z: 1.62, ...(f.interior.kitchen.style === 'framed' ? { values: { height: f.size.height * 1000 - 1620, width: 900, depth: 480 } } : { values: { height: f.size.height * 1000 - 1620 } }) })
    f.against('back', 'kitchenShelf', 1.95, { gap: 0.001, z: 1.5, values: { width: 1300, seed: 1 + (n % 9) } })
    f.against('back', 'kitchenShelf', 4.4, { gap: 0.001, z: 1.5, values: { width: 1250, seed: 1 + ((n + 3) % 9) } })
    f.on(units[3], 'utensils', 0.1, -0.16)
    f.on(sink, 'smallVase', 0.33, -0.2, { top: 0.9, values: { width: 130, depth: 130, height: 240 } })
    const island = f.put('island', 2.75, 2.45, { turn: 0, values: { width: 2300 } })
    for (const x of [-0.68, 0, 0.68]) f.put('barStool', 2.75 + x, 3.08, { turn: 180, values: { height: f.interior.forms.sofa === 'slim' ? 680 : 900 } })
    f.on(island, 'bowl', -0.55, -0.1)
    f.on(island, 'vase', 0.72, -0.08, { values: { seed: 1 + (n % 9) } })
    for (const x of [-0.62, 0.62]) f.put('pendantLamp', 2.75 + x, 2.45, { z: 1.72, values: { width: 380, depth: 380, height: f.size.height * 1000 - 1720, style: f.interior.forms.pendantLamp === 'modern' ? 'industrial' : f.interior.forms.pendantLamp } })
    return { eye: [4.35, 5.15, 1.35], at: [2.45, 0.4, 1.05], lens: 26, sun: 152 }
  } },

  /** A table for six by the window. */
  longTable: { type: 7, name: 'Dining room', size: { width: 4.8, depth: 5.4, height: 2.8 }, interiors: 'mediterranean scandinavian bohemian industrial', furnish(f, n) {
    f.cover('back', f.interior.feature)
    daylight(f, 'left', 2.3, 2.6, { n })
    garden(f)
    const round = f.interior.forms.diningTable === 'round'
    f.put('rug', 2.5, 2.35, { values: { width: 3000, depth: 2300 } })
    const table = f.put('diningTable', 2.5, 2.3, round ? { values: { width: 1350, depth: 1350 } } : { values: { width: 2000 } })
    const seats: [number, number, number][] = round ? [[0, -0.95, 0], [0.95, 0, 90], [0, 0.95, 180], [-0.95, 0, -90]] : [[-0.55, -0.72, 0], [0.55, -0.72, 0], [-0.55, 0.74, 180], [0.55, 0.74, 176], [1.28, 0, 92]]
    for (const [x, y, turn] of seats) f.put('chair', 2.5 + x, 2.3 + y, { turn })
    laid(f, table, round ? [[0, -0.42, 180], [0.42, 0, -90], [0, 0.42, 0], [-0.42, 0, 90]] : [[-0.55, -0.28, 180], [0.55, -0.28, 180], [-0.55, 0.28, 0], [0.55, 0.28, 0]])
    f.on(table, 'vase', 0, 0, { values: { seed: 1 + (n % 9), width: 260, depth: 260, height: 440 } })
    f.put('pendantLamp', 2.5, 2.3, { z: 1.62, values: { height: f.size.height * 1000 - 1620, ...(f.interior.forms.pendantLamp === 'modern' ? { width: 1100 } : { width: 620, depth: 620 }) } })
    dressed(f, f.against('back', 'sideboard', 2.6), n)
    pictures(f, 'back', 2.6, 1.18, n + 2, { width: 720, height: 900 })
    f.put(green(f, n), 0.6, 0.55, { values: { height: 1650, seed: 1 + (n % 9) } })
    return { eye: [3.95, 5.1, 1.3], at: [2.4, 0.5, 0.98], lens: 27, sun: 150 }
  } },
} satisfies Layouts
