const DEG180DIVPI = 180 / Math.PI

/** The speed of walking as a text: from millimetres per second to metres. Empty for 0, which means unknown. */
export const eyeSpeedText = (speed: number): string => {
  'worklet'
  return speed ? `${Math.round(speed / 100) / 10} m/sec` : '-'
}

/** The speed of turning as a text: from radians per second to degrees. */
export const sightSpeedText = (speed: number): string => {
  'worklet'
  return speed ? `${Math.round(speed * DEG180DIVPI)} °/sec` : '-'
}
