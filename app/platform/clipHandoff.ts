/**
 * The link that the light variant of the app has left for the full one. No system that this build is for has such a
 * variant.
 */
export const consumeAppClipHandoff = async (): Promise<string | undefined> => undefined
