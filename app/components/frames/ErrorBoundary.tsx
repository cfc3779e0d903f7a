import type { ReactNode } from 'react'
import { ErrorBoundary as Boundary } from 'react-error-boundary'

import { Logger } from '@/services/Logger'

import { FallbackErrorJS } from './FallbackErrorJS'

/** A screen that can't be drawn doesn't take the app down: the navigation state and the stores stay. */
export const ErrorBoundary = ({ children }: { children: ReactNode }) => (
  <Boundary
    onError={error => Logger.reportCopy('ErrorBoundary', error)}
    fallbackRender={({ error, resetErrorBoundary }) => (
      <FallbackErrorJS error={error instanceof Error ? error : undefined} resetError={resetErrorBoundary} />
    )}
  >
    {children}
  </Boundary>
)
