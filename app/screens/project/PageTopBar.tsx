/*
 * Draws the buttons over a project's cover and connects them to the page's actions. Going back and
 * sharing are there for everyone, while the last button depends on the role. The bar decides
 * nothing else, as the actions come ready from usePageActions.
 */
import { StyleSheet } from 'react-native'

import { NimoIconButton, Row, Spacer, testProp } from '@/components'
import { KeptClear } from '@/components/banners/KeptClear'
import { translate } from '@/i18n/translate'
import { Style, useThemedColors } from '@/theme'

import type { ProjectRole } from './planEntry'
import type { usePageActions } from './usePageActions'

interface Props {
  /**
   * An owner can invite others; any other role gets the button to duplicate the project in the
   * same place.
   */
  role: ProjectRole
  /**
   * Taken from the hook's return type, so an action that is renamed or removed there fails to
   * compile here.
   */
  actions: ReturnType<typeof usePageActions>
}

/** The bar over a project's cover: the back button, and the actions for the whole project. */
export function PageTopBar({ role, actions: { goBack, share, invite, duplicate } }: Props) {
  const colors = useThemedColors()
  // The bar must be readable over any picture.
  const look = {
    variant: 'inPaper' as const,
    colors,
    style: [styles.button, { backgroundColor: colors.backgroundSelector }],
  }
  // The spacer takes the free width, which keeps the back button at the left and the others at the
  // right. Each button spreads the shared look first and then adds its own label, icon and action.
  return (
    <Row gap={Style.spacing.small.root} style={styles.bar}>
      <KeptClear />
      <NimoIconButton
        {...look}
        {...testProp('projectGoBackBT', translate('common.back'))}
        icon="chevronLeft"
        onPress={goBack}
      />
      <Spacer />

      <NimoIconButton
        {...look}
        {...testProp('projectShareBT', translate('discoverScreen.share'))}
        icon="share"
        onPress={share}
      />
      {role === 'owner' ? (
        <NimoIconButton
          {...look}
          {...testProp('collaborateBT', translate('project.collaboration.invite'))}
          icon="collaborate"
          onPress={invite}
        />
      ) : (
        <NimoIconButton
          {...look}
          {...testProp('projectDuplicateBT', translate('button.duplicate'))}
          icon="duplicate"
          onPress={duplicate}
        />
      )}
    </Row>
  )
}

const styles = StyleSheet.create({
  bar: { paddingTop: 8, paddingHorizontal: 18 },
  button: { borderRadius: Style.borderRadius.x1 },
})
