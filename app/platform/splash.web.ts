/** The page itself shows the splash screen from before the app is loaded (public/index.html). */
export const splash = {
  hide: (): void => {
    document.body.style.backgroundImage = 'none'
  },
}
