/*
 * Lists a project's proposals under tabs, one of which shows them all. The only state is the index
 * of the chosen tab; the list itself is asked of the project on each render, and the observer
 * draws it again when the project's observable data changes. An empty list shows a placeholder
 * while the project is loading and a note otherwise. Opening a card is left to the caller.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { AppInfo, NimoTabs, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { Shimmer } from '@/screens/projects/Shimmer'
import { Style, TransparentColor, useIsDark, useThemedColors } from '@/theme'

import { CollabUpdateCard } from './CollabUpdateCard'

/**
 * The state below is an index into this list, so its order is that of the tabs and the first one
 * is open at the start. The words also end up in test ids, such as 'pendingTab', and in
 * translation keys.
 */
const tabs = ['pending', 'accepted', 'refused', 'all'] as const

/** The proposals for a project, by the state of their review. */
export const ProposalTabs = observer(function ProposalTabs({
  project,
  open,
}: {
  project: ProjectV2
  open: (id: string) => void
}) {
  const colors = useThemedColors()
  const isDark = useIsDark()
  // Kept here only, so the choice falls back to the first tab when the component is mounted anew.
  const [index, setIndex] = useState(0)
  const status = tabs[index] ?? 'all'
  // 'all' isn't a review status and is passed as undefined. Index 1 asks for 'accepted', index 3
  // for no status in particular.
  const proposals = project.proposals(status === 'all' ? undefined : status)
  return (
    <View style={styles.block}>
      <TText category="h2" accessibilityRole="header" color={colors.text}>
        {translate('project.collaboration.invitedUsers.editProposals')}
      </TText>
      <NimoTabs
        items={tabs.map(key => ({
          key,
          testID: `${key}Tab`,
          title: translate(key === 'all' ? 'favoriteScreen.all' : `projectScreen.shareAndCollab.statuses.${key}`),
        }))}
        selectedIndex={index}
        onPress={setIndex}
        isScrollable={false}
        activeBGColor={TransparentColor}
        colors={colors}
        style={styles.tabs}
      />
      {proposals.length ? (
        <View style={styles.list}>
          {proposals.map((proposal, place) => (
            <CollabUpdateCard
              {...testProp(`colabCard-${place}`)}
              key={proposal.id}
              collabUpdate={proposal}
              backgroundColor={colors.backgroundSelector}
              titleBackgroundColor={isDark ? undefined : 'rgba(250, 250, 250, 0.70)'}
              colors={colors}
              onDetails={open}
            />
          ))}
        </View>
      ) : project.isFetching ? (
        <Shimmer style={styles.coming} />
      ) : (
        <AppInfo hAlignment="center">
          <TText category="desc" textAlign="center" color={colors.grey700}>
            {translate('project.collaboration.invitedUsers.noSuggestions')}
          </TText>
        </AppInfo>
      )}
    </View>
  )
})

const styles = StyleSheet.create({
  block: { gap: 20 },
  tabs: { flexDirection: 'row' },
  list: { gap: Style.spacing.small.x6 },
  coming: { height: 160, borderRadius: Style.borderRadius.x2 },
})
