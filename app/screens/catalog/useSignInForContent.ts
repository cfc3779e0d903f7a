import { useLoginCore } from '@/account/useLoginCore'
import { Analytics } from '@/services/analytics/Analytics'

/** Leads to the account in which the user's own products are. */
export function useSignInForContent(): () => void {
  const { onOpenIdSignIn } = useLoginCore()
  return () => {
    Analytics()?.track('pre_sign_up', { origin: 'catalog' })
    void onOpenIdSignIn({ screen: 'login' })
  }
}
