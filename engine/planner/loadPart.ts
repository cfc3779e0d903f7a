/** Loads a part of the build that few people need, when it is first used. */
export const loadPart = async <Exports>(name: 'Pdf'): Promise<Exports> =>
  (await import(new URL(`${name}.js`, new URL(window.INDEX_JS_URL ?? 'MobileApp.js', location.href)).href)) as Exports
