/** Minutes and seconds: "01:05". */
export function timeText(ms: number | undefined): string {
  'worklet'
  if (ms === undefined) return ''
  // Part seconds are dropped: 59,999 ms gives 59.
  const seconds = Math.floor(ms / 1000)
  const twoDigits = (count: number) => (count < 10 ? `0${count}` : String(count))
  // Minutes don't turn into hours, so 6,000,000 ms reads "100:00".
  return `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`
}
