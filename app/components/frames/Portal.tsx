import type { ReactNode } from 'react'
import { PortalHost as HostView, Portal as NativePortal, PortalProvider } from 'react-native-teleport'

const OVERLAY = 'overlay'

interface PortalProps {
  /** The name of a `PortalPlace`. Without it: above every screen. */
  into?: string
  children: ReactNode
}

/** Draws its children in another place of the screen, though they stay children of the component that holds it. */
export const Portal = ({ into = OVERLAY, children }: PortalProps) => (
  <NativePortal hostName={into} style={{ display: 'contents', pointerEvents: 'auto' }}>
    {children}
  </NativePortal>
)

/** Where portals of this name draw. It covers its parent and lets touches pass. */
export const PortalPlace = ({ name }: { name: string }) => (
  // One plain style object: a browser passes it on to the element as it is.
  <HostView
    name={name}
    style={{ position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, pointerEvents: 'box-none' }}
  />
)

export const PortalHost = ({ children }: { children: ReactNode }) => (
  <PortalProvider>
    {children}
    <PortalPlace name={OVERLAY} />
  </PortalProvider>
)
