import type { ReactNode } from 'react'

import { FullScreenLoaderActivity, ListError, NetworkError } from '@/components'
import { useIsConnected } from '@/services/reachability'

interface Props {
  hasFailed: boolean
  retry: () => void
  /** Shown while there is hope. */
  children?: ReactNode
}

/** Stands in for what a screen has yet to load, and says so when it can't be had. */
export function StillToCome({ hasFailed, retry, children = <FullScreenLoaderActivity /> }: Props) {
  if (useIsConnected() === false) return <NetworkError />
  return hasFailed ? <ListError retry={retry} /> : children
}
