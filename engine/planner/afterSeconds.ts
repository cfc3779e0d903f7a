/**
 * Calls `end` after so many seconds in which the page ran and `counts` was true: a phone stops its pages while another
 * app is open. Returns what calls that off.
 */
export function afterSeconds(seconds: number, end: () => void, counts = () => true): () => void {
  let passed = 0
  const clock = setInterval(() => {
    if (!counts() || ++passed < seconds) return
    clearInterval(clock)
    end()
  }, 1000)
  return () => clearInterval(clock)
}
