/**
 * Properties of a whole field that can't be used. Screen readers hear of it, and contrast rules leave its faint title
 * alone.
 */
export const disabledField = { role: 'group', 'aria-disabled': true } as const
