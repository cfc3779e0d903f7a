const kept = new Map<string, File>()

/** In a browser: files that were dropped on the window, under addresses like those that a phone hands over. */
export const droppedFiles = {
  keep(file: File): string {
    const address = `file:///dropped/${kept.size}/${encodeURIComponent(file.name)}`
    kept.set(address, file)
    return address
  },
  find: (address: string): Blob | undefined => kept.get(address),
}
