/*
 * Describes the tutorials as ordered lists of steps, which Onboarding walks by index. A step with
 * eventKeys names the planner events it waits for; one without them relies on a button, a delay or
 * a screen. Conditions make a step apply or be passed over: from the final step at index 10, a
 * signed-in user skips the sign-up at 11 and lands on 12. So a NotLoggedIn step needs a LoggedIn
 * one after it, or the search finds nothing to show. The index is part of the tracked screen name,
 * so inserting a step renames the later ones.
 */
import { translate } from '@/i18n/translate'
import { type OnboardingStep, StepConditionEnum, VisibilityTypeEnum } from '@/plannerHost/OnboardingStep'

/**
 * OnboardingLayer draws Bottom and Contextual steps and returns null for the others. The Popin
 * step appears as a screen instead, which Onboarding opens with goTo when the user isn't signed
 * in.
 */
const { Bottom, Contextual, Popin } = VisibilityTypeEnum

/**
 * Each name is part of a translation key, so a new one needs both a title and a description under
 * plannerTutorial.
 */
type Instruction =
  | 'selectWall'
  | 'moveWall'
  | 'addOpening'
  | 'openingAdded'
  | 'selectFloor'
  | 'changeFloor'
  | 'addProduct'
  | 'moveProduct'
  | 'switchTo3D'
  | 'save'
  | 'basicsMastered'
  | 'drawFirstWall'

/**
 * Spread into a step to fill its title and description: 'save' reads plannerTutorial.save.title
 * and plannerTutorial.save.description. It translates at the moment of the call, so it belongs
 * inside the step functions.
 */
const textsOf = (instruction: Instruction) => ({
  title: translate(`plannerTutorial.${instruction}.title`),
  description: translate(`plannerTutorial.${instruction}.description`),
})

/** The first steps of a new user, from a wall to a saved plan. */
const onboarding = (): OnboardingStep[] => [
  {
    type: Bottom,
    eventKeys: ['Wall selected'],
    trackingKey: 'select_wall',
    icon: 'touch',
    ...textsOf('selectWall'),
  },
  {
    type: Bottom,
    eventKeys: ['DragWall'],
    needsSelection: true,
    trackingKey: 'move_wall',
    icon: 'drag',
    ...textsOf('moveWall'),
  },
  {
    type: Bottom,
    eventKeys: ['InsertDoors', 'InsertDoor', 'InsertWindows', 'InsertWindow'],
    trackingKey: 'add_door',
    icon: 'door-open',
    ...textsOf('addOpening'),
    itemsToFocus: { toolbar: ['planner.addDoor', 'planner.addWindow'], overlay: ['buildCatalog'] },
  },
  {
    type: Bottom,
    trackingKey: 'validation_door',
    icon: 'action-select',
    ...textsOf('openingAdded'),
    buttonText: translate('button.next'),
    autoSkipDelay: 6000,
  },
  {
    type: Bottom,
    eventKeys: ['onSelectedFace'],
    trackingKey: 'change_flooring_surface',
    icon: 'touch',
    ...textsOf('selectFloor'),
  },
  {
    type: Bottom,
    eventKeys: ['InsertMaterial', 'InsertMaterials'],
    trackingKey: 'change_flooring_bubble',
    icon: 'paint',
    ...textsOf('changeFloor'),
    itemsToFocus: { toolbar: ['planner.editMaterial'], overlay: ['materialCatalog'] },
  },
  {
    type: Bottom,
    eventKeys: ['InsertFurniture'],
    trackingKey: 'add_product_bubble',
    icon: 'catalog',
    ...textsOf('addProduct'),
    itemsToFocus: { toolbar: ['planner.addProduct'], overlay: ['furnishCatalog'] },
  },
  {
    type: Bottom,
    eventKeys: ['DragMoveFurniture'],
    trackingKey: 'move_product',
    icon: 'drag',
    ...textsOf('moveProduct'),
  },
  {
    type: Bottom,
    condition: StepConditionEnum.NotIn3D,
    eventKeys: ['ChangeViewController'],
    trackingKey: '3D_view',
    icon: 'view-3D',
    ...textsOf('switchTo3D'),
    itemsToFocus: { overlay: ['3D'] },
  },
  {
    type: Bottom,
    condition: StepConditionEnum.CanSave,
    eventKeys: ['SaveProject'],
    trackingKey: 'save',
    icon: 'save',
    ...textsOf('save'),
    itemsToFocus: { overlay: ['save'] },
  },
  {
    type: Bottom,
    trackingKey: 'final_step',
    icon: 'action-select',
    ...textsOf('basicsMastered'),
    buttonText: translate('plannerTutorial.leave'),
    autoSkipDelay: 7000,
    hideCloseBT: true,
  },
  { type: Popin, condition: StepConditionEnum.NotLoggedIn, trackingKey: 'sign_up' },
  {
    type: Contextual,
    condition: StepConditionEnum.LoggedIn,
    description: translate('plannerTutorial.levels.description'),
    buttonText: translate('button.next'),
    selectorKey: 'level',
    bottomLeftText: '1/2',
  },
  {
    type: Contextual,
    condition: StepConditionEnum.LoggedIn,
    description: translate('plannerTutorial.addRooms.description'),
    buttonText: translate('plannerTutorial.leave'),
    selectorKey: 'addPlan2D',
    bottomLeftText: '2/2',
    hideCloseBT: true,
  },
]

/** For users who begin with the picture of a floor plan. */
const uploadFloorplan = (): OnboardingStep[] => [
  {
    type: 'custom',
    trackingKey: 'select_wall',
    icon: 'touch',
    title: translate('floorPlan.scale.intro.title'),
    description: translate('floorPlan.scale.intro.desc'),
  },
  { type: Bottom, eventKeys: ['LevelBorderInsertManip'], icon: 'touch', ...textsOf('drawFirstWall') },
]

/** Functions, as the texts are only known when a tutorial starts. */
export const tutorials = { onboarding, uploadFloorplan }
/**
 * Derived from the object's keys, so adding a tutorial there is enough for launchOnboarding to
 * accept its name.
 */
export type TutorialName = keyof typeof tutorials
