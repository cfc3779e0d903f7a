import type { KeyfoldService } from '@/services/KeyfoldService'

import { useUserStore } from './stores'

/** The client of the identity service and the community. */
export function useKeyfoldService(): KeyfoldService {
  const { keyfoldService } = useUserStore().environment
  if (!keyfoldService) throw new Error('KeyfoldService not initialized in environment')
  return keyfoldService
}
