type Present = (text: string) => void
let present: Present = () => {}

/** Tells the user briefly that something was done, from where no component is. */
export const tell = (text: string): void => present(text)

/** Whatever shows these notices. Answers with the end of that. */
export function onNotice(show: Present): () => void {
  present = show
  return () => {
    present = () => {}
  }
}
