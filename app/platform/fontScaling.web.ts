/** Browsers have no such setting: people zoom the page. */
export const turnOffFontScaling = (): void => {}
