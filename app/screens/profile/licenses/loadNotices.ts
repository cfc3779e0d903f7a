let notices: Promise<typeof import('./notices')> | undefined

/** Loads the licence texts when they are first opened, as they are long and seldom read. */
export const loadNotices = () => (notices ??= import('./notices'))
