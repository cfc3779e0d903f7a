/** What only an invitation's link holds: the service lets in whoever shows it. */
export const keyOf = (link: string): string => /[^/]*$/.exec(link.replace(/[?#].*$/, ''))?.[0] ?? ''

/** By what the link called the project: its id, or its owner and name as web addresses have them. */
const followed = new Map<string, string>()

/** The links that somebody came by since the app started. */
export const invitations = {
  follow: (project: string, key: string): void => void followed.set(project, key),
  /** The service names the project by its id from now on. */
  rename(project: string, id: number) {
    const key = followed.get(project)
    if (key) followed.set(String(id), key)
  },
  headers(project: string | number): Record<string, string> {
    const key = followed.get(String(project))
    return key ? { 'x-rovelle-invitation': key } : {}
  },
}
