/*
 * Draws one error as a pressable row: icon, code and chevron on top, then the texts it has, then
 * its state. The row keeps no state; a press passes the whole error object to 'ErrorCodeScreen' as
 * a route parameter, so that screen needs no lookup by code.
 */
import { StyleSheet, View } from 'react-native';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { GorlinIcon, GorlinIcons, GorlinRipple, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { ErrorState } from './ErrorState';
import type { DeviceError } from './errorCodes';

/** An error in short. */
export const ErrorCodeListItem = ({ error }: { error: DeviceError }) => {
  const { surface, strokeOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  // The alert icon steps in when icon is undefined, which is what recordIn gives for a name that
  // GorlinIcons doesn't hold. Type, description and notes may be missing too; their blocks then
  // render null, so the row's gap leaves no hole.
  const { errorCode, icon = GorlinIcons.Alert, type, shortDescription, notes } = error;
  return (
    <GorlinRipple
      containerStyle={{ backgroundColor: surface }}
      style={styles.row}
      borderRadius={0}
      rippleColor={strokeOn}
      onPress={() => navigationUtils.navigate('ErrorCodeScreen', { error })}
    >
      <View style={styles.top}>
        <GorlinIcon name={icon} />
        <GorlinText variant={TextVariant.Display5} style={styles.code}>
          {errorCode}
        </GorlinText>
        <GorlinIcon name={GorlinIcons.ChevronRight} />
      </View>
      {type || shortDescription ? (
        <GorlinText variant={TextVariant.BodyRegular}>
          {type ? <GorlinText variant={TextVariant.BodyBold}>{`${type}: `}</GorlinText> : null}
          {shortDescription}
        </GorlinText>
      ) : null}
      {notes ? <GorlinText variant={TextVariant.BodyRegular}>{notes}</GorlinText> : null}
      <ErrorState error={error} />
    </GorlinRipple>
  );
};

const styles = StyleSheet.create({
  row: { gap: 16, padding: 16 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  code: { flex: 1 },
});
