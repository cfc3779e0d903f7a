/**
 * Names a control for tests. Screen readers say the text that it shows; one that shows none, as an icon, needs a
 * `label`.
 */
export function testProp(id?: string): { testID?: string }
export function testProp<Label extends string | undefined>(
  id: string | undefined,
  label: Label,
): { testID?: string; accessibilityLabel: Label }
export function testProp(id?: string, label?: string): object {
  return { testID: id, ...(label !== undefined && { accessibilityLabel: label }) }
}
