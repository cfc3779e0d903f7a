import { translate } from '@/i18n/translate'
import type { ProjectUser } from '@/models/projects/people'
import { useUserStore } from '@/models/stores'

/** How somebody is called who proposed or reviewed something: the user reads "Me" in place of their own name. */
export function useNameOf(userID: number | string, person: ProjectUser | null | undefined): string | null | undefined {
  const { id } = useUserStore()
  return person && String(userID) === String(id) ? translate('projectScreen.shareAndCollab.me') : person?.name
}
