import 'expo'
import '@/platform/answersEnd'
import '@/platform/listPace'
import '@/services/startLogger'
import 'react-native-gesture-handler'
import '@/services/reachability'
import { enableFreeze } from 'react-native-screens'

import { registerNotifBackgroundMessageHandler } from '@/services/push/push'

import App from './App'
import { start } from './start'

// A message may arrive while nothing of the app is shown.
registerNotifBackgroundMessageHandler()
start(App)
enableFreeze(true)
