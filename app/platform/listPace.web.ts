import { InteractionManager } from 'react-native'

// Lists draw further rows when the browser says that it is idle. While a spinner turns on a busy device it never says so,
// and the list would end there: with a limit (ms) they take their turn instead.
InteractionManager.setDeadline(8)
