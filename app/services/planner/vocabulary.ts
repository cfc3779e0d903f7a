/**
 * Numbers and records that the app shares with the planner page. They cross the bridge as they are: never renumber
 * them.
 */

export enum ViewingModes {
  View2D = 0,
  View3D = 1,
  ViewFP = 2,
  Plan2D = 3,
  None = 4,
}
/** What the page can show. */
export type ViewMode = Exclude<ViewingModes, ViewingModes.None>
export enum SelectionType {
  None = 0,
  Wall = 1,
  Bay = 2,
  Furniture = 3,
  Face = 4,
  OpenedVertex = 5,
  Exterior = 6,
}
export enum ActionType {
  None = 0,
  Edit = 1,
  Replace = 2,
  Product = 3,
  Catalog = 4,
  SearchFurniture = 5,
  SearchMaterial = 6,
  MaterialCatalog = 7,
}
export enum ParameterTypes {
  LENGTH = 1,
  INTEGER = 2,
  BOOLEAN = 3,
  STRING = 4,
  COLOR = 5,
  MATERIAL = 6,
  PRODUCT = 7,
}
export enum ProductTypes {
  UNDEFINED = 0,
  FURNITURE = 1,
  OPENING = 2,
  MATERIAL = 3,
  STAIR = 4,
  WALL_MODELING = 5,
}
/** How finely the page loads its models. */
export enum AssetQuality {
  Low = 1,
  Medium = 2,
  MediumEco = 3,
  High = 4,
}
/** The words by which the assistant names rooms, and the type that a room gets for each. */
export const PLANNER_ROOM_TYPE_IDS = {
  living: 15,
  bedroom: 4,
  kitchen: 12,
  bathroom: 3,
  toilets: 3,
  office: 18,
  dining: 7,
  entrance: 11,
  hallway: 11,
  garage: 9,
  other: 0,
}
export type RoomWord = keyof typeof PLANNER_ROOM_TYPE_IDS
export type RoomShape = 'Square' | 'L270' | 'DownRightChamferedSquare'

/** A length in the user's unit, as text: "250", "12.5", `8' 2 7/16"`. Metric ones are centimetres. */
export type Length = string
/** Millimetres. */
export interface Point3D {
  x: number
  y: number
  z: number
}
export interface Viewpoint {
  eye: Point3D
  /** The point looked at. */
  sight: Point3D
}

export type DockMode = 'pin' | 'dockLeft' | 'dockRight'
/** Where the toolbar of a selection stands: fractions of the planner's area, negative for no toolbar. */
export interface SelectionToolbarData {
  pointRatio?: { x: number; y: number }
  /** On which side of the point. */
  direction?: 'row' | 'row-reverse' | 'column' | 'column-reverse'
  mode?: DockMode
}
export interface Valued<Value> {
  currentValue: Value
  startValue: Value
}

/** A catalog product, or one of the user's own, as the value of a parameter. */
export interface ProductParameterValue {
  dbId: string
  type: 'productFurniture' | 'userProductFurniture' | 'productMaterial' | 'userProductMaterial' | 'publicationMaterial'
}
/** An empty `set` means free input. */
export interface ProductParameterPossibleValues {
  /** Absent where anything in the range goes. */
  set?: (number | string | boolean)[]
  range?: { min?: number; max?: number; tagIds?: number[] }
}
/** What is shown for a possible value; one without an entry is shown as it is. */
export type ProductDisplayValue = Record<string, string>
/** Gives the shape in which a user's picture is cropped for a material. */
export interface ParameterContext {
  width?: number
  height?: number
}
export interface FurnitureParameter {
  id: string
  type: ParameterTypes
  displayName: string
  /** LENGTH: centimetres, or text in imperial units. COLOR: 0xRRGGBB. */
  currentValue: number | string | boolean | ProductParameterValue
  possibleValues: ProductParameterPossibleValues
  displayValues?: ProductDisplayValue
  context?: ParameterContext
}

/**
 * What the page has selected. Its fields are copied as they came, the ones we don't know too: the whole record goes
 * back with the user's changes. The kind of the record says what is selected.
 */
export interface Selected {
  uuid: string
  selectionToolbarData?: SelectionToolbarData
}
interface SelectedProduct extends Selected {
  id: string
  name: string
  brand?: { id: number; name: string }
  image?: string
  isUserProduct: boolean
  parameters?: FurnitureParameter[]
}

export class WallDefinition {}
export interface WallDefinition extends Selected {
  isRoomSeparator: boolean
  /** Set by the app when several walls came at once. */
  isArrayOfWalls?: boolean
  wallLength?: { currentValue: Length; direction: 1 | -1; vector: { _x: number; _y: number } }
  thickness: Valued<Length>
  height: Valued<Length>
  isHeightToCeiling: Valued<boolean>
  slope?: { active: boolean; height: Valued<Length>; depth: Valued<Length> }
}
export class OpeningDefinition {}
export interface OpeningDefinition extends SelectedProduct {
  closedTagType: string
  altitude: Valued<Length>
  wallSide: Valued<1 | -1>
  openingSide: Valued<1 | -1>
}
export class FurnitureDefinition {}
export interface FurnitureDefinition extends SelectedProduct {
  tags?: { type: (number | string)[] }
  hasProductVariation?: boolean
  /** A user product: shown as a box, or in full. Absent for others. */
  isGrayBox?: boolean
  isStair?: boolean
  /** Both set by the app when the record is made. */
  isEditable: boolean
  isDuplicable: boolean
}
export class FaceDefinition {}
export interface FaceDefinition extends Selected {
  type: 'Floor' | 'Wall' | (string & {})
  isLevelMode: boolean
  isMaterialOrientable: boolean
  roomUUID?: string
  roomType?: number
  areaFloor?: number
}
/** The free end of a wall that is being drawn. */
export class OpenedVertexDefinition {}
export interface OpenedVertexDefinition extends Selected {}
export class ExteriorDefinition {}
export interface ExteriorDefinition extends Selected {
  isLevelMode: boolean
}

export type Selection =
  | WallDefinition
  | OpeningDefinition
  | FurnitureDefinition
  | FaceDefinition
  | OpenedVertexDefinition
  | ExteriorDefinition
export interface SelectionState {
  selection: Selection | null
  selectionType: SelectionType
  selectionToolbarData: SelectionToolbarData | null
}
export const DefaultSelection: SelectionState = {
  selection: null,
  selectionType: SelectionType.None,
  selectionToolbarData: null,
}

/** Closed tags of the catalog, as texts. */
export const DoorClosedIDs = [
  '240',
  '241',
  '242',
  '243',
  '244',
  '246',
  '249',
  '250',
  '307',
  '388',
  '389',
  '536',
  '537',
  '538',
  '540',
]
export const WindowClosedIDs = ['251', '252', '253', '254', '255', '256', '308', '309', '573']
export const isDoor = (tag: string): boolean => DoorClosedIDs.includes(tag)
export const isWindow = (tag: string): boolean => WindowClosedIDs.includes(tag)
export const isOpening = (tag: string): boolean => isDoor(tag) || isWindow(tag)

/** A level as the page lists it: 0 the ground floor, negative numbers the basements. */
export interface PlannerLevelEntry {
  index: number
  name: string
  levelNumber: number
  isCurrent: boolean
}
