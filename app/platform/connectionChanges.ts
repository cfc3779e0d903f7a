import * as NetInfo from '@react-native-community/netinfo'

/** Calls at the start, and whenever the device gets or loses a network. */
export function onConnectionChange(listener: () => void): void {
  NetInfo.configure({ reachabilityShouldRun: () => false })
  NetInfo.addEventListener(listener)
}
