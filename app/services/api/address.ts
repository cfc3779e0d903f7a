/**
 * Builds a path with encoded parameters: `` address`/api/3/favorites/${id}` ``. Ids also come from links, and must not
 * change the path.
 */
export const address = (texts: TemplateStringsArray, ...parts: (string | number)[]): string =>
  texts.reduce((path, text, i) => path + segment(parts[i - 1]) + text)

/** Encoded once, "." and ".." would keep their meaning. Encoded twice, they are names that no server knows. */
const segment = (part: string | number): string =>
  /^\.{1,2}$/.test(String(part)) ? String(part).replaceAll('.', '%252E') : encodeURIComponent(part)
