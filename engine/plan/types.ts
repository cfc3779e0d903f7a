import type { CameraRecord, Mood, Plan2dSettings } from '../../app/services/planner/records'
import type { ProductParameterValue as Ref } from '../../app/services/planner/vocabulary'

/**
 * The plan as the page keeps it. Lengths are millimetres, angles radians, x runs right, y runs down the plan, z up.
 * All of it is immutable: an edit makes a new `Doc` that shares what it left alone, so "has it changed?" is a
 * comparison of references.
 */

// ---- The plan: all that is saved ----

export interface Doc {
  levels: Level[]
}

export interface Level {
  id: string
  name: string
  /** 0 ground, below 0 basements. */
  levelNumber: number
  height: number
  corners: Corner[]
  walls: Wall[]
  rooms: Room[]
  openings: Opening[]
  items: Item[]
  floorPlan?: FloorPlan
  plan2d: Plan2dSettings
  light: Light
}

/** A point shared by the walls that meet in it. Walls touch nowhere else. */
export interface Corner {
  id: string
  x: number
  y: number
}

export interface Wall {
  id: string
  from: string
  to: string
  /** tan(sweep / 4); 0 is straight. */
  bulge: number
  thickness: number
  height: number | 'ceiling'
  /** A separator parts two rooms without a wall between them; an exterior border encloses a garden or a terrace. */
  kind: 'wall' | 'separator' | 'exterior'
  slope?: { height: number; depth: number }
  /**
   * The coverings of both sides. The first side is the one that the axis (`from` → `to`) points to when turned by +90°,
   * clockwise on the plan.
   */
  sides: [Surface, Surface]
}

/** A room is the face that its walls enclose around `inside`; a room whose walls were opened stays, without a face. */
export interface Room {
  id: string
  name: string
  /** 0 to 20, outdoors 30 to 32. */
  type: number
  inside: [number, number]
  floor: Surface
  ceiling: Surface
  cameras?: Viewpoint[]
  /** The proposal, or the room drawn apart from the plan, from which the owner of the home has put it there. */
  proposal?: string
}

export interface Surface {
  material?: Ref
  /** Counter-clockwise as one looks at the surface, a floor from above. */
  orientation: number
  /** Parts of a metre, −1 to 1. */
  offset: [number, number]
}

export interface Opening {
  id: string
  product: Ref
  wall: string
  /** Along the wall's axis, from its start to the opening's middle. */
  at: number
  width: number
  height: number
  /** From the floor to its lower edge. */
  altitude: number
  /** The side it opens to: 1 the wall's first side, −1 its second. */
  wallSide: 1 | -1
  /** The end its hinge is at: 1 the wall's start, −1 its end. */
  openingSide: 1 | -1
  values: Values
}

export interface Item {
  id: string
  product: Ref
  /** Middle of its footprint; z is its lower edge above the floor. */
  pos: Vec
  /** Clockwise as seen on the plan. At 0 its back looks up the plan (to smaller y). */
  angle: number
  /** Width, depth, height. */
  size: Vec
  values: Values
  lightOn?: boolean
}

/** Values by the id of their parameter. They are independent of the user's language and unit. */
export type Values = Record<string, number | boolean | string | Ref>

export interface FloorPlan {
  url: string
  opacity: number
  mmPerPixel: number
  /** Where the picture's upper left corner lies, and its size in its own pixels. */
  x: number
  y: number
  width: number
  height: number
}

export interface Light {
  azimuth: number
  /** 0 overhead, π exactly: night. */
  polarAngle: number
  mood?: Mood
}

/** One room with all that is in it. Rooms are copied, moved, merged, proposed and furnished in this form. */
export interface RoomCut {
  room: Room
  corners: Corner[]
  walls: Wall[]
  openings: Opening[]
  items: Item[]
  /** The height of its storey. Older records don't tell. */
  height?: number
}

export interface Vec {
  x: number
  y: number
  z: number
}

export interface Viewpoint {
  eye: Vec
  /** The point looked at. */
  sight: Vec
}

// ---- What is open now ----

/** A step that can be taken back or again: the plan on its other side, and the levels shown before and after it. */
export interface Step {
  doc: Doc
  from: string
  to: string
  /** What else is different on the other side. */
  state?: Partial<Pick<Session, 'revision' | 'basedOn' | 'base' | 'singleRoom'>>
  /** It stands for another version of the plan, which has its own settings. */
  isVersion?: true
}

export interface Session {
  doc: Doc
  /** The document as it was stored; what differs from it is unsaved. Undefined while nothing is known to be stored. */
  saved?: Doc
  undo: Step[]
  redo: Step[]
  /** Tools have steps of their own; cancelling one returns to `before`, which was shown on the level `from`. */
  tool?: { before: Doc; from: string; undo: Step[]; redo: Step[] }
  projectID?: number
  /** The revision of the stored plan that is open. If it isn't the latest one, saving asks. */
  revision?: number
  /** The revision from which the plan comes, where the user has taken back a later one. */
  basedOn?: number
  /** The plan as it was when the user began: what differs from it is their work, also where another one is stored by now. */
  base?: Doc
  currentLevel: string
  /** Only this room is shown and edited. */
  singleRoom?: string
  proposal?: Proposal
  selection: Thing[]
  /** Lines and marks that help with what is under way. Only the flat view draws them. */
  guides: Guide[]
  /** A room that the user is putting in its place, not part of the plan yet. */
  placing?: Placing
  camera: Camera
  /** The camera path that was recorded or loaded last: it is played back and filmed. */
  path?: CameraPath
  /** The part of a new path that has been recorded so far. */
  recording?: CameraPath['timeline']
}

/** Something on the plan that can be pointed at. */
export type Thing =
  | { type: 'item'; id: string }
  | { type: 'opening'; id: string }
  /** The wall as a whole: what the 2D views select. */
  | { type: 'wall'; id: string }
  /** What can be covered: the side of a wall, a floor, a ceiling. */
  | { type: 'wallSide'; id: string; side: 0 | 1 }
  | { type: 'floor'; id: string }
  | { type: 'ceiling'; id: string }
  | { type: 'corner'; id: string }

/** A line with its length. */
export interface Measure {
  type: 'measure'
  from: [number, number]
  to: [number, number]
}

export type Guide =
  | { type: 'line'; from: [number, number]; to: [number, number] }
  | Measure
  /** A round handle that can be dragged. */
  | { type: 'handle'; id: string; at: [number, number]; icon?: 'move' | 'turn' }

export interface Placing {
  cut: RoomCut
  /** Turned about the middle of its room, then moved. */
  x: number
  y: number
  angle: number
}

/** 0 plan while editing, 1 from above, 2 at eye height, 3 plan as a drawing. */
export type ViewMode = 0 | 1 | 2 | 3

export interface Camera {
  mode: ViewMode
  /** The studio looks at the house itself from straight above, where editing has the drawing. */
  isStudio?: boolean
  /** mm/s at full force. */
  eyeSpeed: number
  /** rad/s at full force. */
  sightSpeed: number
  /** The camera follows the recorded path, with its lens. */
  followsPath?: boolean
}

/** The app's record of a path also has a picture, which is only taken when it is saved. */
export type CameraPath = Omit<CameraRecord, 'image'>

export interface Proposal {
  intentUUID: string
  /** The state of its record that is shown. */
  dateUpdate: string
  status: 'addRoom' | 'updateRoom'
  levelUUID: string
  original?: RoomCut
  modified: RoomCut
}

// ---- Known to the app too: kept as they travel ----

export type { Plan2dSettings, Ref }
