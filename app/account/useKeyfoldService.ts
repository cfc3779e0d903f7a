import { useUserStore } from '@/models/stores'
import type { KeyfoldService } from '@/services/account/KeyfoldService'

/** The client of the identity service and the community. */
export function useKeyfoldService(): KeyfoldService {
  const { keyfoldService } = useUserStore().environment
  if (!keyfoldService) throw new Error('KeyfoldService not initialized in environment')
  return keyfoldService
}
