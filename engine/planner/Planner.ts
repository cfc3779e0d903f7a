import { Backups, type Backup, type BackupKey } from './Backups'
import type { Bridge } from './Bridge'
import { Delivery } from './Delivery'
import { Distances } from './Distances'
import { Lens } from './Lens'
import type { Platform } from './Platform'
import { ProductCatalog } from './ProductCatalog'
import type { Tool } from './Tool'
import { TurnKnob } from './TurnKnob'
import { sendSelection, sendToolbar } from './selection'
import { roomNameIn } from './texts'
import type { TutorialKey } from '../../app/services/planner/records'
import type { DockMode, PlannerLevelEntry, ViewMode } from '../../app/services/planner/vocabulary'
import { FlatView } from '../flat'
import { asideFromWalls } from '../plan/aside'
import { neighbourOf, newLevel } from '../plan/level'
import { roomFaces, type Side } from '../plan/outline'
import { kindOf } from '../plan/products'
import type { ProductInfo } from '../plan/products'
import { isHung } from '../plan/resized'
import { areaFloorOf, isOutdoor, mayTouch, roomAt, roomsOf } from '../plan/rooms'
import { change, levelOf, openSession, redo, undo, unsavedSteps, withLevel } from '../plan/session'
import { withItem } from '../plan/standing'
import { surroundings } from '../plan/surroundings'
import type { Camera, Doc, Item, Level, Measure, Ref, Room, Session, Step, Thing } from '../plan/types'
import { createScene, type Scene } from '../scene'
import type { Hit, Look, Point, View, ViewHost } from '../view'

/**
 * The open plan. Commands and tools work out the next session. What the app has to hear of goes through `set`, which
 * draws it and tells what is new by comparing it with the session before; a camera or a guide line is put into `session`.
 */
export class Planner implements ViewHost {
  session: Session = openSession({ levels: [newLevel('', 0)] })
  look: Look = {
    isDark: false,
    imperial: false,
    language: 'en-GB',
    quality: 1,
    editing: true,
    forceGrayBoxes: false,
    grayBoxes: new Set(),
  }
  readonly catalog: ProductCatalog
  readonly backups = new Backups()
  /** What this page has stored of the plan. */
  readonly plans = new Delivery<number>()
  tool: Tool
  dockMode: DockMode = 'pin'
  /** Events that the tutorial waits for. Each is told once, until the tutorial names new ones. */
  watched = new Set<TutorialKey>()
  /** The level before and after furniture stepped aside from walls that moved: the user may want that alone undone. */
  aside: { before: Level; after: Level } | undefined
  /** The UUID of the project that the first save makes. It stays when no answer comes: saving again makes no second one. */
  newProject: string = crypto.randomUUID()
  wasSignedOut = false
  userId: number | string | null | undefined
  /** The room that the user opened by itself. Work that is left in it is offered there again. */
  openedRoom: string | undefined
  /** The project of somebody else for which a new room is drawn. */
  proposedFor: number | string | undefined

  private readonly knob = new TurnKnob(this)
  private readonly distances = new Distances()
  private isMeasuring = false
  private readonly lens: Lens
  /** The drawing from above. */
  readonly flat: FlatView
  private scene?: Scene
  private draft: Doc | undefined
  private wasInView = true
  private cameraRests: ReturnType<typeof setTimeout> | undefined
  private size = { width: 0, height: 0 }

  constructor(
    readonly bridge: Bridge,
    readonly platform: Platform,
    private readonly parent: HTMLElement,
    /** The tool in hand whenever no other one is: it arranges what stands on the plan. */
    private readonly restingTool: (planner: Planner) => Tool,
  ) {
    this.tool = restingTool(this)
    this.catalog = new ProductCatalog(platform, ids => this.views.forEach(view => view.productsArrived(ids)))
    this.flat = new FlatView(this)
    parent.append(this.flat.element)
    this.lens = new Lens(parent)
    new ResizeObserver(() => this.resize()).observe(parent)
    this.resize()
  }

  // ---- What is open ----

