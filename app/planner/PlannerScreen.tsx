/*
 * Puts the planner together from its current state. `controlsFor` turns the inputs and the state
 * into the controls on offer, and `PlannerView` receives the result in three parts: the overlay of
 * controls, the footers of the features, and what lies over the full screen. The levels, the open
 * selector and its anchors are held here because the overlays and the level selector share them.
 * Layers and footers reach the actions and the selector through `WorkspaceContext`.
 */
import { useRoute } from '@react-navigation/core'
import { useCallback, useEffect, useState } from 'react'

import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'
import { blockDeeplinks } from '@/services/linkGuard'
import type { PlannerLevelEntry } from '@/services/planner/vocabulary'

import { useAssistantButton } from './assistant/useAssistantButton'
import { features } from './features'
import { studioVisitOf } from './studio/StudioVisit'
import { usePlannerOwner } from './usePlannerOwner'
import { AutofurnishLoader } from './workspace/AutofurnishLoader'
import { PlannerBottomInfoAndFPVOverlay } from './workspace/PlannerBottomInfoAndFPVOverlay'
import { PlannerBottomOverlay } from './workspace/PlannerBottomOverlay'
import { PlannerCloseBT } from './workspace/PlannerCloseBT'
import { PlannerHeaderOverlay } from './workspace/PlannerHeaderOverlay'
import { PlannerInitializer } from './workspace/PlannerInitializer'
import { PlannerLevelSelector } from './workspace/PlannerLevelSelector'
import { PlannerOffline } from './workspace/PlannerOffline'
import { PlannerView } from './workspace/PlannerView'
import { WorkspaceContext } from './workspace/WorkspaceContext'
import { controlsFor } from './workspace/controlsFor'
import { type Anchors, type PlannerSelectorAnchor, SelectorEnum } from './workspace/selectors'
import { usePlannerActions } from './workspace/usePlannerActions'

