import type { ReactNode } from 'react'
import { Portal as NativePortal, PortalHost as NativePortalHost, PortalProvider } from 'react-native-teleport'

const OVERLAY = 'overlay'

/** Draws its children above every screen, while they stay part of the one that asked. */
export const Portal = ({ children }: { children: ReactNode }) => (
  <NativePortal hostName={OVERLAY} style={{ display: 'contents', pointerEvents: 'auto' }}>
    {children}
  </NativePortal>
)

export const PortalHost = ({ children }: { children: ReactNode }) => (
  <PortalProvider>
    {children}
    {/* One plain record: in a browser it goes to the element as it is. */}
    <NativePortalHost
      name={OVERLAY}
      style={{ position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, pointerEvents: 'box-none' }}
    />
  </PortalProvider>
)
