/*
 * Draws the card of a call that makes a room and gathers what is still open about it. What was
 * told comes from the interaction, or from the raw arguments while there is none, and the user's
 * answers are kept beside it in local state. From these two, each render derives the open
 * question, the lines of settled attributes and the confirm button. The interaction is resolved
 * when the last open question is answered or the confirm button is pressed.
 */
import { useSharedValue } from 'react-native-reanimated'
import { z } from 'zod'

import { numberText } from '@/i18n/numbers'
import { translate } from '@/i18n/translate'

import { CreateRoomButton, SurfaceQuestion, WordChips } from './RoomControls'
import { resolveRoomArgs, ROOM_SURFACE_DEFAULT, type RoomArgs } from './resolveRoomArgs'
import {
  type Answered,
  askedAgainFrom,
  canChange,
  isAnswered,
  nextQuestion,
  type RoomAttribute,
  shownAttributes,
} from './roomQuestions'
import { roomShapeItems, roomTypeItems, shapeLabel, typeLabel } from './roomWords'
import { ToolCard } from '../../cards/ToolCard'
import type { ToolCardStep } from '../../cards/ToolCardStepView'
import { useKeptWith } from '../../cards/useKeptWith'
import { useToolCardState } from '../../cards/useToolCardState'
import { failureText } from '../ToolOutput'
import type { ToolViewProps } from '../defineTool'
import { readToolArgs } from '../readToolArgs'

/** What the user has chosen on the card. */
type RoomChoice = Pick<RoomArgs, 'roomType' | 'roomShape' | 'surface'>
interface Answers {
  chosen: RoomChoice
  answered: Answered
}

const size = z.number().optional()
/**
 * Looser than the tool's own schema: any word and any mix of sizes passes, since resolveRoomArgs
 * sorts out what is usable.
 */
const asked = z.object({
  roomType: z.string().optional(),
  roomShape: z.string().optional(),
  footprint: z.object({ width: size, length: size, surface: size }).optional(),
})

/** Asks for one attribute after the other, and makes the room as soon as all are known. */
export function AddRoomToolView(props: ToolViewProps<RoomArgs, RoomChoice>) {
  const { toolCall, toolOutput, interaction, onResolveInteraction } = props
  const state = useToolCardState(props)
  // No prompt is passed here, so every usable value is kept. The data of an interaction has
  // already been checked against the prompt by the handler.
  const told = interaction?.data ?? resolveRoomArgs(readToolArgs(asked, toolCall.args) ?? {})
  // A reopened attribute is false in `answered` while its earlier value stays in `chosen`, so the
  // two can't be merged into one record.
  const [{ chosen, answered }, setAnswers] = useKeptWith<Answers>(interaction?.data, { chosen: {}, answered: {} })
  // Held here and not in SurfaceQuestion, so the position outlasts the question when another one
  // takes its place.
  const slider = useSharedValue(chosen.surface ?? told.surface ?? ROOM_SURFACE_DEFAULT)

  const isActive = interaction?.lifecycle === 'active'
  // Once the user has confirmed, the result counts; before that, or after a cancel, the local
  // choices do.
  const made = interaction?.result?.cancelled === false ? interaction.result : chosen
  const room: RoomArgs = { ...told, ...made }
  const question = isActive ? nextQuestion(told, answered) : undefined

  // Width and length are left out because the card can't change them: the handler takes them from
  // what was told.
  const create = ({ roomType, roomShape, surface }: RoomArgs) =>
    onResolveInteraction({ cancelled: false, roomType, roomShape, surface })
  // State and `room` still hold the values of the last render, so the new answer is merged in by
  // hand. With an office of 12 m² told, shape is the one open question, and answering it creates
  // the room at once.
  const answer = (attribute: RoomAttribute, choice: RoomChoice) => {
    const now = { ...answered, [attribute]: true }
    if (!nextQuestion(told, now)) create({ ...room, ...choice })
    setAnswers({ chosen: { ...chosen, ...choice }, answered: now })
  }

  const questions: Record<RoomAttribute, () => ToolCardStep> = {
    type: () => ({
      key: 'type',
      kind: 'ask',
      title: translate('plannerAssistant.ui.picker.type'),
      control: <WordChips items={roomTypeItems()} onPick={roomType => answer('type', { roomType })} />,
    }),
    shape: () => ({
      key: 'shape',
      kind: 'ask',
      title: translate('plannerAssistant.ui.picker.shape'),
      control: <WordChips items={roomShapeItems()} onPick={roomShape => answer('shape', { roomShape })} />,
    }),
    size: () => ({
      key: 'size',
      kind: 'ask',
      title: translate('plannerAssistant.ui.picker.size'),
      control: <SurfaceQuestion value={slider} onAnswer={surface => answer('size', { surface })} />,
    }),
  }
  const steps = shownAttributes(told).flatMap((attribute): ToolCardStep | [] => {
    if (attribute === question) return questions[attribute]()
    // An open attribute that isn't being asked for yet stays hidden, even if it has a value. When
    // the type of an office of 12 m² is reopened, the lines for shape and size go until their turn
    // comes.
    if (isActive && canChange(told, attribute) && !isAnswered(told, answered, attribute)) return []
    const known = describe(room, attribute)
    if (!known) return []
    const edit = () => setAnswers({ chosen, answered: askedAgainFrom(told, answered, attribute) })
    return { key: attribute, kind: 'line', ...known, onEdit: isActive && canChange(told, attribute) ? edit : undefined }
  })
  // With everything told, such as an office of 3 × 4 m, no question comes up and `answer` never
  // runs, so this button is what creates the room.
  if (isActive && !question)
    steps.push({
      key: 'confirm',
      kind: 'ask',
      title: translate('plannerAssistant.ui.picker.confirm'),
      control: <CreateRoomButton onPress={() => create(room)} />,
    })
  return (
    <ToolCard
      toolName={toolCall.toolName}
      state={state}
      steps={steps}
      outcome={state === 'failure' ? failureText(toolOutput?.text) : undefined}
    />
  )
}

/**
 * Gives undefined for an attribute without a value, which leaves its line out of the card.
 */
function describe(room: RoomArgs, attribute: RoomAttribute): { label: string; value: string } | undefined {
  const { roomType, roomShape, surface, width, length } = room
  switch (attribute) {
    case 'type':
      return roomType && { label: translate('plannerAssistant.ui.step.type'), value: typeLabel(roomType) }
    case 'shape':
      return roomShape && { label: translate('plannerAssistant.ui.step.shape'), value: shapeLabel(roomShape) }
    case 'size':
      if (width !== undefined && length !== undefined)
        return {
          label: translate('plannerAssistant.ui.step.dimensions'),
          value: `${numberText(width)} × ${numberText(length)} m`,
        }
      // Rounded for display alone: 12.4 reads "12 m²", but the exact value is what `create` sends.
      return surface === undefined
        ? undefined
        : { label: translate('plannerAssistant.ui.step.surface'), value: `${Math.round(surface)} m²` }
  }
}
