/*
 * Lists the release notes with at most one entry open, below a title bar and a box that offers a
 * newer version. The notes come from the route if it carries them, and are otherwise fetched for
 * the running version. The box makes its own request, so list and box fill in independently and in
 * either order. A failed request for notes is reported and then treated as an empty list.
 */
import { type NavigationProp, type RouteProp } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { NimoButton, ScrollableScreenContainer, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { translate, translateWithVars } from '@/i18n/translate'
import type { ProfileRoutes } from '@/navigation/routes'
import { device } from '@/platform/device'
import { links } from '@/platform/links'
import { Logger } from '@/services/Logger'
import {
  compareV1ToV2,
  fetchAppUpdateInfos,
  fetchReleaseNotes,
  type ReleaseNotes,
  resetAskUpdate,
  STORE_URL,
} from '@/services/release/appUpdate'
import { Style, useThemedColors } from '@/theme'

import { ReleaseNoteItem } from './ReleaseNoteItem'
import { TitleBar } from '../profile/settings/TitleBar'

type Props = { navigation: NavigationProp<ProfileRoutes>; route: RouteProp<ProfileRoutes, 'latestNews'> }

/** The changes of each version, and whether there is a newer one. */
export function LatestNews({ navigation, route }: Props) {
  const colors = useThemedColors()
  // Undefined while loading and an object afterwards, which is why the empty text below asks for
  // notes as well as for a lack of entries.
  const notes = useReleaseNotes(route.params?.releaseNotes)
  // An index into the entries, not a version. The first entry starts open, and -1 means that none
  // is: pressing entry 2 sets 2, and pressing it again sets -1.
  const [open, setOpen] = useState(0)
  // Versions can lack notes, which are then left out.
  const entries = Object.entries(notes ?? {}).filter(([, { releaseNote }]) => releaseNote)
  return (
    <ScrollableScreenContainer
      name="settingsReleaseNotesScreen"
      centerContent={false}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
      navBar={
        <>
          <TitleBar title={translate('myAccount.latestNews.title')} goBack={() => navigation.goBack()} />
          <UpdateBox />
        </>
      }
    >
      {entries.map(([version, { date, releaseNote }], i) => (
        <ReleaseNoteItem
          key={version}
          version={version}
          date={date}
          note={releaseNote}
          isOpen={i === open}
          onPress={() => setOpen(i === open ? -1 : i)}
        />
      ))}
      {notes && !entries.length && (
        <Text category="p1" style={[styles.empty, { color: colors.description }]}>
          {translate('myAccount.latestNews.empty')}
        </Text>
      )}
    </ScrollableScreenContainer>
  )
}

/** The release notes; undefined while they are loading. */
function useReleaseNotes(given?: ReleaseNotes): ReleaseNotes | undefined {
  const [notes, setNotes] = useState(given)
  useEffect(() => {
    // Notes from the route are already the initial state, so no request is needed.
    if (given) return
    // The failure handler sets an empty object and not undefined, as undefined would look like
    // loading without end.
    fetchReleaseNotes(device.appVersion).then(setNotes, error => {
      Logger.captureException('LatestNews.fetchReleaseNotes', error)
      setNotes({})
    })
  }, [given])
  return notes
}

/**
 * Draws nothing during its request, when no published data comes back, or when the running version
 * isn't behind.
 */
function UpdateBox() {
  const colors = useThemedColors()
  const [latestVersion, setLatestVersion] = useState<string>()
  useEffect(() => {
    void fetchAppUpdateInfos().then(published => {
      // Only a result of -1 shows the box, so the same version or a newer one running here leaves
      // latestVersion unset.
      if (published && compareV1ToV2(device.appVersion, published.latestVersion) === -1)
        setLatestVersion(published.latestVersion)
    })
  }, [])
  // This return has to stay below the hooks, as React needs the same hooks in the same order at
  // each render.
  if (!latestVersion) return null
  const update = () => {
    // The request saved by AppUpdateScreen is reset here too, without waiting for the store to
    // open.
    void links.open(STORE_URL).catch(() => {})
    resetAskUpdate()
  }
  return (
    <View
      {...testProp('updateBox')}
      style={[styles.update, { borderColor: colors.border, backgroundColor: colors.backgroundSelector }]}
    >
      <Text category="h4">{translate('versionCheck.available.title')}</Text>
      <Text category="p1" style={styles.updateText}>
        {translateWithVars('versionCheck.available.desc', { latestVersion })}
      </Text>
      <NimoButton
        title={translate('versionCheck.button')}
        onPress={update}
        colors={colors}
        style={styles.updateButton}
        {...testProp('update', translate('versionCheck.button'))}
      />
    </View>
  )
}

const { small, medium } = Style.spacing
const styles = StyleSheet.create({
  empty: { textAlign: 'center', lineHeight: 21, marginTop: medium.x20 },
  update: {
    alignSelf: 'center',
    width: '92%',
    maxWidth: 500,
    marginTop: medium.x8,
    padding: medium.x8,
    gap: small.x4,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x2,
  },
  updateText: { lineHeight: 20 },
  updateButton: { alignSelf: 'flex-end' },
})
