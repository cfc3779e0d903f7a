/** A press counts for the control on which it began, whatever slides over it. Phones always do that. */
export function countHeldPresses() {}
