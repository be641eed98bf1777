import { Fragment } from 'react';
import { useSelector } from 'react-redux';
import { ButtonMode, GorlinButton, GorlinDivider, GorlinModal } from '@/design';
import { t } from '@/i18n/texts';
import { getModalParams } from '@/ui/modals/modalsState';
import { useHideModal } from '@/ui/modals/useHideModal';
import { getMfdMonitorDetectedZorvik } from '../devicesMonitorState';

/** Asks which of the chartplotters on the network is meant. */
export const ChartPlotterSelector = () => {
  const params = useSelector(getModalParams);
  const units = useSelector(getMfdMonitorDetectedZorvik);
  const hide = useHideModal();
  // Closes first, so that whoever asked can open the next modal.
  const choose = (address: string) => {
    hide();
    if (params && 'onAction' in params) params.onAction(address);
  };
  const chooseNone = () => choose('');

  return (
    <GorlinModal title={t('offline_packs.select_chartplotter')} onClose={chooseNone}>
      {units.map(({ IP, Name }) => (
        <Fragment key={IP}>
          <GorlinButton mode={ButtonMode.Text} text={Name} onPress={() => choose(IP)} />
          <GorlinDivider />
        </Fragment>
      ))}
      <GorlinButton mode={ButtonMode.Text} text={t('close')} onPress={chooseNone} />
    </GorlinModal>
  );
};
