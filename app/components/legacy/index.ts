/**
 * The first generation of controls. It shares short names with the kit, hence the door of its own; new screens use the
 * kit.
 */
export * from './Checkbox'
export * from './Icon'
export * from './icons'
export * from './Image'
export * from './Placeholder'
export * from './Pressable'
export * from './Text'
