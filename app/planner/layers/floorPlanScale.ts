import { Measurement } from '@/i18n/Measurement'
import { numberText, readNumber } from '@/i18n/numbers'

/** Centimetres that two points of a floor plan can be apart. */
export const SCALE_RANGE = [5, 50_000] as const

/** How the field writes a length: centimetres, or feet and inches. */
export const scaleText = (millimetres: number, isMetric: boolean): string =>
  isMetric ? numberText(Math.round(millimetres) / 10) : Measurement.getImperialDisplayValue(millimetres)

/**
 * The length in a field, in millimetres. Undefined for a text without a length in range, which would make the plan
 * vanish.
 */
export function readScale(text: string, isMetric: boolean): number | undefined {
  const centimetres = isMetric ? readNumber(text) : Measurement.convertImperialDisplayValueToMetric(text)
  return centimetres >= SCALE_RANGE[0] && centimetres <= SCALE_RANGE[1]
    ? Number((centimetres * 10).toFixed(3))
    : undefined
}
