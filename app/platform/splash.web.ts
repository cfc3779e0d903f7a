/** In a browser the page shows it while it is empty (public/index.html): there is nothing to take away. */
export const splash = { hide: (): void => {} }
