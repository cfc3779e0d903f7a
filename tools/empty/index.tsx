/*
 * Nests a stack, a pager and bottom tabs around a single screen with one line of text. That screen
 * uses a store, an API client, a shared value, a gesture and an image, so each of these libraries
 * takes part in the start. The client only gives back its base URL and requests nothing.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs'
import { NavigationContainer } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { create } from 'apisauce'
import { Image } from 'expo-image'
import { observer } from 'mobx-react-lite'
import { types } from 'mobx-state-tree'
import { Text } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { useSharedValue } from 'react-native-reanimated'
import { SafeAreaProvider } from 'react-native-safe-area-context'

import { createTabPager } from '@/navigation/createTabPager'

// An app with one tab and nothing else, on the same libraries as the real one: the yardstick for its start.
const Store = types.model({ text: 'empty' }).create()
const api = create({ baseURL: '/' })
/**
 * Navigators are created once, outside the components: created during a render, they would be new
 * component types each time and remount their screens.
 */
const Stack = createStackNavigator()
const Pages = createTabPager<{ page: undefined }>()
const Tabs = createBottomTabNavigator()

/**
 * Shows "empty/", the store's text followed by the base URL. firstTab.mjs waits for this testID,
 * so it must stay the same in both places.
 */
const Screen = observer(function Screen() {
  const opacity = useSharedValue(1)
  return (
    <GestureDetector gesture={Gesture.Tap()}>
      <Animated.View style={{ opacity }}>
        <Text testID="tabInspi">
          {Store.text}
          {api.getBaseURL()}
        </Text>
        <Image source={null} />
      </Animated.View>
    </GestureDetector>
  )
})
const TabPage = () => (
  <Tabs.Navigator>
    <Tabs.Screen name="tab" component={Screen} />
  </Tabs.Navigator>
)
const PagesPage = () => (
  <Pages.Navigator
    id="pages"
    initialRouteName="page"
    tabBar={() => <></>}
    swipeEnabled={false}
    renderLazyPlaceholder={() => null}
  >
    <Pages.Screen name="page" component={TabPage} />
  </Pages.Navigator>
)

export default function EmptyApp() {
  return (
    <SafeAreaProvider>
      <NavigationContainer>
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name="pages" component={PagesPage} />
        </Stack.Navigator>
      </NavigationContainer>
    </SafeAreaProvider>
  )
}
