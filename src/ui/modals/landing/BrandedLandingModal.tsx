import { useAppDispatch } from '@/core/store/hooks';
import { LandingModal } from './LandingModal';
import { landingModalNotShow, landingModalSetClose, landingModalSetOption } from './landingActions';

/** Every answer goes to the task that waits for it; that one closes the menu. */
export const BrandedLandingModal = () => {
  const dispatch = useAppDispatch();
  return (
    <LandingModal
      visible
      onOption={(option) => dispatch(landingModalSetOption(option))}
      onClose={() => dispatch(landingModalSetClose())}
      onNotShow={() => dispatch(landingModalNotShow())}
    />
  );
};
