import { useEffect, useEffectEvent, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { findNameNearby } from '@/content/places/editor/placeName';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { getCoordinatesUnitSetting } from '@/core/settings/selectors';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { i18n, t } from '@/i18n/texts';
import type { Position } from '@/measures/geodesy';
import { localizeCoordinatesUnit } from '@/measures/readable';
import { PaperFade, PaperText } from '@/ui/paper';
import { computeTestID } from '@/ui/testIds/computeTestID';

interface Props {
  coordinates: Position;
  style?: StyleProp<TextStyle>;
  testID: string;
}

interface Settled {
  position: Position;
  /** Of what lies nearby, where somebody knows it. */
  name?: string;
}

/** Says where a forecast is for: by a name, or else by the position. */
export const OrvaneNearbyTextWidget = ({ coordinates: [longitude, latitude], style, testID }: Props) => {
  const isOnline = useSelector(getIsInternetReachable);
  const format = useSelector(getCoordinatesUnitSetting);
  const [settled, setSettled] = useState<Settled>();

  const findName = useEffectEvent(async (position: Position) => {
    try {
      return isOnline ? (await findNameNearby(position))?.properties?.name : undefined;
    } catch (error) {
      dispatchCatchError(error);
      return undefined;
    }
  });
  useEffect(() => {
    let isCurrent = true;
    const position: Position = [longitude, latitude];
    findName(position).then((name) => isCurrent && setSettled({ position, name }));
    return () => {
      isCurrent = false;
    };
  }, [longitude, latitude]);

  return (
    <PaperFade visible={settled !== undefined} initialFadeIn style={styles.line}>
      {settled ? (
        <PaperText
          allowFontScaling={false}
          numberOfLines={1}
          style={style}
          testID={computeTestID(testID, String(settled.name ?? null))}
        >
          {settled.name
            ? t('nearby_name', { name: settled.name })
            : localizeCoordinatesUnit(settled.position, format, i18n)}
        </PaperText>
      ) : null}
    </PaperFade>
  );
};

const styles = StyleSheet.create({ line: { minHeight: 20 } });
