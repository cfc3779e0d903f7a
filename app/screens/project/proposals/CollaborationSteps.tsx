/*
 * Shows a titled box with four numbered steps and a closing sentence, all from the translations.
 */
import { StyleSheet } from 'react-native'

import { AppInfo, HStack, TText, VStack } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, useThemedColors } from '@/theme'

/**
 * `as const` keeps the numbers as literal types, so the translation keys built from them are
 * exact, such as `project.collaboration.steps.1`, and not just strings. Each number is also the
 * React key and the printed label, so a further step needs a translation under its number.
 */
const steps = [1, 2, 3, 4] as const

/** Explains how to work together, for a project without collaborators. */
export function CollaborationSteps() {
  const { text, primaryMain, backgroundSelector } = useThemedColors()
  return (
    <AppInfo backgroundColor={backgroundSelector}>
      <TText category="h3" color={text}>
        {translate('project.collaboration.steps.title')}
      </TText>
      <VStack hAlignment="left" gap={Style.spacing.small.x4}>
        {steps.map(step => (
          <HStack key={step} gap={Style.spacing.small.x2}>
            <TText category="desc" color={primaryMain} style={styles.number}>{`${step}.`}</TText>
            <TText category="desc" color={text}>
              {translate(`project.collaboration.steps.${step}`)}
            </TText>
          </HStack>
        ))}
      </VStack>
      <TText category="desc" color={text}>
        {translate('project.collaboration.steps.final')}
      </TText>
    </AppInfo>
  )
}

const styles = StyleSheet.create({ number: { fontWeight: '700' } })
