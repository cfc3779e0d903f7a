/*
 * Builds the demo projects with their pictures, proposals and one conversation, and returns them
 * as one seed for the data store. Drafts in the lists are first matched with photographs, which
 * replace their plans; then each draft becomes a project record, and its media are made from the
 * rooms cut out of its plan. Project ids count up from the number of projects already added, and
 * media ids are derived from them, so the order of the drafts decides the ids. The first draft
 * must stay first: the conversation and the proposals are attached to it.
 */
import { loadProducts } from './catalog'
import { cellOf } from './cells'
import { filmOf, isFilmed, walks } from './films'
import { homePanorama, homePhotoOf, isThere } from './homes'
import { uuidOf } from './ids'
import { pictureOf } from './models'
import { panoramas } from './panoramas'
import { photos, type Photo } from './photos'
import { photoPlan, seedPlan } from './plans'
import { nameIn } from './tags'
import { daysAgo } from './time'
import type { Intent, MediaMeta, Review } from '../../app/services/api/types'
import { cutOut, withFreeIds } from '../../engine/plan/cut'
import type { Item, Level, RoomCut } from '../../engine/plan/types'
import { canonical } from '../services/projects/names'
import { summaryOf } from '../services/projects/planSummary'
import type { Data, StoredIntent, StoredMedia, StoredProject } from '../services/records'

type Seed = Pick<Data, 'projects' | 'medias' | 'intents' | 'conversations'>

/**
 * Owner, name, plan, days since the last change, and what is special about it. `rooms`: a photograph of one of these
 * types takes the plan's place, that of `wish` if there is one.
 */
interface Draft {
  owner: number
  name: string
  /**
   * With null the project gets no media and no plan summary. Otherwise it is a name that
   * `seedPlan` turns into levels and rooms, and its first word also decides how many rooms are
   * pictured.
   */
  plan: string | null
  rooms?: number[]
  wish?: string
  /**
   * May be a fraction: 0.1 is a little over two hours ago. The creation date is put 30 days before
   * it.
   */
  age: number
  /**
   * Spread over the finished record last, so a value here wins over the defaults in `add`, also
   * over likes and views.
   */
  more?: Partial<StoredProject>
  /**
   * 'rooms' is the default. 'failed' gives at most two pictures, with the status 'error', and
   * 'none' gives no media at all.
   */
  pictures?: 'rooms' | 'all kinds' | 'failed' | 'none'
  published?: boolean
  /**
   * False leaves the project's image null. When it is not given, the image is the first finished
   * still, or the default thumbnail if there is none.
   */
  cover?: boolean
  /**
   * Filled in by `photographed` together with `plan` and `published`; the lists of drafts leave it
   * out.
   */
  photo?: Photo
}

const emma: Draft[] = [
  {
    owner: 101,
    name: 'Riverside flat',
    plan: 'family-1',
    age: 0.1,
    pictures: 'all kinds',
    more: {
      description: 'Our home from next spring: warm colours, room to cook together, a quiet place to work.',
      projectTypeID: 1,
      projectBuildingTypeID: 1,
      conversationID: 700001,
      collaborators: [
        { userId: 102, status: 'Approved' },
        { userId: 103, status: 'Pending' },
        { userId: 111, status: 'Refused' },
        { userId: 114, status: 'Removed' },
      ],
    },
  },
  {
    owner: 101,
    name: 'House on the hill',
    plan: 'house-2',
    age: 1,
    more: { projectTypeID: 2, projectBuildingTypeID: 2 },
  },
  {
    owner: 101,
    name: 'Garden studio',
    plan: 'studio-3',
    rooms: [15],
    wish: 'winterGarden-bohochic',
    age: 2,
    more: { private: true, projectTypeID: 3 },
  },
  { owner: 101, name: 'View of the sea', plan: 'flat-4', rooms: [4], wish: 'seaLight', age: 3 },
  {
    owner: 101,
    name: 'Reading room',
    plan: 'room-5',
    rooms: [14, 15],
    wish: 'library',
    age: 4,
    more: { projectTypeID: 1 },
  },
  { owner: 101, name: 'Empty plot', plan: 'empty-0', age: 6, pictures: 'none', cover: false },
  { owner: 101, name: 'Roof terrace', plan: 'terrace-1', rooms: [31], wish: 'terrace', age: 8 },
  { owner: 101, name: 'First sketch', plan: null, age: 9, pictures: 'none', cover: false },
  { owner: 101, name: 'Attic conversion', plan: 'studio-6', age: 11, pictures: 'failed', cover: false },
  ...named(
    [
      'Lakeside cabin 15',
      'Baker Street flat 15',
      'Guest wing 10 4',
      'Grandma’s kitchen >cottageKitchen 12',
      'Loft with a piano >pianoCorner 15',
      'Summer house >gardenDoors 15',
      'Home office 18',
      'Twin bedroom >twinBeds 10 4',
      'Corner café 6 7 12',
      'Winter garden >winterGarden-tropical 15',
      'Old town flat >mouldings-contemporary 15',
      'Music room >musicRoom 8 15',
      'Tiny house 1 4',
      'Family kitchen >islandKitchen 12',
      'Studio for two 15',
      'Courtyard flat 7 15',
      'Weekend place >cornerLight 15',
      'New nursery >nursery 17 4',
    ],
    (i): Draft => ({
      owner: 101,
      name: '',
      plan: `${['flat', 'studio', 'family', 'kitchen', 'bedroom', 'room'][i % 6]}-${i + 7}`,
      age: 14 + i * 9,
      more: { projectTypeID: (i % 5) as 0, projectBuildingTypeID: (i % 4) as 0 },
    }),
  ),
]

