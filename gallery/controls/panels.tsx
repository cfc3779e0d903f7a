/*
 * Opens sheets and dialogs over the gallery page from buttons. Opener does the common work: it
 * holds the open state, renders the panel in a Portal and passes it a close function. The demos
 * supply just a function that turns close into a panel. Closing goes from the panel through close
 * to a counter at once, and to the removal of the panel after a delay. Choices is the shared
 * content of the sheet and the dialogs.
 */
import { useState, type ReactNode } from 'react'

import {
  BottomOrDialog,
  Dialog,
  NimoBottomSheet,
  NimoBottomSheetHeader,
  NimoButton,
  NimoForwardButton,
  PopinContainer,
  TextInput,
  TText,
  type NimoBottomSheetProps,
} from '@/components'
import { Portal } from '@/components/frames/Portal'
import { useThemedColors } from '@/theme'

import type { Family } from '../families'
import { Group } from '../parts'

/** A button that opens a panel over the page, as its route would, and counts how often the panel asked to be closed. */
function Opener({ title, panel }: { title: string; panel: (close: () => void) => ReactNode }) {
  const colors = useThemedColors()
  const [isOpen, open] = useState(false)
  const [closed, setClosed] = useState(0)
  // The count goes up on each call, even while the panel is still waiting to be removed. A panel
  // that calls close twice for one press therefore shows as "closed 2 ×". The updater form matters
  // here: two calls before the next render both count, where closed + 1 would count once.
  const close = () => {
    setClosed(count => count + 1)
    // The route of a real panel takes a moment to fade out.
    setTimeout(() => open(false), 350)
  }
  // The panel function is called only while open, so its content is mounted afresh on each opening
  // and state inside it starts anew.
  return (
    <>
      <NimoButton colors={colors} variant="outlined" title={title} onPress={() => open(true)} />
      <TText category="detail" color={colors.grey700}>{`closed ${closed} ×`}</TText>
      {isOpen && <Portal>{panel(close)}</Portal>}
    </>
  )
}

const nothing = () => {}

function Choices() {
  const colors = useThemedColors()
  return (
    <>
      <NimoForwardButton
        colors={colors}
        icon="scanRoom"
        title="Scan your room"
        subTitle="With the camera of this device"
        onPress={nothing}
      />
      <NimoForwardButton
        colors={colors}
        icon="floorPlan"
        title="Upload a 2D plan"
        subTitle="Use it as background to draw walls"
        onPress={nothing}
      />
    </>
  )
}

function SheetDemo() {
  const colors = useThemedColors()
  // Kept here and not inside the panel, so a typed name survives closing and opening the sheet
  // again.
  const [name, setName] = useState('Living room')
  // Turns sheet props into the function that Opener expects. The given props come after colors and
  // close and could replace them; testID comes last and is the same for both sheets.
  const sheet = (props: Partial<NimoBottomSheetProps>) => {
    // In spite of its capital letter this is called as a plain function, not rendered as <Sheet
    // />. That matters: each letter typed in the name field renders SheetDemo and makes a new
    // function. As a component type it would be new each time, and React would mount the sheet
    // again and drop the focus of the field. Called directly, it returns a NimoBottomSheet, whose
    // type stays the same.
    const Sheet = (close: () => void) => <NimoBottomSheet colors={colors} close={close} {...props} testID="sheet" />
    return Sheet
  }
  return (
    <>
      <Group title="As high as its content">
        <Opener
          title="Sheet"
          panel={sheet({
            variant: 'sheet',
            headerProps: { variant: 'header', title: 'Start your project', icon: 'house' },
            children: <Choices />,
          })}
        />
      </Group>
      <Group title="Nearly as high as the screen">
        <Opener
          title="Modal"
          panel={sheet({
            headerProps: {
              title: 'Create a collection',
              leftBT: { key: 'back', title: 'Back', onPress: nothing },
              rightBTs: [{ key: 'share', icon: 'share', onPress: nothing }],
            },
            footerProps: {
              buttons: [
                { title: 'Cancel', variant: 'outlined', color: 'standard', testID: 'cancelBT', flex: true },
                { title: 'Create', testID: 'createBT', flex: true },
              ],
            },
            children: <TextInput title="Name" value={name} onChangeText={setName} maxLength={50} />,
          })}
        />
      </Group>
      <Group title="NimoBottomSheetHeader" style={{ flexDirection: 'column', alignItems: 'stretch' }}>
        <NimoBottomSheetHeader
          colors={colors}
          variant="section"
          leftBT={{ key: 'section', title: 'Materials', onPress: nothing }}
        />
        <NimoBottomSheetHeader
          colors={colors}
          variant="header"
          title="Filters"
          icon="filter"
          rightBTs={(['share', 'edit', 'delete'] as const).map(icon => ({ key: icon, icon, onPress: nothing }))}
        />
        <NimoBottomSheetHeader
          colors={colors}
          title="A title in the middle, whatever stands beside it"
          leftBT={{ key: 'full', title: 'Back', onPress: nothing }}
          rightBTs={(['share', 'edit', 'delete'] as const).map(icon => ({
            key: `full${icon}`,
            icon,
            onPress: nothing,
          }))}
        />
      </Group>
    </>
  )
}

function DialogDemo() {
  const colors = useThemedColors()
  // One element for both popins. It is a mere description, so each popin that renders it mounts
  // its own copy.
  const message = (
    <>
      <TText category="h2" color={colors.text} textAlign="center" style={{ marginTop: 48 }}>
        Do you like what you planned?
      </TText>
      <TText category="desc" color={colors.text} textAlign="center" style={{ marginVertical: 16, fontWeight: '400' }}>
        Your answer helps us to make the next rooms better.
      </TText>
      <NimoButton colors={colors} title="Rate" style={{ marginBottom: 16 }} />
    </>
  )
  // The first popin gets close for both onDismiss and onClose, the second for onDismiss alone. The
  // dialogs take the same function as goBack. The counter beside each button tells how often any
  // of these was called.
  return (
    <>
      <Group title="PopinContainer">
        <Opener
          title="Popin"
          panel={close => (
            <PopinContainer onDismiss={close} onClose={close}>
              {message}
            </PopinContainer>
          )}
        />
        <Opener
          title="Popin without dimming"
          panel={close => (
            <PopinContainer hiddenLayer onDismiss={close}>
              {message}
            </PopinContainer>
          )}
        />
      </Group>
      <Group title="Dialog">
        <Opener
          title="Dialog"
          panel={close => (
            <Dialog title="Start your project" colors={colors} goBack={close}>
              <Choices />
            </Dialog>
          )}
        />
      </Group>
      <Group title="A dialog on tablets, a sheet on phones">
        <Opener
          title="BottomOrDialog"
          panel={close => (
            <BottomOrDialog title="Start your project" colors={colors} goBack={close} content={<Choices />} />
          )}
        />
      </Group>
    </>
  )
}

export const panels: Family = {
  title: 'Panels',
  entries: [
    { name: 'NimoBottomSheet', Demo: SheetDemo },
    { name: 'Dialogs', Demo: DialogDemo },
  ],
}
