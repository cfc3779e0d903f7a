/**
 * What several later parts of the app share lies in a script of its own. The bundler would load it at the start;
 * tools/prepare.mjs makes it wait, and it comes before the first of those parts.
 */
const bundler = globalThis as { __loadBundleAsync?: (address: string) => Promise<void> }
const load = bundler.__loadBundleAsync
const shared = document.querySelector<HTMLScriptElement>('script[type="later"]')?.src
if (load && shared) bundler.__loadBundleAsync = address => load(shared).then(() => load(address))

export {}
