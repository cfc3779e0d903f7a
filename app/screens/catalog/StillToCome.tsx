import type { ReactNode } from 'react'

import { FullScreenLoaderActivity, ListError, NetworkError } from '@/components'
import { useIsConnected } from '@/services/reachability'

interface Props {
  hasFailed: boolean
  retry: () => void
  /** Shown as long as loading may succeed. */
  children?: ReactNode
}

/** Stands in for content that is still loading, and offers to try again when that fails. */
export function StillToCome({ hasFailed, retry, children = <FullScreenLoaderActivity /> }: Props) {
  if (useIsConnected() === false) return <NetworkError />
  return hasFailed ? <ListError retry={retry} /> : children
}
