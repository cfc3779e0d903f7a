import { useFocusEffect } from '@react-navigation/core'
import { createContext, type ReactNode, use, useCallback, useMemo, useState } from 'react'

import { currentRVLLanguage } from '@/i18n/language'
import { ask } from '@/platform/patience'
import { Logger } from '@/services/Logger'
import { checkInternetConnection } from '@/services/reachability'
import { settings } from '@/services/settings'

import { useAppChecker } from './useAppChecker'

/** A file on the app's CDN that switches features and services on and off without a new build. */
export type RemoteConfig = { services?: Record<string, boolean>; flags?: Record<string, boolean> }

/** Used until the file is read, which then replaces all of it. */
const defaults: RemoteConfig = {
  services: { tavio: true },
  flags: { enable_tavio_fr: true, enable_tavio_int: true, enable_auto_insert: false },
}

export const ConfigContext = createContext<{ config: RemoteConfig; updateConfig: () => Promise<void> }>({
  config: defaults,
  updateConfig: async () => {},
})

export function ConfigProvider({ children }: { children: ReactNode }) {
  const [config, setConfig] = useState(defaults)
  const updateConfig = useCallback(async () => {
    if ((await checkInternetConnection()) !== true) return
    try {
      setConfig(await readConfig())
    } catch (error) {
      Logger.captureException('ConfigProvider.check ', error)
    }
  }, [])
  useAppChecker(updateConfig)
  return (
    <ConfigContext value={useMemo(() => ({ config, updateConfig }), [config, updateConfig])}>{children}</ConfigContext>
  )
}

/** An error page doesn't count as a configuration, even if it is JSON. */
async function readConfig(): Promise<RemoteConfig> {
  const response = await ask(`${settings.appCdnURL}/config.json`, {
    headers: { pragma: 'no-cache', 'cache-control': 'no-cache' },
  })
  if (!response.ok) throw new Error(`The configuration file was answered with ${response.status}`)
  const config: unknown = await response.json()
  if (typeof config !== 'object' || config === null || Array.isArray(config))
    throw new Error('The configuration file holds no record')
  return config
}

export const useConfig = (): RemoteConfig => use(ConfigContext).config
export const useFeatureFlag = (name: string): boolean | null => useConfig().flags?.[name] ?? null

/** Whether a service may be used. Read again each time the calling screen comes to the front. */
export function useServiceAvailability(name: string): boolean | null {
  const { config, updateConfig } = use(ConfigContext)
  useFocusEffect(useCallback(() => void updateConfig(), [updateConfig]))
  return config.services?.[name] ?? null
}

let communityFlag: string | undefined

/** Whether the community exists in the user's language. The language is read once in a run. */
export function useTavio(): boolean {
  communityFlag ??= currentRVLLanguage().startsWith('fr') ? 'enable_tavio_fr' : 'enable_tavio_int'
  return useFeatureFlag(communityFlag) === true
}
