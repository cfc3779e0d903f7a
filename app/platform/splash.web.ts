/** The page itself shows it, from before the app is loaded (public/index.html). */
export const splash = {
  hide: (): void => {
    document.body.style.backgroundImage = 'none'
  },
}
