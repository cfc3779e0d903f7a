/** What a field that can't be used says of itself as a whole: its title is as faint as its text. */
export const disabledField = { role: 'group', 'aria-disabled': true } as const
