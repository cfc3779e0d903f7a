/** Lists on phones need no help to draw further rows. */
export {}
