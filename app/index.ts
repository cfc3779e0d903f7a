import 'expo'
import 'react-native-gesture-handler'
import '@/services/reachability'
import { enableFreeze } from 'react-native-screens'

import { Logger } from '@/services/Logger'
import { registerNotifBackgroundMessageHandler } from '@/services/push/push'

import App from './App'
import { start } from './start'

// Before any other code of the app does work, so that every later step can report.
Logger.init()
// A message may arrive while nothing of the app is shown.
registerNotifBackgroundMessageHandler()
start(App)
enableFreeze(true)
