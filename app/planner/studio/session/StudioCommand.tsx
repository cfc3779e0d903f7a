/*
 * Shows a button and hosts the sheet in which its panel slides in. Opening takes two steps: a
 * press sets `isOpen`, which mounts the sheet, and the effect then calls `show`, since the handle
 * exists only after mounting. Closing goes the other way: `hide` slides the sheet out, and
 * `onCloseEnd` clears `isOpen`, which unmounts it.
 */
import { useNavigation } from '@react-navigation/core'
import { useEffect, useRef, useState } from 'react'

import { translate } from '@/i18n/translate'

import { type StudioPanel, studioPanels } from './studioPanels'
import { useBack } from '../../useBack'
import { PlannerButton } from '../../workspace/buttons'
import { AutoResizablePanelSheet, type PanelSheetHandle } from '../sheet/AutoResizablePanelSheet'

/** The `PortalPlace` for panels, above the studio's controls. */
export const PANEL_PLACE = 'plannerPanelSheet'

/** The button for one of the studio's panels. */
export function StudioCommand({ panel }: { panel: StudioPanel }) {
  const { icon, title, testID, Panel } = studioPanels[panel]
  const navigation = useNavigation()
  const sheet = useRef<PanelSheetHandle>(null)
  const [isOpen, setOpen] = useState(false)
  useEffect(() => {
    if (isOpen) sheet.current?.show()
  }, [isOpen])
  useEffect(() => navigation.addListener('blur', () => sheet.current?.hide()), [navigation])
  // `isOpen` stays true until the slide has ended, so a second Back during it is still taken by
  // the panel.
  useBack(() => {
    sheet.current?.hide()
    return isOpen
  })

  // A press while the panel still slides out brings it back.
  const open = () => (isOpen ? sheet.current?.show() : setOpen(true))
  // Must stay below the hooks, which have to run in the same order on every render.
  if (!Panel) return null
  return (
    <>
      <PlannerButton testID={testID} icon={icon} title={translate(title)} onPress={open} />
      {isOpen && (
        <AutoResizablePanelSheet ref={sheet} hostName={PANEL_PLACE} onCloseEnd={() => setOpen(false)}>
          <Panel close={() => sheet.current?.hide()} />
        </AutoResizablePanelSheet>
      )}
    </>
  )
}
