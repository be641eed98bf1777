import { StyleSheet } from 'react-native';
import { COVER_HEADER_WHITE_SPACE } from '@/chart/modes/layout';
import { type GorlinTheme, getShadowStyleObj } from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { platform } from '@/platform';

/** The longer side of the screen, in points. */
export const realHeight = () => Math.max(...Object.values(platform().device.screenSize()));

/** The looks of the sheet and of what stands around it. Widths come from `getBottomSheetWidth`. */
export const stylesOverrides = perTheme(({ gorlinChips }: GorlinTheme) => {
  const { surface, on } = gorlinChips.UI1Default;
  const bottomContainer = { position: 'absolute', bottom: 0, zIndex: 3, pointerEvents: 'box-none' } as const;
  return StyleSheet.create({
    fill: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
    bottomSheetContainer: { zIndex: 3 },
    bottomSheet: {
      ...getShadowStyleObj('E3'),
      flex: 1,
      zIndex: 4,
      backgroundColor: surface,
      borderTopLeftRadius: 12,
      borderTopRightRadius: 12,
    },
    headerCover: {
      position: 'absolute',
      left: 0,
      right: 0,
      zIndex: 5,
      paddingTop: COVER_HEADER_WHITE_SPACE,
      backgroundColor: surface,
      pointerEvents: 'box-none',
    },
    handlerBase: { width: 40, height: 5, borderRadius: 3, backgroundColor: on, opacity: 0.4 },
    handlerContainer: { alignItems: 'center', paddingVertical: 4 },
    fullScreenOverlay: {
      position: 'absolute',
      zIndex: 0,
      width: '100%',
      height: '100%',
      pointerEvents: 'box-none',
    },
    fullScreenActions: {
      position: 'absolute',
      bottom: 0,
      zIndex: 4,
      alignItems: 'flex-start',
      justifyContent: 'flex-start',
    },
    touchesThrough: { pointerEvents: 'box-none' },
    sideContainer: {
      flexDirection: 'row',
      justifyContent: 'flex-end',
      marginTop: 12,
      pointerEvents: 'box-none',
    },
    sideContainerLandscape: {
      flex: 1,
      flexDirection: 'row',
      justifyContent: 'flex-end',
      alignSelf: 'stretch',
      pointerEvents: 'box-none',
    },
    overflowContainer: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'box-none' },
    overflowLandscapeContainer: {
      position: 'absolute',
      right: 0,
      width: '100%',
      paddingHorizontal: 8,
      pointerEvents: 'box-none',
    },
    bottomContainer,
    bottomOverflowContainer: { ...bottomContainer, right: 0, zIndex: 4 },
    flex1: { flex: 1 },
    dataManagementBottomSheet: { backgroundColor: gorlinChips.Background.surface },
  });
});
