import { useState } from 'react';
import { useSelector } from 'react-redux';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { ButtonColor, ButtonMode, GorlinIconButton, GorlinIcons, GorlinMenu } from '@/design';
import { t } from '@/i18n/texts';
import { addPhotos } from '../../tracks/photos/addPhotos';
import { TRACK_TYPES } from '../../tracks/track';
import { getIsOwnTrackSelected } from '../../tracks/tracksState';

/** Photos are added to the user's own tracks and taken from them. Those of places are everybody's. */
export const getCanChangePhotos = (state: RootState) =>
  getSelectedItem(state)?.item_type === TRACK_TYPES.TRACK && getIsOwnTrackSelected(state);

/** Milliseconds in which the menu closes: phones open no picker over it. */
const CLOSING = 500;

interface Props {
  /** Nothing can be deleted without it. */
  onDelete?: () => void;
}

/** What can be done with the photos of the selected item. */
export const PhotoMenu = ({ onDelete }: Props) => {
  const dispatch = useAppDispatch();
  const [isOpen, setIsOpen] = useState(false);
  const count = useSelector((state: RootState) => getSelectedItem(state)?.images?.length ?? 0);
  const add = () => setTimeout(() => dispatch(addPhotos(count)).catch(dispatchCatchError), CLOSING);
  return (
    <GorlinMenu
      isVisible={isOpen}
      onRequestClose={() => setIsOpen(false)}
      items={[
        ...(onDelete ? [{ iconName: GorlinIcons.Delete, title: t('delete'), onPress: onDelete }] : []),
        { iconName: GorlinIcons.Add, title: t('add'), onPress: add },
      ]}
      AnchorElement={
        <GorlinIconButton
          iconName={GorlinIcons.Utility}
          mode={ButtonMode.Text}
          color={ButtonColor.UI1}
          accessibilityLabel={t('menu')}
          disabled={!useSelector(getCanChangePhotos)}
          onPress={() => setIsOpen(!isOpen)}
        />
      }
    />
  );
};
