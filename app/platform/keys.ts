/** Hands a view the keys pressed on it or inside it; `true` means the key was used. Phones have none. */
export const onKeys = (_handle: (key: string) => boolean): object => ({})

/** A browser presses only buttons with the space bar: ticks and tabs need this. */
export const pressedBySpace = (_press?: () => void): object => ({})
