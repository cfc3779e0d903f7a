/** Loads pictures that must show without a connection. On a phone they are part of the app. */
export const keepAtHand = (_pictures: number[]): void => {}
