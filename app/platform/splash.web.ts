/** A page is blank until the app draws; there is nothing to take away. */
export const splash = { hide: (): void => {} }
