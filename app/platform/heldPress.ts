/* Import for its effect: a press counts for what the finger came down on, whatever slides over it. Phones know no other. */
export {}
