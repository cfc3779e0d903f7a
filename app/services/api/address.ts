/**
 * A path with its variable parts encoded: `` address`/api/3/favorites/${id}` ``. Ids come from links too, and must not
 * change which path is asked.
 */
export const address = (texts: TemplateStringsArray, ...parts: (string | number)[]): string =>
  texts.reduce((path, text, i) => path + segment(parts[i - 1]) + text)

/** "." and ".." keep their meaning when encoded once; encoded twice they are names that no server knows. */
const segment = (part: string | number): string =>
  /^\.{1,2}$/.test(String(part)) ? String(part).replaceAll('.', '%252E') : encodeURIComponent(part)
