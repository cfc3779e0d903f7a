/** Lengths as the user reads them: centimetres, or feet and inches to the sixteenth. The plan itself is in mm. */
export const lengthText = (mm: number, imperial: boolean): string =>
  imperial ? feetAndInches(Math.max(0, mm)) : String(Math.round(mm) / 10)

/** Undefined when the text holds no length. */
export function readLength(text: unknown, imperial: boolean): number | undefined {
  if (typeof text === 'number') return Number.isFinite(text) ? text * 10 : undefined
  if (typeof text !== 'string') return undefined
  if (!imperial) {
    const cm = Number.parseFloat(text.replace(',', '.'))
    return Number.isFinite(cm) ? cm * 10 : undefined
  }
  const feet = /(\d+)'/.exec(text)
  const inches = /(?:(\d+) (\d+)\/(\d+)|(\d+)\/(\d+)|(\d+(?:\.\d+)?))"/.exec(text)
  if (!feet && !inches) return undefined
  const [, whole = 0, over = 0, under = 1, onlyOver = 0, onlyUnder = 1, only = 0] = inches ?? []
  return (
    (Number(feet?.[1] ?? 0) * 12 +
      Number(whole) +
      Number(over) / Number(under) +
      Number(onlyOver) / Number(onlyUnder) +
      Number(only)) *
    25.4
  )
}

function feetAndInches(mm: number): string {
  // In whole numbers: 16 times 12 inches is a hair less than 16 feet.
  const rest = (Math.round(mm * 10_000) % 3_048_000) / 10_000
  const feet = Math.round((mm - rest) / 304.8)
  const inches = rest / 25.4
  let whole = Math.floor(inches)
  let sixteenths = Math.round((inches - whole) * 16)
  if (sixteenths === 16) {
    whole++
    sixteenths = 0
  }
  const common = [8, 4, 2, 1].find(n => sixteenths % n === 0) ?? 1
  const parts = [whole ? String(whole) : '', sixteenths ? `${sixteenths / common}/${16 / common}` : '']
    .filter(Boolean)
    .join(' ')
  return [feet ? `${feet}'` : '', parts ? `${parts}"` : ''].filter(Boolean).join(' ') || '0"'
}

/** As written on the plan. */
export const shownLength = (mm: number, imperial: boolean, language: string): string => {
  if (imperial) return feetAndInches(Math.round(mm / 25.4) * 25.4)
  if (mm < 1000) return `${Math.round(mm / 10)} cm`
  return `${(mm / 1000).toLocaleString(language, { minimumFractionDigits: 2, maximumFractionDigits: 2 })} m`
}

export const shownArea = (mm2: number, imperial: boolean, language: string): string => {
  const value = imperial ? mm2 / 92_903.04 : mm2 / 1e6
  const digits = imperial || value >= 100 ? 0 : 1
  return `${value.toLocaleString(language, { minimumFractionDigits: digits, maximumFractionDigits: digits })} ${imperial ? 'ft²' : 'm²'}`
}

/** A round length for a plan's ruler, 40 to 80 pixels long: on a phone on its side, a button lies beside it. */
export function rulerLength(pixelsPerMm: number, imperial: boolean): number {
  const unit = imperial ? 304.8 : 1000
  return ([0.5, 1, 2, 3, 5, 10, 20, 30, 50].find(count => count * unit * pixelsPerMm > 40) ?? 100) * unit
}
