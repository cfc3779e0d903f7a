type Present = (text: string) => void
let present: Present = () => {}

/** Shows the user a short message, from code outside of any component. */
export const tell = (text: string): void => present(text)

/** Registers the component that shows these messages. Returns what ends that. */
export function onNotice(show: Present): () => void {
  present = show
  return () => {
    present = () => {}
  }
}
