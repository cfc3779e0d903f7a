/**
 * Whether somebody with an open plan has to say which room a picture furnishes. Only stored rooms can be chosen: if
 * there is just one, they may mean another that they have drawn since.
 */
export const asksForRoom = (stored: number, drawn = 0): boolean => stored > 1 || !(stored || drawn)
