import { InteractionManager } from 'react-native'

// Lists draw further rows when the browser is idle. While a spinner turns on a busy device, that never happens, and the
// list would end there. With a limit (ms) they are drawn anyway.
InteractionManager.setDeadline(8)