  get doc() {
    return this.session.doc
  }
  get level(): Level {
    return levelOf(this.session, this.session.doc)
  }
  /** The level as it is drawn, with what is only tried on. */
  get shownLevel(): Level {
    return levelOf(this.session, this.draft ?? this.doc)
  }
  get room(): Room | undefined {
    return this.level.rooms.find(r => r.id === this.session.singleRoom)
  }
  /** All that may be stored: the plan without what is only tried on. */
  get decided(): Doc {
    const { tool, doc } = this.session
    return (this.tool.isTrial && tool?.before) || doc
  }
  readonly nameOf = (type: number) => roomNameIn(this.look.language)(type)

  set(session: Session, { byLevelCommand = false } = {}) {
    const before = this.session
    this.session = session
    this.draft = undefined
    if (before.selection.at(0)?.id !== session.selection.at(0)?.id) this.isMeasuring = false
    this.draw()
    this.report(before, byLevelCommand)
  }

  /** Changes the shown level in one step. `state` comes back when that is undone. */
  changeLevel(level: Level, more: Partial<Session> = {}, state?: Step['state']) {
    const doc = withLevel(this.doc, 'singleRoom' in more ? level : this.withOpenRoom(level))
    const next = change(this.session, doc, undefined, state)
    if (next !== this.session || Object.keys(more).length) this.set({ ...next, ...more })
  }

  /** Changes walls of the shown level. Furniture steps aside in the same step, but the user may put it back by itself. */
  changeWalls(level: Level) {
    const after = asideFromWalls(this.level, level, this.isOnWall)
    this.changeLevel(after)
    if (after === level) return
    this.aside = { before: level, after }
    this.bridge.notify('createNotification', { type: 'furnituresAutoMove' })
  }

  /** A room that is open by itself stays so when it is joined with a neighbour, whichever of the two is older. */
  private withOpenRoom(level: Level): Level {
    const { room } = this
    const joined = room && !level.rooms.some(({ id }) => id === room.id) && roomAt(level, room.inside)
    if (!joined) return level
    return { ...level, rooms: level.rooms.map(r => (r === joined ? { ...room, inside: joined.inside } : r)) }
  }

  /** Puts a room into the shown level in one step. */
  insertRoom(level: Level, { proposal }: Room) {
    const { basedOn = this.session.revision } = this.session
    // Whoever takes a proposed room back, even after they have saved it, decides about it again.
    this.changeLevel(level, {}, proposal === undefined ? undefined : { basedOn })
  }

  /** Adds something to the level in one step, selects it and brings it into view. */
  addTo(level: Level, thing: Thing | undefined) {
    this.changeLevel(level, { selection: thing ? [thing] : [] })
    if (thing) this.view.reveal(thing)
  }

  changeDoc(doc: Doc, levelAfter?: string) {
    this.set(change(this.session, doc, levelAfter), { byLevelCommand: true })
  }

  /** Replaces the plan without a step: what belongs to its opening can't be undone. */
  replaceDoc(doc: Doc) {
    this.set({ ...this.session, doc, saved: this.session.saved === this.session.doc ? doc : this.session.saved })
  }

  openLevel(id: string) {
    this.take(this.restingTool(this))
    const isOther = id !== this.level.id
    this.set({ ...this.session, currentLevel: id, singleRoom: undefined, selection: [] }, { byLevelCommand: true })
    if (!isOther) this.reportRooms()
    this.reportSteps()
    this.reframe()
  }

  openBackup({ newProject = this.newProject, ...copy }: Backup, proposal: Session['proposal']) {
    const { doc, revision, basedOn, base, currentLevel, singleRoom } = copy
    this.newProject = newProject
    const state = { doc, revision, basedOn, base, proposal, currentLevel, singleRoom }
    this.set({ ...this.session, ...state, undo: [], redo: [], selection: [] }, { byLevelCommand: true })
    this.view.reframe()
  }

  get backupKey(): BackupKey {
    const { projectID, proposal, singleRoom } = this.session
    return {
      projectID,
      proposedFor: this.proposedFor,
      intentUUID: proposal?.intentUUID,
      room: singleRoom === this.openedRoom ? singleRoom : undefined,
      userId: this.userId,
    }
  }

