/**
 * Waits until a control stands where a finger finds it. The page looks itself, with each frame: a click from outside
 * looks twice a second only.
 */
export const untilUsable = (page, testID) => page.waitForFunction(isUsable, testID)

function isUsable(testID) {
  const control = document.querySelector(`[data-testid="${testID}"]`)
  if (!control || control.ariaDisabled === 'true') return false
  const { x, y, width, height } = control.getBoundingClientRect()
  return control.contains(document.elementFromPoint(x + width / 2, y + height / 2))
}
