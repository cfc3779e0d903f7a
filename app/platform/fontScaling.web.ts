/** A browser has no font size of its own for apps: people zoom the page. */
export const turnOffFontScaling = (): void => {}