  /** Shows a change while the finger moves; the step comes when it lets go. */
  preview(level: Level | undefined, more: Partial<Session> = {}) {
    this.draft = level && withLevel(this.doc, level)
    this.session = { ...this.session, ...more }
    this.draw()
  }

  get isPreviewing(): boolean {
    return this.draft !== undefined
  }

  select(selection: Thing[]) {
    this.set({ ...this.session, selection })
  }

  step(way: 'undo' | 'redo') {
    this.set((way === 'undo' ? undo : redo)(this.session))
  }

  /** The walls with which new ones line up: those of this level and of the storey next to it. */
  get alignment(): Level {
    const { level } = this
    const neighbour = neighbourOf(this.doc, level)
    if (!neighbour) return level
    const own = (id: string) => `next ${id}`
    return {
      ...level,
      corners: [...level.corners, ...neighbour.corners.map(c => ({ ...c, id: own(c.id) }))],
      walls: [...level.walls, ...neighbour.walls.map(w => ({ ...w, id: own(w.id), from: own(w.from), to: own(w.to) }))],
    }
  }

  /** The room that a wall's side looks into. */
  roomOfSide(side: Side | undefined): Room | undefined {
    const faces = roomFaces(this.level)
    return side?.face && this.level.rooms.find(r => faces.get(r.id) === side.face)
  }

  /** While one room is edited by itself, the rest of the plan can't be touched. */
  readonly mayTouch = (thing: Thing) => mayTouch(this.level, this.session.singleRoom, thing)

  /** Where a product is placed: on the floor, on a wall, under the ceiling … */
  readonly placeOf = (product: Ref) => kindOf(this.catalog.find(product))?.place ?? 'floor'
  private readonly isOnWall = ({ product }: Item) => this.placeOf(product) === 'wall'
  readonly isHung = ({ product }: Item) => isHung(this.placeOf(product))

  /** A level with a piece moved or changed. What stands on it goes along, as far as it may be touched. */
  withItem(level: Level, item: Item): Level {
    const isReached = ({ id }: Item) => mayTouch(level, this.session.singleRoom, { type: 'item', id })
    return withItem(level, item, thing => this.isHung(thing) || !isReached(thing))
  }

  /**
   * The room that is meant when none is named: the one edited, else that of the selection, if it is in sight, else the
   * one in the middle of the view, and at last the largest one.
   */
  currentRoom(isMeant = (_room: Room) => true): Room | undefined {
    const { x, y } = this.view.centre()
    const faces = roomFaces(this.level)
    const areaOf = ({ id }: Room) => faces.get(id)?.area ?? 0
    const middle = roomAt(this.level, [x, y])
    const others = this.level.rooms.toSorted((a, b) => areaOf(b) - areaOf(a))
    return this.room ?? [this.selectedRoom(), middle, ...others].find(room => room && isMeant(room))
  }

  /** The room that is selected, or in which the selected thing is, if that is in sight. */
  selectedRoom(): Room | undefined {
    const [thing] = this.session.selection
    if (!thing || !this.view.anchor(thing)) return undefined
    const rooms = roomsOf(this.level, thing)
    return rooms.length === 1 ? rooms[0] : undefined
  }

  /** Shows the distances around the selected thing, wherever it goes, until another is selected. */
  measure(isMeasuring: boolean) {
    this.isMeasuring = isMeasuring
    this.draw()
  }

  private get measures(): Measure[] {
    const thing = this.isMeasuring && this.session.selection.at(0)
    return thing ? surroundings(this.shownLevel, thing) : []
  }

  /** Puts what lies over the solid views to the selected thing. */
  private placeOver() {
    this.knob.place(this.parent, this.view !== this.flat)
    const { look, measures, parent, scene, session, shownLevel, view } = this
    const id = session.selection.at(0)?.id
    const height =
      shownLevel.items.find(i => i.id === id)?.pos.z ?? shownLevel.openings.find(o => o.id === id)?.altitude
    this.distances.place(parent, view === scene ? scene : undefined, look, measures, height ?? 0)
  }

