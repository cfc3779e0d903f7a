/*
 * Decides between the light and dark colours and hands them down through a context. The stored
 * mode is read before the first drawing and given to the provider as its initial mode; from then
 * on the provider's state leads, and storage only follows it. In 'system' mode the device's
 * setting decides. The hooks at the end read the nearest provider, so a part inside a fixed light
 * or dark one ignores both the user's choice and the device.
 */
import {
  createContext,
  useCallback,
  useContext,
  useLayoutEffect,
  useMemo,
  useState,
  type PropsWithChildren,
} from 'react'
import { StatusBar, type ViewStyle } from 'react-native'

import { showAppearance, useSystemIsDark } from '@/platform/appearance'
import { fontsReady } from '@/platform/fonts'
import { Logger } from '@/services/Logger'
import { loadString, saveString } from '@/services/storage'

import { DarkTheme, LightTheme } from './themes'
import { DarkTokenColors, LightTokenColors, type TokenColors } from './tokenColors'

export type ThemeMode = 'light' | 'dark' | 'system'

interface ThemeValue {
  themeMode: ThemeMode
  colors: TokenColors
  /** Absent where a part of the app has a fixed appearance. */
  setThemeMode?: (mode: ThemeMode) => void
}

export const THEME_MODE_KEY = '@theme_state'

/**
 * The default is an empty object, so `colors` is undefined for a component outside a provider.
 */
export const ThemeContext = createContext({} as ThemeValue)

/** Resolves with the stored mode when the fonts are loaded too, so that nothing changes its look after it is drawn. */
export async function themeReady(): Promise<ThemeMode> {
  const [mode] = await Promise.all([readMode(), fontsReady])
  return mode
}

/** The outermost provider. */
export function ThemeProvider({ initialMode, children }: PropsWithChildren<{ initialMode: ThemeMode }>) {
  // The initial mode counts for the first render only; a later change of the prop has no effect.
  const [themeMode, applyMode] = useState(initialMode)
  const systemIsDark = useSystemIsDark()

  const setThemeMode = useCallback((mode: ThemeMode) => {
    // The new look doesn't wait for the write. If that fails, the choice holds until the app is
    // closed and is reported.
    saveString(THEME_MODE_KEY, mode).catch(error => Logger.captureException('ThemeProvider.setThemeMode', error))
    applyMode(mode)
  }, [])

  const isDark = themeMode === 'dark' || (themeMode === 'system' && systemIsDark)
  // A layout effect, so that the system's bars are told before the new colours are painted.
  useLayoutEffect(() => {
    showAppearance(themeMode, isDark, (isDark ? DarkTheme : LightTheme).colors.backgroundPaperPanel)
  }, [themeMode, isDark])

  const value = useMemo(
    () => ({ themeMode, colors: isDark ? DarkTokenColors : LightTokenColors, setThemeMode }),
    [themeMode, isDark, setThemeMode],
  )

  return (
    <ThemeContext.Provider value={value}>
      <StatusBar
        translucent
        animated
        backgroundColor="transparent"
        barStyle={isDark ? 'light-content' : 'dark-content'}
        showHideTransition="slide"
      />
      {children}
    </ThemeContext.Provider>
  )
}

async function readMode(): Promise<ThemeMode> {
  try {
    const stored = await loadString(THEME_MODE_KEY)
    // Nothing stored, 'system' itself and unknown texts all end up as 'system'.
    return stored === 'light' || stored === 'dark' ? stored : 'system'
  } catch (error) {
    Logger.captureException('ThemeProvider.readMode', error)
    return 'system'
  }
}

/**
 * Constants outside the components: the context value stays the same object, so rendering a fixed
 * provider again doesn't make its consumers render.
 */
const alwaysLight: ThemeValue = { themeMode: 'light', colors: LightTokenColors }
const alwaysDark: ThemeValue = { themeMode: 'dark', colors: DarkTokenColors }
export const LightThemeProvider = ({ children }: PropsWithChildren) => (
  <ThemeContext.Provider value={alwaysLight}>{children}</ThemeContext.Provider>
)
export const DarkThemeProvider = ({ children }: PropsWithChildren) => (
  <ThemeContext.Provider value={alwaysDark}>{children}</ThemeContext.Provider>
)

export const useTheme = () => useContext(ThemeContext)

export function useIsDark(): boolean {
  const { themeMode } = useTheme()
  const systemIsDark = useSystemIsDark()
  return themeMode === 'dark' || (themeMode === 'system' && systemIsDark)
}

/** A style sheet of the older controls. It is only built again when the appearance changes. */
export function useStyle<Sheet>(factory: (colors: TokenColors) => Sheet): Sheet {
  const { colors } = useTheme()
  // A factory written inline is new at each render and defeats the memo; define it outside the
  // component.
  return useMemo(() => factory(colors), [factory, colors])
}

export function useColors(keys: readonly (keyof TokenColors)[]): string[] {
  const { colors } = useTheme()
  // The same holds for the array of keys. The colours come back in the order of the keys.
  return useMemo(() => keys.map(key => colors[key]), [keys, colors])
}

/** The shadow of a bar or panel at an edge of the screen, falling towards `direction`. */
export function useShadow(direction: 'up' | 'down' | 'none' = 'none'): ViewStyle {
  const isDark = useIsDark()
  return useMemo(
    () => ({
      shadowColor: 'rgb(0, 0, 0)',
      shadowOffset: { width: 0, height: { up: -2, down: 2, none: 0 }[direction] ?? 0 },
      shadowRadius: 6,
      shadowOpacity: isDark ? 0.35 : 0.1,
      elevation: 4,
    }),
    [direction, isDark],
  )
}
