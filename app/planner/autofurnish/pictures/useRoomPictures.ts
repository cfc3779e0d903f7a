import { type NavigationProp, useFocusEffect, useNavigation } from '@react-navigation/core'
import { useCallback, useEffect, useLayoutEffect, useState } from 'react'

import { useSemanticSearchHqr } from '@/models/search/useSemanticSearch'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { roomNameOf } from '@/plannerHost/plannerInputs'
import { Logger } from '@/services/Logger'
import { settings } from '@/services/settings'

import { type ChosenPicture, furnishingOf } from '../FurnishingRun'
import type { FlowRoutes } from '../flow/flowRoutes'
import { trackFurnishing } from '../trackFurnishing'

const suitable = {
  // Pictures that show less of their room than this can't serve as a model.
  autoFurnishCapability: 0.1,
  collectionName: `RVL_SEARCH_AUTOFURNISH_${settings.autofurnishCollection.replaceAll('-', '_')}`,
  outputFields: ['roomVector', 'autoFurnishCapability'],
}

/** Filters for pictures that suit the room. The user can remove each of them. */
export interface RoomFilters {
  roomType?: number
  /** Square metres. */
  areaMax?: number
}

/** Finds pictures by what the user says, and keeps those that they choose. For observers. */
export function useRoomPictures() {
  const navigation = useNavigation<NavigationProp<FlowRoutes>>()
  const planner = usePlannerServices()
  const { plannerTemp, plannerInputs, setMode } = planner
  const run = furnishingOf(planner)
  const found = useSemanticSearchHqr()
  const [room] = useState(() => {
    const { roomType, areaFloor, roomUUID } = plannerTemp.autoFurnish
    return {
      roomType: roomType ?? plannerInputs.roomType,
      areaFloor: areaFloor ?? plannerInputs.areaFloor,
      roomUUID: roomUUID ?? plannerInputs.roomUUID,
    }
  })
  const [filters, setFilters] = useState<RoomFilters>({
    roomType: room.roomType || undefined,
    areaMax: room.areaFloor || undefined,
  })
  const [text, setText] = useState(plannerTemp.autoFurnish.semanticPrompt ?? '')
  const [hasAsked, setAsked] = useState(text.trim() !== '')
  const [chosen, setChosen] = useState(plannerTemp.autoFurnish.images)

  // Starts the search before anything is drawn, so that the screen opens with its loading state.
  useLayoutEffect(() => {
    Logger.devLog('Search medias (semantic)', `roomType:${room.roomType}`, `maxFloorArea:${room.areaFloor}`)
    const likeTheRoom = room.roomType ? roomNameOf(room.roomType) : 'living room'
    void found.search(text.trim() || likeTheRoom, { ...suitable, ...filters })
    // eslint-disable-next-line react-hooks/exhaustive-deps -- once, with what the screen opens with
  }, [])
  // Screens that led here are removed, so that Back doesn't return to them.
  useEffect(() => {
    const { routes, ...state } = navigation.getState()
    if (routes.length > 1) navigation.reset({ ...state, index: 0, routes: routes.slice(-1) })
  }, [navigation])
  useFocusEffect(
    useCallback(() => {
      run.end(false)
      setMode('prepareAutofurnish')
    }, [run, setMode]),
  )

  function choose(images: ChosenPicture[]) {
    plannerTemp.autoFurnish.images = images
    setChosen(images)
  }
  function search(said = text, within = filters) {
    const prompt = said.trim()
    if (!prompt) return
    setText(prompt)
    setAsked(true)
    choose([])
    plannerTemp.autoFurnish.semanticPrompt = prompt
    void found.search(prompt, { ...suitable, ...within })
    trackFurnishing('cta', 'semantic_search')
  }

  return {
    state: stateOf(found, hasAsked),
    found,
    text,
    setText,
    search,
    /** The field may have been emptied since the search that failed. */
    retry: () => search(text.trim() || plannerTemp.autoFurnish.semanticPrompt),
    filters,
    removeFilter(name: keyof RoomFilters) {
      const left = { ...filters, [name]: undefined }
      setFilters(left)
      search(text, left)
    },
    chosen,
    isChosen: (id: ChosenPicture['id']) => chosen.some(image => isSame(image, id)),
    toggle(id: ChosenPicture['id'], thumbnail: string) {
      const others = chosen.filter(image => !isSame(image, id))
      choose(others.length < chosen.length ? others : [...chosen, { id, thumbnail }])
    },
    furnish() {
      Object.assign(plannerTemp.autoFurnish, room)
      navigation.navigate('computeResults')
      trackFurnishing('navigation', 'see_proposals')
    },
    close() {
      navigation.goBack()
      run.giveUp()
      trackFurnishing('cta', 'close_image_select')
    },
  }
}

/** The search knows ids as text, pages of pictures as numbers. */
const isSame = (image: ChosenPicture, id: ChosenPicture['id']) => String(image.id) === String(id)

export type RoomPictures = ReturnType<typeof useRoomPictures>

/**
 * The state of the search. Until users have searched, they are shown how to, and are told neither of failures nor of
 * missing pictures.
 */
function stateOf({ results, isNew, error }: ReturnType<typeof useSemanticSearchHqr>, hasAsked: boolean) {
  if (isNew) return 'searching'
  if (results.length) return 'results'
  if (!hasAsked) return 'landing'
  return error ? 'error' : 'noResult'
}