  // ---- Views ----

  get view(): View {
    return isSolid(this.session.camera) && this.scene ? this.scene : this.flat
  }
  get views(): View[] {
    return this.scene ? [this.flat, this.scene] : [this.flat]
  }

  /** The 3D view is made when first needed, as it holds a graphics context and all solid shapes. */
  solid(): Scene {
    const scene = this.scene ?? createScene(this)
    if (!this.scene) scene.resize(this.size.width, this.size.height, devicePixelRatio)
    this.scene = scene
    return scene
  }

  switchView(mode: ViewMode, isStudio = false) {
    const camera = { ...this.session.camera, mode, isStudio }
    // The plan may have grown since it was last seen in space: it is fitted as it is now.
    if (isSolid(camera) && this.scene && this.view !== this.scene) this.drawOn(this.scene)
    if (isSolid(camera)) this.solid().setMode(mode === 2 ? 'walk' : mode === 1 ? 'space' : 'above', isStudio)
    const before = this.view
    const wasWalking = before === this.scene && this.session.camera.mode === 2
    this.session = { ...this.session, camera }
    if (this.view !== before) {
      this.parent.replaceChildren(this.view.element)
      this.resize()
    }
    this.draw()
    // What hangs on a wall that gives way would be out of sight.
    const [selected] = this.session.selection
    if (mode === 1 && !isStudio && selected) this.view.reveal(selected)
    if (mode === 2 && !isStudio && selected && !wasWalking) this.solid().visit(selected)
    this.bridge.notify('changeViewMode', { viewMode: mode })
    sendToolbar(this)
    this.happened('ChangeViewController')
  }

  private drawOn(view: View) {
    const { room } = this.tool
    const guides = [...this.session.guides, ...this.measures]
    view.show(this.draft ?? this.doc, { ...this.session, guides, ...(room && { singleRoom: room }) })
  }

  draw() {
    this.drawOn(this.view)
    this.placeOver()
  }

  /** Resolves once the plan is on the screen, with its furniture unless the network is slow. */
  async drawn(): Promise<void> {
    this.draw()
    const frame = () => new Promise(resolve => requestAnimationFrame(resolve))
    const complete = async () => {
      await frame()
      await this.catalog.idle()
      await this.view.settled?.()
    }
    await Promise.race([complete(), new Promise(resolve => setTimeout(resolve, 3000))])
    this.views.forEach(view => view.uncover?.())
    await frame()
  }

  /** The device runs short of memory: what can be made again is dropped. */
  freeMemory() {
    if (this.view === this.scene) return this.scene.freeMemory()
    if (!this.scene) return
    this.scene.dispose()
    this.scene = undefined
  }

  reframe() {
    this.view.reframe(this.tool.movedUp)
    this.cameraChanged()
  }

  changeLook(look: Partial<Look>) {
    this.look = { ...this.look, ...look }
    document.documentElement.dataset.theme = this.look.isDark ? 'dark' : 'light'
    this.views.forEach(view => view.lookChanged())
    this.placeOver()
  }

  private resize() {
    const { clientWidth: width, clientHeight: height } = this.parent
    if (!width || !height) return
    const isFirst = !this.size.width
    this.size = { width, height }
    this.views.forEach(view => view.resize(width, height, devicePixelRatio))
    if (isFirst) this.view.reframe()
    this.placeOver()
    sendToolbar(this)
  }

  ratioOf({ x, y }: { x: number; y: number }) {
    return { x: x / this.size.width, y: y / this.size.height }
  }

  // ---- Fingers: the tool in hand decides ----

