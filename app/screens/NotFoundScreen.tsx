/*
 * Tells the user that a link can't be shown, and offers to open it on the web site instead. The
 * path of the route is turned into an address there, and an effect logs the path and asks the
 * device whether it can open that address. The button appears only after a positive answer, so the
 * screen is first drawn without it.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/native'
import { useEffect, useState } from 'react'

import {
  ContentBottomBar,
  ContentTopBar,
  NimoAppIconButton,
  NimoButton,
  testProp,
  TText,
  VStack,
  WarningIcon,
} from '@/components'
import { translate } from '@/i18n/translate'
import type { RootRoutes } from '@/navigation/routes'
import { links } from '@/platform/links'
import { Logger } from '@/services/Logger'
import { settings } from '@/services/settings'
import { GlobalStyles, useThemedColors } from '@/theme'

/** Shown for a link that this version of the app doesn't know. The web site may know it. */
export function NotFoundScreen({
  navigation,
  route,
}: {
  navigation: NavigationProp<RootRoutes>
  route: RouteProp<RootRoutes, 'linkNotFound'>
}) {
  const colors = useThemedColors()
  // A route without a path leads to the root of the web site.
  const { path = '' } = route
  const address = onWebSite(path)
  const [canOpen, setCanOpen] = useState(false)
  // Logs once for each path, even when there is no address to offer.
  useEffect(() => {
    Logger.captureException('[Deeplink] URL not handled', new Error(path))
    if (!address) return
    // An answer that comes after the screen has closed, or after the path has changed, is dropped.
    let shown = true
    void links.canOpen(address).then(can => {
      if (shown) setCanOpen(can)
    })
    return () => {
      shown = false
    }
  }, [path, address])

  return (
    <VStack flex {...testProp('linkingFallbackScreen')} backgroundColor={colors.backgroundPaperPanel}>
      <ContentTopBar
        rightComponent={
          <NimoAppIconButton
            icon="close"
            colors={colors}
            onPress={() => navigation.goBack()}
            {...testProp('closeBT', translate('common.close'))}
          />
        }
      />
      <VStack flex {...testProp('linkingFallbackScreen')}>
        <WarningIcon style={{ width: 110, height: 110, tintColor: colors.primaryMain }} />
        <TText
          category="h2"
          textAlign="center"
          color={colors.text}
          style={{ width: '90%', maxWidth: 300, marginTop: 15, fontSize: 22, lineHeight: 28 }}
        >
          {translate('deeplinkFallback.title')}
        </TText>
        <TText
          category="detail"
          textAlign="center"
          color={colors.text}
          style={{ width: '90%', maxWidth: 300, marginTop: 5, lineHeight: 18 }}
        >
          {translate('deeplinkFallback.description')}
        </TText>
      </VStack>
      {address && canOpen && (
        <ContentBottomBar
          leftComponent={
            <NimoButton
              colors={colors}
              variant="contained"
              title={translate('deeplinkFallback.button')}
              onPress={() => void links.open(address)}
              style={GlobalStyles.fullWidth}
              {...testProp('openOnTheWebBT')}
            />
          }
        />
      )}
    </VStack>
  )
}

/** The same path on the web site; undefined for a path that was made to lead to another site. */
function onWebSite(path: string): string | undefined {
  // Stands outside the try, so the setting must be a valid URL: otherwise drawing the screen
  // throws.
  const site = new URL(settings.webSiteURL)
  try {
    // Leading slashes and backslashes go, as one slash is added here: "//rooms/5" and "rooms/5"
    // give the same address. Only the origin of the setting is used, so a path in it is lost.
    const address = new URL(`${site.origin}/${path.replace(/^[/\\]+/, '')}`)
    return address.origin === site.origin ? address.href : undefined
  } catch {
    return undefined
  }
}
