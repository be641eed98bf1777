import { ChangeHarborAlert, HomeHarborAlert } from '@/content/places/homeHarbor/harborAlerts';
import { PlaceIconsModal } from '@/content/places/iconPicker/PlaceIconsModal';
import {
  EditRouteConfimationModal,
  EditRouteDeleteConfimationModal,
} from '@/content/routes/editor/editRouteModals';
import { TrackSaveModal } from '@/content/tracks/recording/TrackSaveModal';
import { lazyPart } from '@/core/lazyCode';
import {
  MFDRegistrationSupportModal,
  MFDRegistrationTryNativeCameraSupportModal,
  MFDResetRegistrationSupportModal,
} from '@/devices/adding/support/supportModals';
import { ChartPlotterSelector } from '@/devices/network/screens/ChartPlotterSelector';
import { SwitchWifiModal } from '@/devices/network/screens/SwitchWifiModal';
import {
  AnchoringAlertCautionModal,
  AnchoringDeactivateConfirmationModal,
  AnchoringSettingsRedirectModal,
  AnchoringSettingsSummaryModal,
  AnchoringSetupLeaveConfirmationModal,
} from '@/features/anchoring/anchoringModals';
import { t } from '@/i18n/texts';
import { BottomsheetModal } from '@/map/sheet/BottomsheetModal';
import { AlertModal } from '@/ui/modals/cards/AlertModal';
import { RedirectModal } from '@/ui/modals/cards/RedirectModal';
import { BrandedLandingModal } from '@/ui/modals/landing/BrandedLandingModal';
import { type ModalList, Modals } from '@/ui/modals/Modals';
import { ModalType } from '@/ui/modals/modalTypes';

const nothing = () => null;

/**
 * What lies over the screens for each kind of modal. Whoever builds one puts its component into its line, or a
 * `lazyPart` of it; what it was opened with it takes from `getModalParams`.
 */
const MODALS: ModalList = {
  [ModalType.Landing]: BrandedLandingModal,
  [ModalType.WeatherBannerAlertModal]: () => (
    <AlertModal label={t('no_problems')} description={t('you_can_set')} />
  ),
  [ModalType.MFDRegistrationSupport]: MFDRegistrationSupportModal,
  [ModalType.MFDResetRegistrationSupport]: MFDResetRegistrationSupportModal,
  [ModalType.MFDRegistrationTryNativeCameraSupport]: MFDRegistrationTryNativeCameraSupportModal,
  // This one notes that it was closed; the prompt doesn't.
  [ModalType.HomeHarborAlert]: HomeHarborAlert,
  [ModalType.HomeHarborPrompt]: HomeHarborAlert,
  [ModalType.ChangeHarborAlert]: ChangeHarborAlert,
  [ModalType.PlaceIconsModal]: PlaceIconsModal,
  [ModalType.TrackSaveModal]: TrackSaveModal,
  [ModalType.SelectSharingContent]: lazyPart(() => import('@/content/tracks/sharing/ShareContentSelector')),
  [ModalType.EditRouteConfimationModal]: EditRouteConfimationModal,
  [ModalType.EditRouteDeleteConfimationModal]: EditRouteDeleteConfimationModal,
  [ModalType.AutoRoutingDisclaimer]: () => (
    <RedirectModal
      labelKey="auto_routing_disclaimer_modal_title"
      descriptionKey="auto_routing_disclaimer_modal_description"
      routeName="TermsOfUseScreen"
    />
  ),
  [ModalType.RussianChartsDisclaimer]: () => (
    <RedirectModal
      labelKey="russian_chart_coverage"
      descriptionKey="russian_chart_coverage_description"
      routeName="RussianChartCoverage"
    />
  ),
  [ModalType.AnchorSilentAndFlightMode]: () => (
    <AlertModal
      label={t('alert_trigger_title')}
      description={t('alert_trigger_description')}
      closeText={t('ok').toUpperCase()}
    />
  ),
  [ModalType.AnchorBatteryWarning]: () => (
    <AlertModal label={t('mobile_device_battery')} description={t('make_sure_phone_is_charged')} />
  ),
  [ModalType.AnchoringSettingsRedirect]: AnchoringSettingsRedirectModal,
  [ModalType.AnchoringSettingsSummary]: AnchoringSettingsSummaryModal,
  [ModalType.AnchoringDeactivateConfirmation]: AnchoringDeactivateConfirmationModal,
  [ModalType.AnchoringSetupLeaveConfirmation]: AnchoringSetupLeaveConfirmationModal,
  [ModalType.AnchoringAlertCaution]: AnchoringAlertCautionModal,
  [ModalType.TermsOfUseModal]: nothing,
  [ModalType.Bottomsheet]: BottomsheetModal,
  [ModalType.GoToSettingsModal]: SwitchWifiModal,
  [ModalType.ChartPlotterSelector]: ChartPlotterSelector,
};

export const AppModals = () => <Modals list={MODALS} />;
