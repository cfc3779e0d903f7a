import { clamp, parseDecimal } from '@/components/fields/sliderRules'
import { Measurement } from '@/i18n/Measurement'

/** How the wizard's fields write and read a size: the values behind them stay m² and cm, whatever the user measures in. */
interface SizeField {
  unit?: string
  inputWidth?: number
  formatValue?: (value: number) => string
  parseValue?: (text: string) => number
}
const SQUARE_FEET = Measurement.FEETPERMETER ** 2

export const areaField: Record<'metric' | 'imperial', SizeField> = {
  metric: { unit: 'm²' },
  imperial: {
    unit: 'ft²',
    formatValue: surface => String(Math.round(surface * SQUARE_FEET)),
    // Whoever measures in feet writes a thousand as 1,000.
    parseValue: text => parseDecimal(text.replace(/,(\d{3})$/, '$1')) / SQUARE_FEET,
  },
}

export const heightField: typeof areaField = {
  metric: { unit: 'cm' },
  imperial: {
    inputWidth: 115,
    formatValue: height => Measurement.getImperialDisplayValue(height * 10),
    parseValue: text => Measurement.convertImperialDisplayValueToMetric(text),
  },
}

interface Limits {
  min: number
  max: number
}
export const wholeWithin = (value: number, { min, max }: Limits): number => clamp(Math.round(value), min, max)
/** The area within the limits, with its decimals: the plan shows them too. */
export const areaWithin = (surface: number, { min, max }: Limits): number =>
  clamp(Math.round(surface * 100) / 100, min, max)
