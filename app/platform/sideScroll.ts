/** Import for its effect: a mouse moves rows that scroll sideways, as a finger does. */
export {}
