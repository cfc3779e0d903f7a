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

// Registered before anything is drawn, as a push message may arrive while the app isn't shown.
registerNotifBackgroundMessageHandler()
start(App)
enableFreeze(true)