/**
 * Projects of others that the user 101 takes part in. The owners rotate through four ids, and the
 * fourth and tenth invitations are still pending.
 */
const shared = named(
  [
    'Canal apartment 15',
    'Vineyard house >diningBeyond 7 15',
    'Workshop >garage 18',
    'Market hall flat 12',
    'Seaside rental >gardenCorner 4',
    'Co-working floor 18',
    'Mountain refuge >fireChair 15',
    'Gallery >pictureWall 11 15',
    'Student flat 4',
    'Waiting room 11 15',
    'Boat house >bayTalk-coastal 15',
    'City pied-à-terre >nightcap 15',
    'Tea room 6 7',
    'Artist’s loft >ribbonWindow 15',
    'Orchard cottage 12',
  ],
  (i): Draft => ({
    owner: [102, 110, 111, 113][i % 4],
    name: '',
    plan: `${['flat', 'family', 'studio'][i % 3]}-${i + 40}`,
    age: 1.5 + i * 7,
    more: {
      collaborators: [
        { userId: 101, status: i === 3 || i === 9 ? 'Pending' : 'Approved' },
        // More than a card has room for.
        ...(i === 1 ? [111, 113].map(userId => ({ userId, status: 'Approved' as const })) : []),
      ],
    },
  }),
)

/**
 * Reads "Twin bedroom >twinBeds 10 4": the name of a project, the photographed room that it prefers, and the types of
 * room that suit it.
 */
function named(texts: string[], draft: (i: number) => Draft): Draft[] {
  return texts.map((text, i) => {
    // The name is matched lazily, so all numbers at the end count as room types: "Corner café 6 7
    // 12" gives the name "Corner café" and the rooms 6, 7 and 12. The wish is optional and can't
    // contain spaces. A text without a number at its end doesn't match and gets an empty name and
    // the room type 0.
    const [, name = '', wish, rooms = ''] = /^(.*?)(?: >(\S+))?((?: \d+)+)$/.exec(text) ?? []
    // The parsed values come after the draft's own, because the drafts made by the callback have
    // an empty name.
    return { ...draft(i), name, wish, rooms: rooms.trim().split(' ').map(Number) }
  })
}

const others: Draft[] = [
  {
    owner: 102,
    name: 'Maison des pins',
    plan: 'family-90',
    rooms: [15],
    wish: 'daybed',
    age: 5,
    more: { projectTypeID: 2 },
  },
  { owner: 103, name: 'Brooklyn loft', plan: 'flat-91', rooms: [15], wish: 'loft-industrial', age: 7 },
  { owner: 105, name: 'Casa azul', plan: 'studio-92', rooms: [15], wish: 'sunPatch', age: 20 },
  { owner: 106, name: 'Piso de Marta', plan: 'flat-93', rooms: [15], age: 12 },
]

/**
 * Gives each photograph to one project. Projects with a name choose first; the others are named after what their
 * photograph shows.
 */
