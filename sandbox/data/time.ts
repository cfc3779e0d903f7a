/** The seed's dates count back from its making. */
export const daysAgo = (days: number) => new Date(Date.now() - days * 86_400_000).toISOString()
