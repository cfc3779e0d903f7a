/** A browser gives no warning. */
export const onMemoryWarning =
  (_listener: () => void): (() => void) =>
  () => {}
