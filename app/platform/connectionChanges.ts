import * as NetInfo from '@react-native-community/netinfo'

/** Calls at once, and whenever the device gains or loses a network. */
export function onConnectionChange(listener: () => void): void {
  NetInfo.configure({ reachabilityShouldRun: () => false })
  NetInfo.addEventListener(listener)
}
