/** The secret part of an invitation link: the service lets in anybody who has it. */
export const keyOf = (link: string): string => /[^/]*$/.exec(link.replace(/[?#].*$/, ''))?.[0] ?? ''

/** Keys by the project's name in the link: its id, or its owner and name. */
const followed = new Map<string, string>()

/** The invitation links that were opened since the app started. */
export const invitations = {
  follow: (project: string, key: string): void => void followed.set(project, key),
  /** Requests name the project by its id from now on. */
  rename(project: string, id: number) {
    const key = followed.get(project)
    if (key) followed.set(String(id), key)
  },
  /** The link has done its part, or lets nobody in any more. The project may still be open to the user, or to everybody. */
  end(project: string | number) {
    const key = followed.get(String(project))
    for (const [name, other] of followed) if (other === key) followed.delete(name)
  },
  /** Whoever signs in next on this device was invited by none of them. */
  forget: (): void => followed.clear(),
  headers(project: string | number): Record<string, string> {
    const key = followed.get(String(project))
    return key ? { 'x-rovelle-invitation': key } : {}
  },
}
