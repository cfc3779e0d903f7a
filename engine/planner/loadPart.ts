/** A part of the build that few people need comes when it is used. */
export const loadPart = async <Exports>(name: 'Geometry' | 'Pdf'): Promise<Exports> =>
  (await import(new URL(`${name}.js`, new URL(window.INDEX_JS_URL ?? 'MobileApp.js', location.href)).href)) as Exports
