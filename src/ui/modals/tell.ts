import type { GorlinModalParams } from '@/design';
import { showModal } from './modalsState';
import { ModalType } from './modalTypes';

/** Opens a dialog: a text to read before going on, or a question. Without a word for its button, that closes it. */
export const tell = (params: GorlinModalParams) =>
  showModal(ModalType.GorlinModal, undefined, { primaryActionLabel: 'close', ...params });
