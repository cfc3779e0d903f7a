/** Lists on phones draw on by themselves. */
export {}
