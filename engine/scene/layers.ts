/** Furniture is on this layer too: light that comes from all around a room is only held off by what stands in it. */
export const thingLayer = 1

/** The layer of the walls as fingers find them. They are never drawn, since all walls are drawn joined together. */
export const touchLayer = 2
