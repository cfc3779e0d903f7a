/**
 * The link that the light variant of the app left for the full one. Only some systems have such a variant; this build
 * knows none.
 */
export const consumeAppClipHandoff = async (): Promise<string | undefined> => undefined
