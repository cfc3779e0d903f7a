import { Measurement } from '../../app/i18n/Measurement'

/** Lengths as the user reads them: centimetres, or feet and inches to the sixteenth. The plan itself is in mm. */
export const lengthText = (mm: number, imperial: boolean): string =>
  imperial ? Measurement.getImperialDisplayValue(Math.max(0, mm)) : String(Math.round(mm) / 10)

/** Undefined when the text holds no length. */
export function readLength(text: unknown, imperial: boolean): number | undefined {
  if (typeof text === 'number') return Number.isFinite(text) ? text * 10 : undefined
  if (typeof text !== 'string') return undefined
  if (imperial) {
    const cm = Measurement.convertImperialDisplayValueToMetric(text)
    // What can't be read counts as 0 there. A nought means the same in any unit, so it needs none.
    return cm || /^[^1-9]*0[^1-9]*$/.test(text) ? cm * 10 : undefined
  }
  const cm = Number.parseFloat(text.replace(',', '.'))
  return Number.isFinite(cm) ? cm * 10 : undefined
}

/** As written on the plan. */
export const shownLength = (mm: number, imperial: boolean, language: string): string => {
  if (imperial) return Measurement.getImperialDisplayValue(Math.round(mm / 25.4) * 25.4)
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