function photographed(drafts: Draft[]): Draft[] {
  // A copy, since `take` removes photographs from it and the list that `photos` returns must keep
  // them.
  const left = [...photos()],
    liked = (i: number) => ({ nbLike: 20 + ((i * 23) % 140), nbViews: 500 + ((i * 911) % 6000) })
  const take = (suits: (photo: Photo) => boolean) => {
    // Without the check for -1, `splice` would count from the end and hand out the last
    // photograph.
    const at = left.findIndex(suits)
    return at < 0 ? undefined : left.splice(at, 1)[0]
  }
  // All wishes are served in a pass of their own. In a single pass, a project that only names room
  // types could take the photograph that a later one wishes for. A wish is the beginning of a
  // shot's id, so "winterGarden-tropical" is narrower than "winterGarden" would be.
  const wished = drafts.map(({ wish }) => (wish ? take(({ shot }) => shot.id.startsWith(wish)) : undefined))
  const chosen = drafts.map((draft, i): Draft => {
    // A wish that found nothing falls back to the room types. A draft without `rooms` matches no
    // photograph here and keeps its own plan.
    const found = wished[i] ?? take(({ shot }) => draft.rooms?.includes(shot.type) === true)
    if (!found) return draft
    const { shot } = found
    // The plan is replaced by that of the photograph, so that the rooms and things in the project
    // fit its picture. Likes and views come before the draft's own `more`, which may override
    // them.
    return {
      ...draft,
      plan: photoPlan(shot.id),
      published: !draft.more?.private,
      photo: found,
      more: { ...liked(i), ...draft.more },
    }
  })
  // Holds the names of all drafts, also of those without a photograph, and grows with each new
  // name below, so that generated names don't repeat.
  const names = new Set(drafts.map(({ name }) => name)),
    people = ['Iris', 'Theo', 'Maya', 'Hugo', 'Lena', 'Lucas']
  const rest = left.map((photo, i): Draft => {
    const { shot } = photo
    // The list of people starts one further for each photograph: for the third one, `i` is 2 and
    // the list begins with Maya and ends with Theo. Names that clash thus don't all go to the same
    // person.
    const room = shot.name.toLowerCase(),
      owners = [...people.slice(i % 6), ...people.slice(0, i % 6)]
    // Tries the style with the room first, then each person's room. If all seven are taken, the
    // plain name of the shot is used, even if it occurs already.
    const name =
      [`${nameIn(shot.interior.tag, 2)} ${room}`, ...owners.map(owner => `${owner}’s ${room}`)].find(
        text => !names.has(text),
      ) ?? shot.name
    names.add(name)
    return {
      owner: [110, 111, 112, 113, 114, 102][i % 6],
      name,
      plan: photoPlan(shot.id),
      age: 0.2 + i * 1.7,
      published: true,
      photo,
      more: { private: i === 5, ...liked(i + 3) },
    }
  })
  return [...chosen, ...rest]
}

export function projectSeed(): Seed {
  const seed: Seed = { projects: [], medias: [], intents: [], conversations: [] }
  // Photographs must be given out over all lists at once, so that no two projects get the same
  // one. The order of the lists also fixes the project ids: a draft inserted in the middle shifts
  // the ids of all that follow.
  for (const draft of photographed([...emma, ...shared, ...others])) add(seed, draft)
  // The first draft names neither a wish nor room types, so it keeps its plan "family-1". The
  // proposals rely on the rooms of that plan, and the conversation's id must equal the
  // `conversationID` in that draft.
  const [home] = seed.projects
  seed.intents = proposals(home, seed.medias)
  seed.conversations = [
    {
      id: 700001,
      projectID: home.projectID,
      title: home.projectName,
      members: [101, 102],
      messages: [
        {
          userId: 102,
          text: 'I tried the sofa under the window. More light for the plants!',
          date: daysAgo(2),
          media: [],
        },
        { userId: 101, text: 'Love it. Shall we keep the green armchair?', date: daysAgo(1.9), media: [] },
      ],
    },
  ]
  return seed
}

function add(seed: Seed, { owner, name, plan, age, more, pictures = 'rooms', published, cover = true, photo }: Draft) {
  // The first project gets 500001. The id has to be read before the project is pushed, as it
  // depends on the length of the list.
  const projectID = 500_001 + seed.projects.length
  const projectUUID = uuidOf(`project ${projectID}`)
  const medias = plan ? mediasOf({ projectID, plan, age, pictures, isPublished: published, photo }) : []
  // Only finished stills can be the cover; panoramas, films and failed pictures are passed over.
  const main = medias.find(({ typeMediaID, status }) => typeMediaID === 2 && status === 'success')
  seed.medias.push(...medias)
  seed.projects.push({
    projectID,
    projectUUID,
    projectName: name,
    nameCanonical: canonical(name),
    ownerId: owner,
    description: null,
    image: cover ? `/data/rovelleProjects/${projectUUID}/${main?.path ?? 'images/thumbnails/default.jpg'}` : null,
    dateCreation: daysAgo(age + 30),
    dateUpdate: daysAgo(age),
    private: false,
    nbLike: 0,
    nbViews: Math.round(age * 3),
    projectTypeID: 0,
    projectBuildingTypeID: 1,
    conversationID: null,
    collaborators: [],
    metadata: plan ? summaryOf(seedPlan(plan)) : null,
    seedPlan: plan,
    revision: 1,
    ...more,
  })
}

