/*
 * Draws one proposal: its picture with a bar on top, then the author, the description and the
 * history, and a row of buttons that stays below the scrolling part. What the user can do comes
 * from a single call of useProposalActions, whose result feeds the delete button, the pull to
 * refresh and the lower buttons. An action that isn't allowed arrives as undefined and gets no
 * button. SCdata is optional, so what is drawn from it has a substitute or is left out.
 */
import { StyleSheet, View } from 'react-native'

import { AssetImage, NimoAppIconButton, NimoButton, TabBar, testProp, TText } from '@/components'
import { localDate } from '@/i18n/dates'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { RoomIntent } from '@/models/projects/intents'
import { ScrollCover } from '@/screens/project/ScrollCover'
import { GlobalStyles, Style, TABLET_MAX_WIDTH, type ThemeColors, useThemedColors } from '@/theme'

import { PersonPicture } from './PersonPicture'
import { ReviewHistory } from './ReviewHistory'
import { StatusChip } from './StatusChip'
import { useNameOf } from './useNameOf'
import { useProposalActions } from './useProposalActions'

/**
 * The height of the picture, and twice the size of the icon that stands in where there is none.
 */
const COVER_HEIGHT = 400

interface Props {
  project: ProjectV2
  proposal: RoomIntent
  /**
   * Whether the user owns the project, not the proposal. Who wrote the proposal is worked out in
   * useProposalActions from the user's id.
   */
  isOwner: boolean
  /**
   * Serves the back button only; after a deletion the actions close the page through their own
   * navigation.
   */
  goBack: () => void
}

export function ProposalPage({ project, proposal, isOwner, goBack }: Props) {
  const colors = useThemedColors()
  // The busy flags are state of this one call. A second call elsewhere on the page would have
  // flags of its own, and its buttons would stay enabled while these are at work.
  const actions = useProposalActions(project, proposal, isOwner)
  // Two states are in play: status tells a new room ('addRoom') from a change to an existing one,
  // and SCdata.reviewStatus tells how far the review is. Without SCdata the chip gets null and
  // draws nothing.
  const { name, status, dateCreation, SCdata, userID } = proposal
  // Can be null or undefined when the person isn't known; the line for the name is then empty,
  // with the date still below it.
  const author = useNameOf(userID, SCdata?.userInfo)
  return (
    <View {...testProp('proposalScreen')} style={[GlobalStyles.flex, { backgroundColor: colors.backgroundPaperPanel }]}>
      <ScrollCover
        // The Tab key stops here for the arrow keys, as the text holds nothing that could have the focus.
        tabIndex={0}
        flex
        coverHeight={COVER_HEIGHT}
        cover={
          SCdata?.thumbnail ?? (
            <View style={styles.noCover}>
              <AssetImage asset="Image" size={COVER_HEIGHT / 2} tintColor="gray" />
            </View>
          )
        }
        colors={colors}
        TopBarComponent={
          <View style={styles.bar}>
            <NimoAppIconButton
              {...testProp('backBT', translate('common.back'))}
              icon="chevronLeft"
              colors={colors}
              onPress={goBack}
            />
            <View style={GlobalStyles.flex}>
              <View style={[styles.title, { backgroundColor: colors.backgroundSelector }]}>
                <TText category="h3" accessibilityRole="header" color={colors.text} numberOfLines={1}>
                  {name}
                </TText>
                <TText category="detail" color={colors.text}>
                  {translate(status === 'addRoom' ? 'projectScreen.addRoom' : 'projectScreen.updateRoom')}
                </TText>
              </View>
            </View>
            <View>
              <StatusChip status={SCdata?.reviewStatus ?? null} />
            </View>
            {actions.remove && (
              <NimoAppIconButton
                {...testProp('removeCollabBT', translate('button.delete'))}
                icon="delete"
                isLoading={actions.isDeleting}
                disabled={actions.isBusy}
                colors={colors}
                onPress={actions.remove}
              />
            )}
          </View>
        }
        onRefresh={actions.refresh}
        bounces
      >
        <View style={[styles.content, { backgroundColor: colors.backgroundPaperPanel }]}>
          <View style={styles.author}>
            <PersonPicture person={SCdata?.userInfo ?? null} size={40} ringed />
            <View style={GlobalStyles.flex}>
              <TText category="normal" color={colors.text} numberOfLines={1} ellipsizeMode="tail">
                {author}
              </TText>
              <TText category="detail" color={colors.grey600} numberOfLines={1}>
                {`${translate('projectScreen.shareAndCollab.collabUpdateDetails.createdOn')} ${localDate(dateCreation, 'shortWithTime')}`}
              </TText>
            </View>
          </View>
          {SCdata?.description ? (
            <TText category="h3" color={colors.text}>
              {SCdata.description}
            </TText>
          ) : null}
          {SCdata?.reviewHistory?.length ? <ReviewHistory items={SCdata.reviewHistory} /> : null}
        </View>
      </ScrollCover>
      <Buttons {...actions} colors={colors} />
    </View>
  )
}

/**
 * Shows at most two buttons: modify where it is allowed, and one main button that reviews if
 * possible and otherwise just views. As view is always given, the bar is never empty. For a
 * pending proposal an author who doesn't own the project gets update and view, while an owner who
 * didn't write it gets review alone.
 */
function Buttons({
  isBusy,
  modify,
  review,
  view,
  colors,
}: ReturnType<typeof useProposalActions> & { colors: ThemeColors }) {
  // Must choose as onPress does with review ?? view, or the label and the action would differ.
  // Both agree because review is either a function or undefined.
  const main = review ? 'reviewBT' : 'viewBT'
  // The union limits the key that is put together here to three known texts. The same text also
  // goes to testProp.
  const title = (id: 'updateBT' | 'reviewBT' | 'viewBT') =>
    translate(`projectScreen.shareAndCollab.collabUpdateDetails.${id}`)
  return (
    <TabBar backgroundColor={colors.backgroundSelector}>
      <View style={styles.buttons}>
        {modify && (
          <NimoButton
            {...testProp('updateBT', title('updateBT'))}
            title={title('updateBT')}
            variant="text"
            disabled={isBusy}
            colors={colors}
            onPress={modify}
          />
        )}
        <NimoButton
          {...testProp(main, title(main))}
          title={title(main)}
          flex
          disabled={isBusy}
          colors={colors}
          onPress={review ?? view}
        />
      </View>
    </TabBar>
  )
}

const { small, medium } = Style.spacing
/**
 * The content and the buttons share the maximum width, the centring and the 20 at the sides, so
 * their edges line up on a wide screen too.
 */
const styles = StyleSheet.create({
  noCover: { ...GlobalStyles.flex, alignItems: 'center', justifyContent: 'center', backgroundColor: 'lightgray' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: small.x4,
    paddingHorizontal: medium.x8,
    paddingTop: small.x4,
  },
  // The title must be readable over any picture.
  title: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    paddingHorizontal: small.x4,
    paddingVertical: small.x2,
    borderRadius: Style.borderRadius.x1,
  },
  content: { width: '100%', maxWidth: TABLET_MAX_WIDTH, alignSelf: 'center', padding: 20, gap: small.x6 },
  author: { flexDirection: 'row', alignItems: 'center', gap: small.x4 },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'center',
    alignSelf: 'center',
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    gap: medium.x8,
    paddingHorizontal: 20,
    paddingVertical: 12,
  },
})
