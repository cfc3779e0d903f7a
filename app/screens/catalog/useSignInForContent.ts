import { useLoginCore } from '@/account/useLoginCore'
import { Analytics } from '@/services/analytics/Analytics'

/** Opens the sign-in, as the user's own products belong to an account. */
export function useSignInForContent(): () => void {
  const { onOpenIdSignIn } = useLoginCore()
  return () => {
    Analytics()?.track('pre_sign_up', { origin: 'catalog' })
    void onOpenIdSignIn({ screen: 'login' })
  }
}
