/**
 * Text fields and the keyboard. A field loses the keyboard by a press on another field, or on a place that ignores
 * presses.
 */
export default function fields(phone, machine) {
  const isAndroid = JSON.parse(machine.build).platform === 'android'
  const KINDS = ['AndroidTextInput', 'RCTSinglelineTextInputView', 'RCTMultilineTextInputView']
  /** The focused field, its text, and how often that has changed. */
  let held

  const take = field => {
    if (held?.field.tag === field.tag || field.props.editable === false) return
    if (held) leave()
    else slide('Show', 508)
    held = { field, text: field.props.text ?? '', eventCount: 0 }
    phone.tell(field, 'topFocus', {})
  }
  const leave = () => {
    const { field, text } = held
    held = undefined
    phone.tell(field, 'topEndEditing', { text })
    phone.tell(field, 'topBlur', {})
  }
  phone.leaveField = () => {
    if (!held) return
    leave()
    slide('Hide', 844)
  }
  /** Shows or hides the keyboard; `screenY` is where its upper edge will be. Android reports it only afterwards. */
  const slide = (way, screenY) => {
    const event = {
      duration: 250,
      easing: 'keyboard',
      endCoordinates: { screenX: 0, screenY, width: 390, height: 336 },
    }
    for (const time of isAndroid ? ['Did'] : ['Will', 'Did']) phone.emit(`keyboard${time}${way}`, event)
  }
  phone.touched = node => {
    if (KINDS.includes(node.name)) take(node)
  }
  /** Types a letter; an empty text deletes the last one. */
  phone.key = letter => {
    if (!held) throw new Error('No field has the keyboard.')
    held.text = letter ? held.text + letter : held.text.slice(0, -1)
    phone.tell(held.field, 'topChange', { text: held.text, eventCount: ++held.eventCount })
  }
  phone.written = () => held?.text
  for (const kind of KINDS)
    phone.commands[kind] = (field, command, [, text]) => {
      if (command === 'focus') take(field)
      if (held?.field.tag !== field.tag) return
      if (command === 'blur') phone.leaveField()
      if (command === 'setTextAndSelection' && text !== null) held.text = text
    }
}
