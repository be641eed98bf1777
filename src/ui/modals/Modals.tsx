import { type ComponentType, Suspense, useEffect } from 'react';
import { useSelector } from 'react-redux';
import { logWarning } from '@/core/liveLog/liveLog';
import type { RootState } from '@/core/store/types';
import { LiesOverScreens } from '@/design/modal/ModalWindow';
import { useShowing } from '../useShowing';
import { DefaultGorlinModal } from './cards/DefaultGorlinModal';
import { InfoMessage } from './InfoMessage';
import type { ModalsState } from './modalsState';
import { ModalType } from './modalTypes';

const getModals = (state: RootState) => state.modals;
const isSameModal = (one: ModalsState, other: ModalsState) =>
  one.type === other.type && one.refferer === other.refferer && one.params === other.params;

/** Opening nothing without a word would leave a developer without a trace. */
const Missing = ({ type }: { type: ModalType }) => {
  useEffect(() => {
    const name = Object.entries(ModalType).find(([, value]) => value === type)?.[0];
    logWarning(`The modal ${name} isn't built yet`);
  }, [type]);
  return null;
};

/** What each kind draws. These two say whatever they are told. */
export type ModalList = Readonly<
  Record<
    Exclude<ModalType, typeof ModalType.GorlinModal | typeof ModalType.InfoMessage>,
    ComponentType | null
  >
>;

interface Props {
  list: ModalList;
}

const CurrentModal = ({ list }: Props) => {
  const modal = useSelector(getModals, isSameModal);
  // In a dialog that took over the buttons of the last one, an unsteady hand's second press would answer it unread.
  const key = useShowing(modal);
  switch (modal.type) {
    case null:
      return null;
    case ModalType.GorlinModal:
      return <DefaultGorlinModal key={key} {...modal.params} />;
    case ModalType.InfoMessage:
      return modal.params ? <InfoMessage key={key} params={modal.params} /> : null;
    default: {
      const Modal = list[modal.type];
      return Modal ? (
        <Suspense>
          <Modal key={key} />
        </Suspense>
      ) : (
        <Missing type={modal.type} />
      );
    }
  }
};

/** The one place where modals over every screen are drawn. Each of them closes itself. */
export const Modals = ({ list }: Props) => (
  <LiesOverScreens.Provider value>
    <CurrentModal list={list} />
  </LiesOverScreens.Provider>
);
