/*
 * Lays out a project under a collapsing cover and keeps track of which level is chosen. The entry
 * parameters set the starting state: the level, whether an invitation is asked about, and whether
 * the planner opens at once. The chosen level feeds the tabs, the level's content and the page
 * actions, which the top and bottom bars call. Until the contents are needed, a placeholder stands
 * in for the page, though its hooks already run.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { NimoTabs } from '@/components'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { isTablet } from '@/navigation/orientation'
import type { ProjectDetails } from '@/navigation/projectRoutes'
import { ProjectImage } from '@/screens/projects/ProjectImage'
import { Shimmer } from '@/screens/projects/Shimmer'
import { GlobalStyles, TABLET_MAX_WIDTH, TransparentColor, useIsDark, useThemedColors } from '@/theme'

import { OwnerChip } from './OwnerChip'
import { PageBottomBar } from './PageBottomBar'
import { PageTopBar } from './PageTopBar'
import { ProjectCollabInvitationAnswerLayer } from './ProjectCollabInvitationAnswerLayer'
import { ProjectHeader } from './ProjectHeader'
import { ProjectLevel } from './ProjectLevel'
import { ScrollCover } from './ScrollCover'
import type { ProjectRole } from './planEntry'
import { usePageActions } from './usePageActions'
import { useProjectContents } from './useProjectContents'

/**
 * Also places the owner's chip, which is positioned absolutely: 300 - 44 puts its top at 256,
 * still on the cover.
 */
const COVER_HEIGHT = 300

interface Props {
  project: ProjectV2
  role: ProjectRole
  entry: ProjectDetails
  /** Tells the user what went wrong, and closes the page. */
  giveUp: (error: unknown) => void
}

/** Cover, facts and people of a project, and the content of the chosen level. */
export const ProjectPage = observer(function ProjectPage({ project, role, entry, giveUp }: Props) {
  const colors = useThemedColors()
  const isDark = useIsDark()
  const { width, height } = useWindowDimensions()
  const { levels } = project
  // Puts header and level next to each other on a tablet in landscape, for instance at 1180 by
  // 820. Without levels there is no second column, so the header keeps the full layout.
  const isBesides = isTablet && width > height && levels.length > 0
  // True when nothing follows below the header, which then needs bottom padding of its own.
  const isLast = isBesides || !levels.length

  // Read from the entry on the first render only. The layer also requires the role 'other', so an
  // owner or collaborator who follows such a link isn't asked.
  const [isInvited, setInvited] = useState(entry.shareMode === 'edit' || entry.shareMode === 'view')
  // Counted from the ground floor, since a basement added in the planner moves all levels up by one.
  const [storey, chooseStorey] = useState(() => (levelOf(entry) ?? project.groundIndex) - project.groundIndex)
  // With the ground floor at index 0, choosing index 1 stores storey 1; after a basement is added
  // the ground floor is 1, and 1 + 1 = 2 is still the same floor. The clamp handles links and
  // removed levels: index 7 of three levels becomes 2. Without levels the upper bound is -1, which
  // Math.max lifts to 0.
  const levelIndex = Math.max(0, Math.min(project.groundIndex + storey, levels.length - 1))
  const actions = usePageActions(project, role, levelIndex, entry.viewMode)
  const contents = useProjectContents(project, role, Boolean(entry.directPlannerOpening), giveUp)
  // The planner opens even while the placeholder below is shown, because this hook comes before
  // the early return. needIfInFront waits until openPlan has resolved.
  useOnce(Boolean(entry.directPlannerOpening), () => actions.openPlan().then(contents.needIfInFront))

  // Must stay below the hooks, which React expects in the same number and order on each render.
  if (!contents.isNeeded) return <Shimmer />
  return (
    <View style={[GlobalStyles.flex, { backgroundColor: isDark ? '#17131E' : '#F8F7FA' }]}>
      <ScrollCover
        flex
        coverHeight={COVER_HEIGHT}
        cover={<ProjectImage uri={project.coverURL} colors={colors} style={GlobalStyles.full} />}
        colors={colors}
        TopBarComponent={<PageTopBar role={role} actions={actions} />}
        onRefresh={project.silentRefresh}
        bounces
      >
        {role !== 'owner' && <OwnerChip owner={project.owner} style={styles.owner} />}
        <View style={[styles.panel, { backgroundColor: colors.backgroundPaperPanel }, isBesides && styles.besides]}>
          <ProjectHeader
            project={project}
            role={role}
            openCollaboration={actions.openCollaboration}
            style={[isBesides ? styles.header : isTablet && styles.narrow, isLast && styles.last]}
          />
          {levels.length > 0 && (
            <View style={isBesides ? styles.level : isTablet && styles.narrowLevel}>
              <NimoTabs
                items={levels.map((_, index) => ({
                  key: `lvl-${index}`,
                  testID: `lvl-${index}-Tab`,
                  title: project.getFloorNameFromIndex(index),
                }))}
                selectedIndex={levelIndex}
                onPress={index => chooseStorey(index - project.groundIndex)}
                horizontalMargin={20}
                activeBGColor={TransparentColor}
                colors={colors}
                style={styles.tabs}
              />
              <ProjectLevel project={project} levelIndex={levelIndex} role={role} contents={contents} />
            </View>
          )}
        </View>
      </ScrollCover>
      <PageBottomBar openOptions={role === 'owner' ? actions.openOptions : undefined} openPlan={actions.openPlan} />
      {isInvited && role === 'other' && (
        <ProjectCollabInvitationAnswerLayer
          currentProject={project}
          disableCollabMode={() => setInvited(false)}
          onError={giveUp}
          colors={colors}
        />
      )}
    </View>
  )
})

/** The level that a link names, as a number. */
function levelOf({ levelIndex }: ProjectDetails): number | undefined {
  const index = levelIndex === undefined || levelIndex === '' ? NaN : Number(levelIndex)
  // The text '2' gives 2, while 'abc' and '1.5' give undefined, and the page then starts on the
  // ground floor. The range isn't checked here, as the page clamps the index itself.
  return Number.isInteger(index) ? index : undefined
}

/** Runs `act` once when the page is ready, if it is wanted. */
function useOnce(isWanted: boolean, act: () => Promise<void>) {
  // Takes the first render's value; a later change of isWanted has no effect. The caller passes a
  // new `act` on each render, so the effect runs again each time, and clearing this flag before
  // the call is what keeps `act` from running twice.
  const isPending = useRef(isWanted)
  useEffect(() => {
    if (!isPending.current) return
    isPending.current = false
    void act()
  }, [act])
}

/**
 * Side by side, header and level share the row 3 to 5: of 800 points the header gets 300 and the
 * level 500.
 */
const styles = StyleSheet.create({
  owner: { position: 'absolute', top: COVER_HEIGHT - 44, left: 16, right: 16 },
  panel: { flexGrow: 1 },
  besides: { flexDirection: 'row', alignItems: 'flex-start', paddingRight: 20 },
  header: { flex: 3 },
  level: { flex: 5 },
  last: { paddingBottom: 20 },
  narrow: { alignSelf: 'center', maxWidth: TABLET_MAX_WIDTH },
  narrowLevel: { alignSelf: 'center', width: '100%', maxWidth: 460 },
  tabs: { marginTop: 24 },
})
