import { createContext, type ReactNode, type RefObject, use, useMemo, useRef } from 'react'

/** Access to the community's page that is in front. */
export interface PageHandle {
  /** Runs a script, if the community's own page is still loaded. */
  run: (script: string) => void
}
interface TavioServices {
  tavioComponentRef: RefObject<PageHandle | null>
  /** While true, closing the media picker tells the page that nothing was picked. */
  shouldCancelPicker: RefObject<boolean>
}
const TavioServicesContext = createContext<TavioServices | null>(null)

/** Wraps each navigator that has pages of the community, and gives its screens access to the page in front. */
export function TavioScreensWrapper({ children }: { children: ReactNode }) {
  const tavioComponentRef = useRef<PageHandle>(null)
  const shouldCancelPicker = useRef(true)
  const services = useMemo(() => ({ tavioComponentRef, shouldCancelPicker }), [])
  return <TavioServicesContext value={services}>{children}</TavioServicesContext>
}

export function useTavioServices(): TavioServices {
  const services = use(TavioServicesContext)
  if (!services) throw new Error('Pages of the community stand inside TavioScreensWrapper')
  return services
}
