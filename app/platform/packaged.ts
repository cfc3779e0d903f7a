/** Pictures that must show without a connection. A phone has them all with the app. */
export const keepAtHand = (_pictures: number[]): void => {}
