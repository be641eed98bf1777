import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { dispatchCatchError } from '@/core/telemetry/reports';
import {
  ButtonMode,
  ButtonSize,
  ButtonTextShape,
  GorlinButton,
  GorlinIcons,
  GorlinText,
  TextVariant,
} from '@/design';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { getOwnPosition } from '../ownPosition';
import { MenuSection } from './MenuSection';

/** Milliseconds. */
const COPIED_SHOWN = 2000;

/** Where the boat is, to be told to others. */
export const Coordinates = () => {
  const position = useSelector(getOwnPosition);
  const [copied, setCopied] = useState(false);
  const copy = async (text: string) => {
    await platform().copyText(text);
    setCopied(true);
    setTimeout(() => setCopied(false), COPIED_SHOWN);
  };
  return (
    <MenuSection title={t('current_location')}>
      <GorlinText variant={TextVariant.Display5} adjustsFontSizeToFit>
        {position ?? t('location_not_found')}
      </GorlinText>
      {position ? (
        <View style={styles.button}>
          <GorlinButton
            // Longer words than the English ones need the room of its edges.
            size={ButtonSize.Small}
            mode={ButtonMode.Text}
            shape={ButtonTextShape.Lozenge}
            iconName={copied ? GorlinIcons.Tick : GorlinIcons.Share}
            text={t(copied ? 'copied' : 'copy_to_clipboard')}
            onPress={() => copy(position).catch(dispatchCatchError)}
          />
        </View>
      ) : null}
    </MenuSection>
  );
};

const styles = StyleSheet.create({ button: { alignItems: 'center', marginTop: 8 } });
