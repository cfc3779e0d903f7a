/*
 * Gathers fixed layouts, fonts and shadows in one plain object that is built once, when the module
 * loads. Small shared pieces are declared first and then either spread into an entry, which copies
 * them, or used as the entry itself. `satisfies` checks the entries against the permitted shapes
 * but keeps their own types and the exact keys, so a misspelt name is an error where it is used.
 * Not every entry is a style: `appActiveOpacity` wraps a bare number, and `containerView` holds
 * props for a scroll view.
 */
import type { ScrollViewProps, TextStyle, ViewStyle } from 'react-native'

import { MainColor } from './colors'
import { TABLET_MAX_WIDTH } from './metrics'
import { textStyle } from './textStyle'

/**
 * These are offered under their own names and also spread into titles and notes, where the order
 * matters because the later property wins. `viewTopBarTitle` spreads its font after `fontSize:
 * 20`, so a size within the font would replace the 20, whereas `contentChapterNote` sets its
 * colour last and keeps it.
 */
const { fontRegular, fontBold, fontSemiBold, fontMedium } = textStyle

/**
 * These are paddings, so a background still reaches the edges while the content becomes 32
 * narrower. `safeScaleVariance` and `viewListContainer` are this very object: a change here, or to
 * one of them at run time, shows in both. `viewHeader` has a copy.
 */
const sideMargins = { paddingVertical: 0, paddingHorizontal: 16 }
/**
 * Centres children along both axes, whichever way they flow. `as const` keeps the two values as
 * literals; as plain strings they wouldn't fit the style types.
 */
const middle = { alignItems: 'center', justifyContent: 'center' } as const

/** Styles of the older screens. Their colours don't follow the theme. */
export const globalStyle = {
  appActiveOpacity: { val: 0.9 },
  fontRegular,
  fontBold,
  fontSemiBold,
  fontMedium,
  textCenter: { textAlign: 'center' },
  contentRow: { flexDirection: 'row', justifyContent: 'center' },
  safeScaleVariance: sideMargins,
  contentFlex: { flex: 1 },
  viewContainer: { flex: 1, paddingTop: 34 },
  viewContainerFlex: { flex: 1 },
  viewTopHat: { width: '100%', height: 64, position: 'absolute', bottom: -32, borderRadius: 64 },
  viewHorizonContainer: { margin: 12, paddingRight: 24 },
  viewList: { marginRight: -8, paddingRight: 8 },
  viewListFooter: { height: 40, width: '100%' },
  viewMosaic: { margin: 12, flex: 1, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-start' },
  viewBannerLogo: { flex: 1, ...middle, paddingBottom: 32 },
  viewLogo: { height: '50%', maxWidth: '80%', objectFit: 'contain' },
  contentCardLeft: { ...middle, marginRight: 9 },
  contentCardTitle: fontBold,
  contentCardLeftBull: { borderRadius: 12, minHeight: 48, minWidth: 38, margin: 9, ...middle },
  contentCardIcon: { width: 24, height: 24 },
  viewTopBar: {
    flex: 1,
    flexDirection: 'column',
    justifyContent: 'center',
    width: '100%',
    height: 110,
    position: 'absolute',
    zIndex: 1,
  },
  viewTopBarShadow: {
    position: 'absolute',
    width: '100%',
    height: '100%',
    shadowColor: 'rgb(0, 0, 0)',
    shadowOffset: { width: 0, height: 3 },
    shadowRadius: 6,
    shadowOpacity: 0.2,
  },
  viewTopBarSafe: { flex: 1, justifyContent: 'center', marginTop: 20, paddingHorizontal: 16, elevation: 7 },
  viewTopBarInner: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  viewTopBarLeft: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start', marginRight: 16 },
  viewTopBarRight: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  viewTopBarIcon: { width: 38, height: 38, borderRadius: 6, ...middle },
  viewTopBarIconShadow: {
    backgroundColor: 'transparent',
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 3 },
    shadowOpacity: 0.06,
    shadowRadius: 6,
    elevation: 4,
  },
  viewTopBarIconPos: { position: 'absolute' },
  viewTopBarIconSpacer: { width: 8, height: 8 },
  viewTopBarIconStart: { width: 25, height: 25, tintColor: 'rgba(163, 163, 164, 1)' },
  contentChapter: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', flex: 1 },
  contentChapterTitle: { flex: 1, ...fontBold },
  contentChapterNote: { ...fontRegular, color: MainColor },
  handleBottomSheet: { height: 30, overflow: 'hidden' },
  headerBottomSheet: {
    alignItems: 'flex-start',
    justifyContent: 'flex-start',
    position: 'absolute',
    width: '100%',
    height: 64,
    borderTopLeftRadius: 32,
    borderTopRightRadius: 32,
  },
  viewHeader: { ...sideMargins, marginTop: 32 },
  viewTopBarTitle: { maxWidth: 230, fontSize: 20, ...fontBold },
  viewTopBarSubTitle: { maxWidth: 230, fontSize: 14, ...fontMedium },
  viewTopBarIconEnd: { width: 25, height: 25, tintColor: 'white' },
  viewHeadLine: { marginBottom: 10 },
  viewListContainer: sideMargins,
  viewListContentInset: { bottom: 28 },
  viewFooterLeft: { justifyContent: 'center', marginRight: 16 },
  viewFooterRight: { flex: 1, justifyContent: 'center' },
  containerView: { contentContainerStyle: { flexGrow: 1 } },
  rawBottomSheetWrapper: { backgroundColor: 'rgba(0, 0, 0, .7)', alignItems: 'center' },
  rawBottomSheetContainer: {
    borderTopLeftRadius: 8,
    borderTopRightRadius: 8,
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
  },
  rawBottomDraggableIcon: { width: 38, height: 5, borderRadius: 100 },
  dragIndicatorBottomSheet: { top: 8, height: 5, width: 38, borderRadius: 100, alignSelf: 'center' },
} satisfies Record<
  string,
  ViewStyle | TextStyle | { val: number } | { objectFit: string } | { tintColor: string } | ScrollViewProps
>