  tapped(hit: Hit | undefined, at: Point) {
    this.tool.tapped?.(hit, at)
  }
  grabbed(hit: Hit | undefined, at: Point) {
    const isTaken = this.tool.grabbed?.(hit, at) ?? false
    if (isTaken) this.magnify(at)
    return isTaken
  }
  dragged(at: Point) {
    this.tool.dragged?.(at)
    this.magnify(at)
  }
  private magnify(at: Point) {
    if (this.tool.isPrecise && at.pointer === 'touch') this.lens.follow(at, this.view.element)
  }
  dropped(cancelled: boolean) {
    this.lens.hide()
    this.tool.dropped?.(cancelled)
  }
  cameraChanged() {
    this.placeOver()
    const isInView = this.view.isPlanInView()
    if (isInView !== this.wasInView) this.bridge.event('PlannerReframer', { shouldDisplayReframer: !isInView })
    this.wasInView = isInView
    if (!this.session.selection.length) return
    // The bar hides while the plan moves under it, and comes back where its thing has come to rest.
    if (!this.cameraRests) sendToolbar(this, true)
    clearTimeout(this.cameraRests)
    this.cameraRests = setTimeout(() => {
      this.cameraRests = undefined
      sendToolbar(this)
    }, 160)
  }

  /** Lets the tool in hand go, keeping what it did. */
  take(tool: Tool) {
    this.tool.leave?.()
    this.tool = tool
  }
  putDown() {
    this.tool = this.restingTool(this)
  }

  // ---- What the app hears ----

  /** For its statistics: what was done by touch, with which product, in which kind of room. */
  productAction(action: string, { ref }: ProductInfo) {
    const productEventData = {
      action,
      dbId: ref.dbId,
      isUserProduct: ref.type.startsWith('userProduct'),
      cellType: String(this.currentRoom()?.type ?? 0),
      sourceType: 'planner',
    }
    this.bridge.notify('sendProductActionEvent', { productEventData })
  }

  happened(key: TutorialKey) {
    if (!this.watched.has(key)) return
    this.watched.clear()
    this.bridge.event('PlannerOnboarding', { type: 'nextStep' })
  }

  levelEntries(): PlannerLevelEntry[] {
    return this.doc.levels.map(({ id, name, levelNumber }, index) => ({
      index,
      name,
      levelNumber,
      isCurrent: id === this.session.currentLevel,
    }))
  }

  /** All that the app shows of the open plan: at its start, and whenever the level changes. */
  announce() {
    this.reportRooms()
    this.reportSteps()
  }

  private report(before: Session, byLevelCommand: boolean) {
    const { session } = this
    const former = levelOf(before, before.doc)
    const { level } = this
    if (before.doc !== session.doc || before.saved !== session.saved || before.undo !== session.undo) this.reportSteps()
    const isOther = (entries: Session) => entries.doc.levels.map(l => l.id).join() + entries.currentLevel
    if (!byLevelCommand && isOther(before) !== isOther(session))
      this.bridge.event('ChangeLevelTransaction', this.levelEntries())
    if (
      former.id !== level.id ||
      before.singleRoom !== session.singleRoom ||
      former.rooms.length !== level.rooms.length
    )
      this.reportRooms()
    if (session.singleRoom && former !== level) this.reportRoom()
    // The app shows a tool's selection in a layer of the tool's own.
    if (
      !(before.tool && session.tool) &&
      (before.selection !== session.selection || (former !== level && session.selection.length))
    )
      sendSelection(this)
    if (session.tool && before.doc !== session.doc) this.tool.changed?.()
  }

  reportSteps() {
    const { undo: back, redo: forth } = this.session
    this.bridge.notify('undoRedoStateChanged', {
      undoStackLength: back.length,
      redoStackLength: forth.length,
      filterUndoLength: unsavedSteps(this.session),
      // A plan of which nothing is stored is worth saving without a single step.
      forceCanSave: !this.session.saved,
    })
  }

  private reportRooms() {
    this.bridge.event('UpdateLevelEditor', {
      actualRoomCount: this.session.singleRoom ? 1 : this.level.rooms.filter(r => !isOutdoor(r.type)).length,
    })
  }

  reportRoom() {
    const { room } = this
    if (room)
      this.bridge.event('InputParamsUpdate', {
        roomType: room.type,
        areaFloor: areaFloorOf(this.level, room.id),
        roomUUID: room.id,
      })
  }
}

const isSolid = ({ mode, isStudio }: Camera) => mode === 1 || mode === 2 || (mode === 0 && Boolean(isStudio))
