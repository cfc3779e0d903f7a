const DEG180DIVPI = 180 / Math.PI

/** Of the eye: millimetres per second, told in metres. Nothing is known of a speed of 0. */
export const eyeSpeedText = (speed: number): string => {
  'worklet'
  return speed ? `${Math.round(speed / 100) / 10} m/sec` : '-'
}

/** Of the sight: radians per second, told in degrees. */
export const sightSpeedText = (speed: number): string => {
  'worklet'
  return speed ? `${Math.round(speed * DEG180DIVPI)} °/sec` : '-'
}
