let notices: Promise<typeof import('./notices')> | undefined

/** The licence texts are long and seldom read: they come with the first look at them. */
export const loadNotices = () => (notices ??= import('./notices'))
