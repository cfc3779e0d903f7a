import type { loadShared as phone } from './sharedScript'

const { __loadBundleAsync: load } = globalThis as { __loadBundleAsync?: (address: string) => Promise<void> }
/** The bundler would load this script at the start; tools/prepare.mjs delays it until here. */
const shared = document.querySelector<HTMLScriptElement>('script[type="later"]')?.src

export const loadShared: typeof phone = async () => {
  if (shared) await load?.(shared)
}
