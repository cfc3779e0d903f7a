/** Text fields and the keyboard. Only a press on a field, or on nothing that takes the keys, moves them elsewhere. */
export default function fields(phone, machine) {
  const isAndroid = JSON.parse(machine.build).platform === 'android'
  const KINDS = ['AndroidTextInput', 'RCTSinglelineTextInputView', 'RCTMultilineTextInputView']
  /** The one that is being written in: what it holds, and how often that changed. */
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
  /** The keyboard comes or goes, to where its upper edge is then. Android tells only afterwards. */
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
  /** One key; an empty text takes the last letter away. */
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
