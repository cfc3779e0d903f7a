/** Furniture is on this layer too: light that comes from all around a room is only held off by what stands in it. */
export const thingLayer = 1

/** The layer of walls and specks as fingers find them. They are never drawn there, since all are drawn joined together. */
export const touchLayer = 2
