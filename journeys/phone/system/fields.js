/** Text fields and the keyboard. Only a press on a field, or on nothing that takes the keys, moves them elsewhere. */
export default function fields(phone) {
  const KINDS = ['AndroidTextInput', 'RCTSinglelineTextInputView', 'RCTMultilineTextInputView']
  /** The one that is being written in: what it holds, and how often that changed. */
  let held

  const take = field => {
    if (held?.field.tag === field.tag || field.props.editable === false) return
    phone.leaveField()
    held = { field, text: field.props.text ?? '', eventCount: 0 }
    phone.tell(field, 'topFocus', {})
  }
  phone.leaveField = () => {
    if (!held) return
    const { field, text } = held
    held = undefined
    phone.tell(field, 'topEndEditing', { text })
    phone.tell(field, 'topBlur', {})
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
