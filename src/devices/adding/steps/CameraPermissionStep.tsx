import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import {
  checkCameraPermissions,
  getPermissionState,
  isPermissionGranted,
  requestCameraPermissions,
} from '@/core/deviceState/camera';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { openAppSettings } from '@/core/systemLinks/systemLinks';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';

/** Milliseconds between two looks at whether the user has allowed it in the settings. */
const LOOK = 3000;

/** Asks for the camera whoever has refused it, and leads on to the given screen as soon as it is allowed. */
export const CameraPermissionStep = ({ next }: { next: string }) => {
  const dispatch = useAppDispatch();
  const isGranted = useSelector(isPermissionGranted);
  const isBlocked = useSelector(getPermissionState) === 'blocked';
  const wasGranted = useRef(isGranted);

  useEffect(() => {
    const timer = setInterval(() => dispatch(checkCameraPermissions()), LOOK);
    return () => clearInterval(timer);
  }, [dispatch]);
  useEffect(() => {
    if (isGranted && !wasGranted.current) navigationUtils.replace(next);
    wasGranted.current = isGranted;
  }, [isGranted, next]);

  return (
    <TrollingMotorGuideScreen
      title={t('grant_camera_access_title')}
      detailInfo={t(isBlocked ? 'grant_camera_access_description_denied' : 'grant_camera_access_description')}
      primaryButton={
        isBlocked
          ? { text: t('open_settings'), onPress: openAppSettings }
          : { text: t('allow'), onPress: () => dispatch(requestCameraPermissions()) }
      }
      secondaryButton={{ text: t('cancel'), onPress: navigationUtils.goBack }}
    />
  );
};
