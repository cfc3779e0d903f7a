export enum Unit {
  Inches,
  Feet,
  Miles,
  Millimeters,
  Centimeters,
  Meters,
  Kilometers,
}

/**
 * A length and its unit. Stored lengths are millimetres or centimetres; feet and inches are for people who chose them.
 */
export class Measurement {
  static readonly FEETPERMILE = 5280
  static readonly INCHESPERFEET = 12
  static readonly MILESPERKILOMETER = 0.62137
  static readonly FEETPERMETER = 3.2808
  static readonly INCHESPERCENTIMETER = 0.3937
  static readonly MILLIMETERPERFEET = 304.8
  static readonly MILLIMETERPERINCHES = 25.4

  constructor(
    readonly value: number,
    readonly units: Unit,
  ) {}

  toUnits(unit: Unit): number {
    return Measurement.convert(this.value, this.units, unit)
  }
  convertTo(unit: Unit): Measurement {
    return new Measurement(this.toUnits(unit), unit)
  }
  get inches(): number {
    return this.toUnits(Unit.Inches)
  }
  get feet(): number {
    return this.toUnits(Unit.Feet)
  }
  get miles(): number {
    return this.toUnits(Unit.Miles)
  }
  get meters(): number {
    return this.toUnits(Unit.Meters)
  }

  static sum(unit: Unit, measurements: Measurement[]): number {
    return measurements.reduce((sum, measurement) => sum + measurement.toUnits(unit), 0)
  }
  /** An empty list has no product. */
  static product(unit: Unit, measurements: Measurement[]): number {
    return measurements.length
      ? measurements.reduce((product, measurement) => product * measurement.toUnits(unit), 1)
      : NaN
  }

  /** Walks from unit to neighbouring unit. The factors are rounded, so the way taken shows in the last digits. */
  static convert(value: number, from: Unit, to: Unit): number {
    if (!(to in Unit)) throw new Error('Invalid Unit (to type).')
    while (from !== to) [value, from] = step(value, from, to)
    return value
  }

  /** Millimetres as feet, inches and sixteenths of an inch: `8' 2 7/16"`. */
  static getImperialDisplayValue(millimetres: number): string {
    // The product is rounded, or 17 feet would leave a remainder of almost a foot.
    const remainder = (round(millimetres * 10, 6) % (this.MILLIMETERPERFEET * 10)) / 10
    const feet = Math.round((millimetres - remainder) / this.MILLIMETERPERFEET)
    const inches = inchText(remainder / this.MILLIMETERPERINCHES)
    return [feet && `${feet}'`, inches && `${inches}"`].filter(Boolean).join(' ') || '0"'
  }

  /** Centimetres of a text such as `8' 2 7/16"`. What can't be read counts as 0. */
  static convertImperialDisplayValueToMetric(text: string): number {
    const marked = withMarks(text)
    const [feet, inches] = [amountBefore("'", marked), amountBefore('"', marked)]
    return ((feet * this.INCHESPERFEET + inches) * this.MILLIMETERPERINCHES) / 10
  }

  static getGCD(a: number, b: number): number {
    return b === 0 ? a : Measurement.getGCD(b, a % b)
  }
}

/**
 * `13' 2 1/2"` for "13 ft 2-1/2 in". Keyboards of phones put curly marks and ½, many people write a decimal comma, and few
 * the mark of the inches in 5'6.
 */
const withMarks = (text: string): string =>
  text
    .replace(/\s*([¼½¾⅛⅜⅝⅞])/g, (_, sign: string) => ` ${sign.normalize('NFKD').replace('⁄', '/')}`)
    .replace(/\s*([’′]|(feet|foot|ft)(?![a-z])\.?)/gi, "'")
    .replace(/\s*([”″]|''|(inches|inch|in)(?![a-z])\.?)/gi, '"')
    .replace(/,/g, '.')
    .replace(/([\d'])\s*[-–]\s*(?=\d)/g, '$1 ')
    .replace(/'\s*(\d[\d ./]*?)\s*$/, `' $1"`)

/** The number before a mark, such as 2, 2.5 or 2 1/2; without one, 0. */
function amountBefore(mark: string, text: string): number {
  const [, whole, numerator, denominator, alone] =
    new RegExp(`(?:(?:(\\d+) )?(\\d+)/(0*[1-9]\\d*)|(\\d+(?:\\.\\d+)?))${mark}`).exec(text) ?? []
  return Number(whole ?? alone ?? 0) + Number(numerator ?? 0) / Number(denominator ?? 1)
}

function step(value: number, from: Unit, to: Unit): [number, Unit] {
  const { Inches, Feet, Miles, Millimeters, Centimeters, Meters, Kilometers } = Unit
  const isLong = to === Kilometers || to === Miles
  switch (from) {
    case Miles:
      return to === Kilometers
        ? [value / Measurement.MILESPERKILOMETER, Kilometers]
        : [value * Measurement.FEETPERMILE, Feet]
    case Kilometers:
      return to === Miles ? [value * Measurement.MILESPERKILOMETER, Miles] : [value * 1000, Meters]
    case Feet:
      if (to === Meters) return [value / Measurement.FEETPERMETER, Meters]
      return isLong ? [value / Measurement.FEETPERMILE, Miles] : [value * Measurement.INCHESPERFEET, Inches]
    case Meters:
      if (to === Feet) return [value * Measurement.FEETPERMETER, Feet]
      return isLong ? [value / 1000, Kilometers] : [value * 100, Centimeters]
    case Inches:
      return to === Centimeters || to === Millimeters
        ? [value / Measurement.INCHESPERCENTIMETER, Centimeters]
        : [value / Measurement.INCHESPERFEET, Feet]
    case Centimeters:
      if (to === Inches) return [value * Measurement.INCHESPERCENTIMETER, Inches]
      return to === Millimeters ? [value * 10, Millimeters] : [value / 100, Meters]
    case Millimeters:
      return [value / 10, Centimeters]
    default:
      throw new Error('Invalid Unit (from type).')
  }
}

/** `7 11/16`, to the nearest sixteenth; nothing when that is 0. Twelve inches stay inches. */
function inchText(inches: number): string {
  const sixteenths = Math.round(round(inches % 1, 4) * 16)
  const whole = Math.floor(inches) + (sixteenths === 16 ? 1 : 0)
  const divisor = Measurement.getGCD(16, sixteenths)
  const fraction = sixteenths % 16 ? `${sixteenths / divisor}/${16 / divisor}` : ''
  return [whole || '', fraction].filter(Boolean).join(' ')
}

function round(value: number, decimals: number): number {
  return Math.round(value * 10 ** decimals) / 10 ** decimals
}
