/** Names a control for tests and for screen readers; give a `label` where the id alone tells a listener nothing. */
export const testProp = (id?: string, label = id) => ({ testID: id, accessibilityLabel: label })
