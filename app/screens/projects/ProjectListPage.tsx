/*
 * Shows a paged list of projects as a grid, with a face of its own for an error, for a count that
 * isn't known yet and for an empty list. The caller owns the projects and their count;
 * useProjectPages is told how many are loaded and asks for more through the caller's fetch
 * function. While more are coming, empty rows are added at the end and drawn as loading cards.
 * Pulling down fetches the first page again and then runs the caller's additional refresh. Editing
 * is the caller's state as well: cards and the bottom bar only ask for it to be toggled.
 */
import { type ReactElement, useCallback, useMemo } from 'react'
import { FlatList, type FlatListProps, StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'

import { ContentBottomBar, ListError, NimoButton, testProp, useColumnsLayoutV2, useRefresher } from '@/components'
import { Portal } from '@/components/frames/Portal'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { PROJECTS_LIMIT_PER_FETCH } from '@/models/projects/ProjectsStoreV2'
import { useLiveRef } from '@/services/useLiveRef'
import { GlobalStyles, useThemedColors } from '@/theme'

import { EmptyProjectList } from './EmptyProjectList'
import { CARD_HEIGHT, LoadingProjectCard, type ProjectActions, ProjectCard } from './ProjectCard'
import { Shimmer } from './Shimmer'
import { projectsGrid } from './projectsGrid'
import { useProjectPages } from './useProjectPages'

/**
 * null marks the place of a project that is still on its way.
 */
type Row = ProjectV2 | null
type ProjectAction = (project: ProjectV2) => void

export interface ProjectListPageProps extends Omit<FlatListProps<Row>, 'data' | 'renderItem'> {
  projects: readonly ProjectV2[]
  /** Number of projects on the server; null until it has answered. */
  projectsCount: number | null
  fetchProjectsList: (page?: number) => Promise<number | void>
  onProjectItemPress: ProjectAction
  /**
   * Goes to the standard empty face, so it has no effect if emptyFace is given.
   */
  onCreateProject?: (entryPoint?: string) => void
  /** If one of these is given, a long press on a card starts editing the list. */
  onDuplicateItemPress?: ProjectAction
  onRemoveItemPress?: ProjectAction
  /**
   * The bar that ends editing also needs one of the two actions above; without them this alone
   * doesn't bring it up.
   */
  isEditing?: boolean
  toggleEditing?: () => void
  /**
   * Drawn under the grid, so not while the list is loading, empty or failed.
   */
  renderFooter?: () => ReactElement
  /** Shown if there are no projects. */
  emptyFace?: ReactElement
  additionalRefresh?: () => void
}

/** With known places, rows show even when the user scrolls fast. */
const rowAt = (_: unknown, index: number) => ({
  length: CARD_HEIGHT + projectsGrid.rowGap,
  offset: projectsGrid.rowGap + (CARD_HEIGHT + projectsGrid.rowGap) * index,
  index,
})

/** The grid of a project list that lives on the server. */
export function ProjectListPage({
  projects,
  projectsCount,
  fetchProjectsList,
  onProjectItemPress,
  onCreateProject,
  onDuplicateItemPress,
  onRemoveItemPress,
  isEditing = false,
  toggleEditing,
  renderFooter,
  emptyFace,
  additionalRefresh,
  style,
  contentContainerStyle,
  ...list
}: ProjectListPageProps) {
  const colors = useThemedColors()
  // The key goes to the FlatList, because a FlatList can't change its number of columns in place:
  // a new key makes React build a new one.
  const { key, cardStyle, flatlistProps, onLayout } = useColumnsLayoutV2(projectsGrid)
  const { error, isComing, fetchPage, retry, scrollProps } = useProjectPages({
    loaded: projects.length,
    count: projectsCount,
    fetchProjectsList,
  })
  const { refreshControl } = useRefresher(
    useCallback(async () => {
      // The additional refresh waits for the first page, and is left out if fetching that page
      // throws.
      await fetchPage(1)
      additionalRefresh?.()
    }, [fetchPage, additionalRefresh]),
  )

  const actions = useStableActions({
    onItemPress: onProjectItemPress,
    onItemDuplicatePress: onDuplicateItemPress,
    onItemRemovePress: onRemoveItemPress,
    toggleEditing,
  })
  // Kept between renders, so that an unchanged style doesn't count as a new prop for the cards.
  const cell = useMemo(() => [cardStyle, styles.card], [cardStyle])

  // These exits come after all the hooks, which must run on each render. An error goes first and
  // hides projects that are already loaded; the count is tested for null before 0, since unknown
  // isn't empty.
  if (error) return <ListError retry={retry} />
  if (projectsCount === null) return <Shimmer />
  if (projectsCount === 0) return emptyFace ?? <EmptyProjectList onCreateProject={onCreateProject} />

  // Loading cards for what is still to come, at most one page of them. If a page held 12, a count
  // of 30 with 24 loaded would give 6, and with 12 loaded it would give 12. The lower bound of 0
  // matters when more are loaded than the count says, as an array can't have a negative length.
  const missing = isComing ? Math.min(Math.max(projectsCount - projects.length, 0), PROJECTS_LIMIT_PER_FETCH) : 0
  const rows: Row[] = [...projects, ...Array<null>(missing).fill(null)]
  return (
    <SafeAreaView
      edges={['left', 'right']}
      style={[GlobalStyles.flex, { backgroundColor: colors.backgroundPaperPanel }]}
    >
      <FlatList
        {...list}
        {...flatlistProps}
        {...scrollProps}
        key={key}
        data={rows}
        keyExtractor={(project, index) => (project ? `project-${project.id}` : `placeholder-${index}`)}
        extraData={isEditing}
        renderItem={({ item: project, index }) =>
          project ? (
            <ProjectCard {...actions} index={index} project={project} isEditing={isEditing} style={cell} />
          ) : (
            <LoadingProjectCard style={cell} />
          )
        }
        onLayout={event => {
          // This handler replaces the one spread in with scrollProps, so it has to pass the event
          // on to both the column layout and the paging.
          onLayout(event)
          scrollProps.onLayout(event)
        }}
        getItemLayout={rowAt}
        initialNumToRender={PROJECTS_LIMIT_PER_FETCH}
        windowSize={7}
        refreshControl={refreshControl}
        showsVerticalScrollIndicator={false}
        ListFooterComponent={renderFooter}
        style={[GlobalStyles.flex, style]}
        contentContainerStyle={[flatlistProps.contentContainerStyle, styles.content, contentContainerStyle]}
      />
      {isEditing && (onDuplicateItemPress ?? onRemoveItemPress) && (
        // Drawn over the tabs, which would lead away while the list is being edited.
        <Portal>
          <ContentBottomBar
            rightComponent={
              <NimoButton
                {...testProp('validateEditingBT', translate('button.validate'))}
                title={translate('button.validate')}
                onPress={toggleEditing}
                colors={colors}
              />
            }
            style={{ backgroundColor: colors.backgroundSelector }}
          />
        </Portal>
      )}
    </SafeAreaView>
  )
}

/** The functions stay the same, so that a new page of projects doesn't redraw the others. */
function useStableActions(given: ProjectActions & { toggleEditing?: () => void }): typeof given {
  // The functions below read this when they are called, so they reach the newest handlers without
  // changing themselves.
  const latest = useLiveRef(given)
  // A card shows a button if its action exists, so the presence of an action has to get through.
  // As a boolean it changes when an action appears or goes, not when the caller passes a new
  // function.
  const canDuplicate = Boolean(given.onItemDuplicatePress)
  const canRemove = Boolean(given.onItemRemovePress)
  return useMemo(
    () => ({
      onItemPress: project => latest.current.onItemPress(project),
      onItemDuplicatePress: canDuplicate ? project => latest.current.onItemDuplicatePress?.(project) : undefined,
      onItemRemovePress: canRemove ? project => latest.current.onItemRemovePress?.(project) : undefined,
      // There is a function here even if the caller gave none; it then does nothing.
      toggleEditing: () => latest.current.toggleEditing?.(),
    }),
    [latest, canDuplicate, canRemove],
  )
}

/**
 * The top padding and the bottom margin must agree with rowAt. With a rowGap of 16, a row takes
 * 189 + 16 = 205, and the third one starts at 16 + 205 * 2 = 426.
 */
const styles = StyleSheet.create({
  // Each row includes its gap, which would otherwise count twice beside the list's own spacers.
  content: { paddingTop: projectsGrid.rowGap, gap: 0 },
  card: { marginBottom: projectsGrid.rowGap },
})