// ---- Pictures ----

interface Shooting {
  projectID: number
  plan: string
  age: number
  pictures: Draft['pictures']
  isPublished?: boolean
  photo: Draft['photo']
}
interface Place {
  level: Level
  levelIndex: number
  cut: RoomCut
}

/** Living rooms are photographed first, cellars last. */
const ranks = [15, 4, 12, 7, 18, 17, 10, 3]
/**
 * Types that aren't listed get 8, the length of the list, and come after the listed ones. The -1
 * of `indexOf` would put them first. Rooms of equal rank keep the order of the plan, because
 * sorting is stable.
 */
const rankOf = ({ cut }: Place) => (ranks.includes(cut.room.type) ? ranks.indexOf(cut.room.type) : ranks.length)

/**
 * `photograph` compares its size with this very object, so another object with the same numbers
 * counts as a different size.
 */
const wide = { width: 1200, height: 800 }
const resolutions: Record<Photo['shot']['camera']['shape'], [number, number]> = {
  wide: [1920, 1280],
  tall: [1280, 1920],
  square: [1280, 1280],
}

function mediasOf({ projectID, plan, age, pictures, isPublished, photo }: Shooting): StoredMedia[] {
  if (pictures === 'none') return []
  // With a photograph, every room of the plan is kept, also types such as terraces (31) that are
  // left out otherwise. Rooms for which `cutOut` gives nothing are dropped.
  const places = seedPlan(plan)
    .levels.flatMap((level, levelIndex) =>
      level.rooms
        .filter(({ type }) => photo ?? (type < 30 && type !== 11))
        .flatMap((room): Place[] => {
          const cut = cutOut(level, room.id)
          return cut ? [{ level, levelIndex, cut }] : []
        }),
    )
    .sort((a, b) => rankOf(a) - rankOf(b))
  // Shared by all the helpers below, so the order in which media are made decides their ids and
  // dates.
  let count = 0
  // Makes one record with defaults that `more` may override. A picture is drawn only if `more` has
  // no `picture` key at all: passing `picture: undefined` is how the drawings and the default
  // thumbnail below go without one.
  const media = (
    typeMediaID: StoredMedia['typeMediaID'],
    { cut }: Place,
    more: Partial<StoredMedia> = {},
  ): StoredMedia => {
    // Project 500001 numbers its media 50000100, 50000101 and so on. Beyond 100 media, the ids
    // would run into those of the next project. The creation date uses the count after this step,
    // so each further picture is dated 0.04 days earlier.
    const id = projectID * 100 + count++
    return {
      id,
      projectID,
      typeMediaID,
      creationDate: daysAgo(age + count * 0.04),
      name: cut.room.name,
      path: `images/renders/${hidden(id)}.jpg`,
      status: 'success',
      metadata: null,
      views: (id * 37) % 900,
      staffPick: false,
      roomId: cut.room.id,
      ...('picture' in more ? {} : { picture: pictureOf(cut, wide, 0).file }),
      ...more,
    }
  }
  const photograph = (place: Place, more: MediaMeta = {}, size = wide, way = 0): StoredMedia => {
    // The project's photograph comes first, then a photograph of the home's room, but only in the
    // standard size, and last a drawn picture. `size` and `way` matter only for the drawn one.
    const { file, things } =
      photo ?? (size === wide ? homePhotoOf(place.cut.room.id) : undefined) ?? pictureOf(place.cut, size, way)
    // `count` is read here before `media` raises it. The first picture of a published project is
    // thus a staff pick if the project's id is even.
    const taken = media(2, place, {
      picture: file,
      isPublished,
      staffPick: isPublished === true && (projectID + count) % 2 === 0,
    })
    // Added in a second step because it needs the path and id that `media` has assigned. `more`
    // comes last, so a caller can also clear a value, as with `offerId: undefined`.
    return {
      ...taken,
      metadata: {
        offerId: '9',
        media: taken.path,
        resolution: resolutions[photo?.shot.camera.shape ?? 'wide'],
        levelIndex: place.levelIndex,
        frustumData: { frustumCells: [cellOf(place.cut, place.levelIndex, things, capabilityOf(taken.id))] },
        ...more,
      },
    }
  }
  if (pictures === 'failed') return places.slice(0, 2).map(place => ({ ...photograph(place), status: 'error' }))
  // whole homes show three rooms, single rooms only their best picture
  const taken = places
    .slice(0, /^(family|house)/.test(plan) ? 3 : 1)
    .map(place => photograph(place, undefined, wide, projectID % 2))

  // `second` is undefined in a plan with a single room. It is used only for 'all kinds', so a
  // project with that setting needs at least two rooms that can be pictured.
  const [main, second] = places
  const panorama = (picture: string, more: Partial<StoredMedia> = {}) => {
    const folder = `images/360/${hidden(projectID)}`
    const [photosphere, gallery, krpanoTour, stereo360Left, stereo360Right] = [
      'photosphere',
      'gallery',
      'tour',
      'left',
      'right',
    ].map(name => `${folder}/${name}.jpg`)
    return media(1, main, {
      name: '360° view',
      picture,
      path: photosphere,
      metadata: {
        photosphere,
        gallery,
        krpanoTour,
        stereo360Left,
        stereo360Right,
        media: photosphere,
        offerId: '12',
        resolution: [4096, 2048],
        levelIndex: 0,
      },
      ...more,
    })
  }
  const walk = (path: string, more: Partial<StoredMedia> = {}) =>
    media(7, main, {
      name: 'A walk through',
      path,
      picture: photo?.file,
      metadata: {
        duration: 6000,
        preview: path.replace('.mp4', '.jpg'),
        resolution: [1280, 720],
        levelIndex: 0,
        offerId: '1',
      },
      ...more,
    })
  // Panoramas and films belong to a photographed room and find their project by its plan, not by
  // its id.
  const around = panoramas().find(({ shot }) => photoPlan(shot.id) === plan)
  if (around) taken.push(panorama(around.file, { isPublished, staffPick: true }))
  const walked = walks.find(({ room }) => photoPlan(room) === plan && isFilmed(room))
  if (walked) taken.push(walk(filmOf(walked.room), { isPublished, staffPick: true }))
  // A few pictures were never analysed.
  if (projectID % 40 === 0 && photo) taken[0].metadata = { offerId: '9', resolution: [1920, 1280], levelIndex: 0 }
  if (pictures !== 'all kinds') return taken

  const high: MediaMeta = { quality: 'High', resolution: [1920, 1280] }
  // One example of each further type and state. The finished stills stay in front, so `add` still
  // picks the best room as cover and not one that is waiting or has failed.
  return [
    ...taken,
    // this picture is from the time before pictures were ordered by offer
    photograph(second, { offerId: undefined, resolution: [1280, 853], quality: 'Medium' }),
    photograph(main, { resolution: [1080, 1920], quality: 'FourK' }, { width: 1080, height: 1620 }, 1),
    photograph(second, { resolution: [1440, 1440], levelIndex: null }, { width: 1200, height: 1200 }, 1),
    ...(plan === 'family-1' && isThere(homePanorama().file) ? [panorama(homePanorama().file)] : []),
    media(3, second, { name: 'Snapshot', metadata: { quality: 'Low', resolution: [1280, 720] } }),
    media(4, main, { name: 'Ground floor', picture: undefined, drawnFrom: plan, metadata: { levelIndex: 0 } }),
    media(5, main, {
      name: null,
      picture: undefined,
      path: 'images/thumbnails/default.jpg',
      metadata: { updateDate: daysAgo(age), levelIndex: 0 },
    }),
    media(6, main, { name: 'From above', metadata: { offerId: '11', levelIndex: 0, resolution: [1920, 1920] } }),
    media(2, main, { name: 'Still rendering', status: 'processing', metadata: high }),
    media(2, main, { name: 'Waiting', status: 'inQueue', metadata: high }),
    media(2, main, { name: 'Failed', status: 'error', metadata: high }),
  ]
}

