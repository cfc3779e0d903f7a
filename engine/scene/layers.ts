/** Furniture is on this layer too: light that comes from all around a room is only held off by what stands in it. */
export const thingLayer = 1

/** Only found by a finger, never drawn: each wall by itself, while all are drawn together. */
export const touchLayer = 2