/** The plan, and around it what the user can do with it just now. */
export function PlannerScreen() {
  const services = usePlannerServices()
  const { plannerInputs: inputs, plannerInitializerRef, undo, redo, switchViewMode } = services
  const state = usePlannerState()
  const { isReady, mode, isSafeEditing, viewMode, canSave, canUndo, canRedo, savePending, plannerLayout, readonly } =
    state
  const actions = usePlannerActions()
  const owner = usePlannerOwner()
  const assistant = useAssistantButton()
  // Two planners can be open, one over the other.
  const { key } = useRoute()
  // What `blockDeeplinks` returns serves as the cleanup, so the block ends with the screen. The
  // route's key gives each open planner a block under its own name.
  useEffect(() => blockDeeplinks(`planner-editing ${key}`), [key])

  const [levels, setLevels] = useState<PlannerLevelEntry[]>([])
  const [activeSelector, setActiveSelector] = useState<SelectorEnum>()
  const [anchors, setAnchors] = useState<Anchors>({})
  // Adding to the known anchors keeps two controls that register in the same pass from overwriting
  // each other. The callback keeps its identity, so an effect that depends on it doesn't run again
  // with each new anchor.
  const registerAnchorInList = useCallback(
    (key: SelectorEnum, anchor: PlannerSelectorAnchor) => setAnchors(known => ({ ...known, [key]: anchor })),
    [],
  )
  const selector = { setActiveSelector, registerAnchorInList }
  const workspace = { ...actions, anchors, activeSelector, setActiveSelector }

  const { isStored, isLevelMode } = actions
  // Decided once when the screen opens: the state has no setter, so later changes of the inputs
  // don't alter it.
  const [canAddLevel] = useState(!inputs.designIntentUUID && !inputs.SCMode)
  const openStudio = studioVisitOf(services).open
  const controls = controlsFor(inputs, state)

  // A feature without a footer for this mode adds an empty array, which `flatMap` drops. The
  // length therefore tells whether a bar is shown, and while `mode` is unset there is none.
  const footers = features.flatMap(({ footer }) => (footer && mode && footer.modes.includes(mode) ? footer.Bar : []))
  // A handler is undefined where `controls` rules its action out. For a project that isn't stored,
  // `askToSaveFirst` steps in: at the bottom unless it starts from a floor plan, in the header
  // only during safe editing, and in place of opening the studio.
  const overlay = controls && (
    <>
      {controls.catalogs ? (
        <PlannerBottomOverlay
          {...selector}
          isLevelMode={isLevelMode}
          onAskToOpenLevel={actions.askToOpenLevel}
          canUndo={canUndo}
          canRedo={canRedo}
          undo={undo}
          redo={redo}
          canAddRooms={canAddLevel}
          pushFirstSave={isStored || inputs.floorPlanPath ? undefined : actions.askToSaveFirst}
          onCatalog={actions.openCatalog}
          onBuildCatalog={actions.openBuildCatalog}
          onMaterialCatalog={actions.openMaterialCatalog}
        />
      ) : (
        <PlannerBottomInfoAndFPVOverlay
          ownerInfo={owner}
          readonly={readonly}
          viewMode={viewMode}
          plannerFooterVisible={footers.length > 0}
          startLandscapeStudio={openStudio}
        />
      )}
      <PlannerHeaderOverlay
        {...selector}
        viewMode={viewMode}
        switchViewMode={switchViewMode}
        levels={levels}
        setLevels={setLevels}
        isLevelMode={isLevelMode}
        canAddLevel={canAddLevel}
        onAskToOpenLevel={actions.askToOpenLevel}
        pushFirstSave={isStored || !isSafeEditing ? undefined : actions.askToSaveFirst}
        canSave={canSave}
        savePending={savePending}
        save={controls.save ? actions.save : undefined}
        startLandscapeStudio={controls.studio ? (isStored ? openStudio : actions.askToSaveFirst) : undefined}
        onSettings={controls.settings ? actions.openSettings : undefined}
        onTutorial={controls.tutorial ? actions.openHelp : undefined}
        onJoinDiscussion={controls.discussion ? actions.openDiscussion : undefined}
        assistant={controls.assistant ? assistant : undefined}
      />
    </>
  )

  // Unset until the level control has registered its place; until then the selector isn't drawn
  // even when it is the active one.
  const levelAnchor = anchors[SelectorEnum.Level]
  // Used in two places: where `controls` asks for it, and inside `PlannerOffline`, which so has a
  // way out even when there are no controls.
  const closeButton = <PlannerCloseBT savePending={savePending} onExit={actions.exit} />
  const isFurnishing = mode === 'autofurnish' || mode === 'prepareAutofurnish'
  // Order matters, as later siblings lie on top: feature layers come first, then loaders, and
  // upper layers last. Until the planner is ready, `autofurnish` shows only its own loader,
  // `prepareAutofurnish` shows that and the initializer, and other modes show the initializer
  // alone.
  const fullscreenOverlay = (
    <>
      {features.map(({ Layer }, i) => Layer && <Layer key={i} />)}
      {isFurnishing && !isReady && <AutofurnishLoader />}
      {!isReady && mode !== 'autofurnish' && <PlannerInitializer ref={plannerInitializerRef} />}
      {controls?.close && closeButton}
      {activeSelector === SelectorEnum.Level && levelAnchor && (
        <PlannerLevelSelector
          plannerSelectorAnchor={levelAnchor}
          plannerLayout={plannerLayout}
          levels={levels}
          setLevels={setLevels}
          isEdit={isSafeEditing}
          close={() => setActiveSelector(undefined)}
        />
      )}
      {mode === 'waitingForNetwork' && <PlannerOffline>{closeButton}</PlannerOffline>}
      {features.map(({ UpperLayer }, i) => UpperLayer && <UpperLayer key={i} />)}
    </>
  )
  // The elements above are created outside the provider but rendered inside it, so layers and
  // footers can read the workspace.
  return (
    <WorkspaceContext value={workspace}>
      <PlannerView
        overlay={overlay}
        footer={footers.map((Bar, i) => (
          <Bar key={i} />
        ))}
        fullscreenOverlay={fullscreenOverlay}
      />
    </WorkspaceContext>
  )
}