/** Names a file so that nobody can guess its address from those of other pictures. */
const hidden = (id: number) => uuidOf(`${salt} ${id}`)
/**
 * Drawn anew whenever the module loads, so the paths made with `hidden` change from run to run,
 * while the ids of projects and media stay the same.
 */
const salt = crypto.randomUUID()

/** How well others can furnish a room like the one in the picture; some pictures show too little for it. */
const capabilityOf = (id: number) => (id % 9 === 0 ? 0.05 : 0.3 + (id % 7) / 10)

// ---- Proposals of collaborators ----

function proposals(
  { projectID, projectUUID, seedPlan: plan }: StoredProject,
  medias: readonly StoredMedia[],
): StoredIntent[] {
  // Proposals concern only the first level. Their rooms are given by position, up to 5, so the
  // plan needs at least six rooms there.
  const [level] = seedPlan(plan ?? '').levels
  const base = (
    room: number,
    title: string,
    reviewStatus: Review,
    more: Partial<NonNullable<Intent['metaContent']['SCdata']>> = {},
    /** Kinds of things that the author of the proposal leaves out. */
    gone = /^$/,
  ): StoredIntent => {
    const { id: currentUUID, name, type: typeID } = level.rooms[room]
    const cut = cutOut(level, currentUUID)
    // Derived from the title, so two proposals must not have the same one.
    const id = uuidOf(`proposal ${title}`)
    const summary = summaryOf({ levels: [level] }).levels[0].rooms.find(other => other.id === currentUUID)
    // Only some rooms of a home are pictured. For the others nothing is found and the thumbnail is
    // null.
    const picture = medias.find(({ roomId, typeMediaID }) => roomId === currentUUID && typeMediaID === 2)
    // `begun` keeps the room as it was and `plan` is a copy without the things that `gone`
    // matches, so the two can be compared. For the first proposal, they differ by the bookcases.
    return {
      id,
      userID: 102,
      projectID,
      dateCreation: daysAgo(6),
      dateUpdate: daysAgo(2),
      metaContent: {
        currentUUID,
        designIntentUUID: id,
        name,
        typeID,
        areaFloor: summary?.areaFloor ?? 1,
        furnitures: summary?.furnitures ?? [],
        levelUUID: level.id,
        status: 'updateRoom',
        plan: cut && { ...cut, items: cut.items.filter(item => !gone.test(kindOf(item))) },
        begun: cut,
        SCdata: {
          title,
          description: title,
          reviewStatus,
          thumbnail: picture ? `/data/rovelleProjects/${projectUUID}/${picture.path}` : null,
          userID: 102,
          viewpoint: null,
          reviewHistory: [],
          ...more,
        },
      },
    }
  }
  const plain = base(5, 'Plain room', 'pending')
  // `base` adds review data in every case. Without it, this is a changed room that nobody was
  // asked to review, and its title survives only in its id.
  delete plain.metaContent.SCdata
  return [
    base(
      0,
      'The books move to the office',
      'pending',
      {
        reviewHistory: [
          {
            userID: 101,
            statuses: ['pending', 'refused'],
            date: daysAgo(4),
            message: 'And where do the books go?',
            changes: null,
          },
          {
            userID: 102,
            statuses: ['refused', 'pending'],
            date: daysAgo(2),
            message: null,
            changes: { description: ['No bookcase between the doors', 'The books move to the office'] },
          },
        ],
      },
      /bookcase/,
    ),
    base(2, 'Island kitchen', 'accepted'),
    asNew(level, base(4, 'A room for guests', 'acceptedToMergeLater'), 'Guest room'),
    base(4, 'No plants where we sleep', 'refused', {}, /plant/),
    plain,
  ]
}

/** The room of a proposal as one that isn't in the home yet. */
function asNew(home: Level, { metaContent, ...intent }: StoredIntent, name: string): StoredIntent {
  const id = uuidOf(name)
  // The cast relies on the room having been cut out: if `plan` were undefined, taking it apart
  // would throw.
  const { room, ...contents } = metaContent.plan as RoomCut
  // Its things are others than those of the room that it copies.
  const plan = withFreeIds(home, { ...contents, room: { ...room, id, name } })
  // The id must be the same here and in the plan's room. `begun` is cleared because a new room has
  // no earlier state in the home. The review data and the proposal's own id are kept.
  return {
    ...intent,
    metaContent: { ...metaContent, currentUUID: id, name, status: 'addRoom', begun: undefined, plan },
  }
}

/**
 * Looks up the kind that builds a thing by the product it refers to. The patterns of `gone` match
 * any part of it, so /plant/ covers each kind with "plant" in its name.
 */
const kindOf = ({ product }: Item) =>
  loadProducts().find(({ productID }) => productID === product.dbId)?.shape?.kind ?? ''
