/*
 * Leads into uploading a floor plan: a drawing, a title and a text, with the accepted formats and
 * one button in the bottom bar. No file is picked here. The button first asks whether there is a
 * connection, then either opens the `uploadFloorPlanOptions` route or shows a notice and stays.
 * The content view reports its size through `onLayout`, and the drawing's height follows from
 * that.
 */
import type { NavigationProp } from '@react-navigation/core'
import { StyleSheet, View } from 'react-native'

import { NavigationBar, NimoButton, ScreenContainer, TabBar, testProp, TText, useComputedLayout } from '@/components'
import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { translate } from '@/i18n/translate'
import type { RootRoutes } from '@/navigation/routes'
import { Analytics } from '@/services/analytics/Analytics'
import { checkInternetConnection } from '@/services/reachability'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { SvgUpload2DPlan } from './SvgUpload2DPlan'

/** Explains what a floor plan is good for, and asks for one. */
export function UploadFloorPlan({ navigation }: { navigation: NavigationProp<RootRoutes> }) {
  const colors = useThemedColors()
  const notif = useNotif()
  // The drawing gets 0.3 of the measured height, so a content view 600 high gives it 180 and
  // leaves the rest for the texts.
  const { height, onLayout } = useComputedLayout()
  const title = translate('floorPlan.upload.uploadBT')

  // The event is tracked before the screen is left.
  const close = () => {
    Analytics()?.track('close_button', { screen_name: 'project_creation_step1_floorplan' })
    navigation.goBack()
  }
  // The connection is checked anew at each press. Only an exact `true` leads on; any other answer
  // shows the network notice, and the user can press again.
  const upload = async () => {
    if ((await checkInternetConnection()) === true) navigation.navigate('uploadFloorPlanOptions')
    else notif(MessageHelper.noNetworkError())
  }
  return (
    <ScreenContainer
      name="uploadPlanStep1Screen"
      navBar={
        <NavigationBar title={null} close={close} transparent style={{ backgroundColor: colors.backgroundSelector }} />
      }
      bottomBar={
        <TabBar backgroundColor={colors.backgroundSelector}>
          <View style={styles.bar}>
            <TText category="detail" textAlign="center" color={colors.text}>
              {`${translate('floorPlan.upload.formats')}: JPG | PNG | PDF`}
            </TText>
            <NimoButton
              {...testProp('uploadFloorPlanBT', title)}
              title={title}
              colors={colors}
              onPress={() => void upload()}
            />
          </View>
        </TabBar>
      }
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      <View onLayout={onLayout} style={styles.content}>
        <SvgUpload2DPlan width="100%" height={0.3 * height} />
        <TText textAlign="center" color={colors.text} style={styles.title}>
          {translate('floorPlan.upload.title')}
        </TText>
        <TText category="desc" textAlign="center" color={colors.text} style={styles.description}>
          {translate('floorPlan.upload.desc')}
        </TText>
      </View>
    </ScreenContainer>
  )
}

/**
 * These constants stand below the component but are set when the module loads, before the first
 * render reads them.
 */
const { small, medium, large } = Style.spacing
const styles = StyleSheet.create({
  bar: {
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    alignSelf: 'center',
    gap: small.x6,
    padding: medium.x8,
  },
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: medium.x10 },
  title: {
    fontFamily: 'Inter',
    fontSize: 34,
    fontWeight: '500',
    lineHeight: 37.4,
    marginVertical: large.x24,
  },
  description: { fontWeight: '500', maxWidth: TABLET_MAX_WIDTH },
})
