import { people, sharedPassword } from '../../data/people'
import type { Guest } from '../../pages/account'
import type { World } from '../World'

/** The people whom the sign-in page offers, so that nobody needs an account to try the app. */
export const guests = (world: World): Guest[] =>
  people.flatMap(({ id, displayName: name, note, account }) => {
    if (!account || !world.data.accounts.some(({ email }) => email === account.email)) return []
    const avatar = world.data.users.find(user => user.id === id)?.avatar
    return [
      {
        email: account.email,
        password: sharedPassword,
        name,
        note,
        avatar: avatar ? `${world.origins.storage}/${avatar}` : null,
      },
    ]
  })
