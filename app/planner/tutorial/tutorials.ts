import { translate } from '@/i18n/translate'
import { type OnboardingStep, StepConditionEnum, VisibilityTypeEnum } from '@/plannerHost/OnboardingStep'
import { pictures } from '@/theme/icons/pictures'
import { plannerPictures } from '@/theme/icons/plannerPictures'

const { Bottom, Contextual, Popin } = VisibilityTypeEnum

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
    icon: pictures.touch,
    ...textsOf('selectWall'),
  },
  {
    type: Bottom,
    eventKeys: ['DragWall'],
    trackingKey: 'move_wall',
    icon: plannerPictures.drag,
    ...textsOf('moveWall'),
  },
  {
    type: Bottom,
    eventKeys: ['InsertDoors', 'InsertDoor', 'InsertWindows', 'InsertWindow'],
    trackingKey: 'add_door',
    icon: pictures['door-open'],
    ...textsOf('addOpening'),
    itemsToFocus: { toolbar: ['planner.addDoor', 'planner.addWindow'], overlay: ['buildCatalog'] },
  },
  {
    type: Bottom,
    trackingKey: 'validation_door',
    icon: pictures['action-select'],
    ...textsOf('openingAdded'),
    buttonText: translate('button.next'),
    autoSkipDelay: 6000,
  },
  {
    type: Bottom,
    eventKeys: ['onSelectedFace'],
    trackingKey: 'change_flooring_surface',
    icon: pictures.touch,
    ...textsOf('selectFloor'),
  },
  {
    type: Bottom,
    eventKeys: ['InsertMaterial', 'InsertMaterials'],
    trackingKey: 'change_flooring_bubble',
    icon: pictures.paint,
    ...textsOf('changeFloor'),
    itemsToFocus: { toolbar: ['planner.editMaterial'], overlay: ['materialCatalog'] },
  },
  {
    type: Bottom,
    eventKeys: ['InsertFurniture'],
    trackingKey: 'add_product_bubble',
    icon: pictures.catalog,
    ...textsOf('addProduct'),
    itemsToFocus: { toolbar: ['planner.addProduct'], overlay: ['furnishCatalog'] },
  },
  {
    type: Bottom,
    eventKeys: ['DragMoveFurniture'],
    trackingKey: 'move_product',
    icon: plannerPictures.drag,
    ...textsOf('moveProduct'),
  },
  {
    type: Bottom,
    condition: StepConditionEnum.NotIn3D,
    eventKeys: ['ChangeViewController'],
    trackingKey: '3D_view',
    icon: pictures['view-3D'],
    ...textsOf('switchTo3D'),
    itemsToFocus: { overlay: ['3D'] },
  },
  {
    type: Bottom,
    condition: StepConditionEnum.CanSave,
    eventKeys: ['SaveProject'],
    trackingKey: 'save',
    icon: pictures.save,
    ...textsOf('save'),
    itemsToFocus: { overlay: ['save'] },
  },
  {
    type: Bottom,
    trackingKey: 'final_step',
    icon: pictures['action-select'],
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

/** For who begins with the picture of a floor plan. */
const uploadFloorplan = (): OnboardingStep[] => [
  {
    type: 'custom',
    trackingKey: 'select_wall',
    icon: pictures.touch,
    title: translate('floorPlan.scale.intro.title'),
    description: translate('floorPlan.scale.intro.desc'),
  },
  { type: Bottom, eventKeys: ['LevelBorderInsertManip'], icon: pictures.touch, ...textsOf('drawFirstWall') },
]

/** Each makes its steps when it starts: only then are the texts known. */
export const tutorials = { onboarding, uploadFloorplan }
export type TutorialName = keyof typeof tutorials
