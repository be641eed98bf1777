/*
 * Maps kinds of modal to the components that draw them, for kinds opened without parameters. Some
 * entries are components from elsewhere, others are small wrappers that fill a shared card with
 * fixed texts. An entry may also be null, so whoever looks one up has to check before drawing it.
 * The satisfies clause checks keys and values but keeps the exact type of each entry, so the type
 * still tells which kinds are listed.
 */
import { type ComponentType, Suspense } from 'react';
import { ChangeHarborAlert, HomeHarborAlert } from '@/content/places/homeHarbor/harborAlerts';
import { PlaceIconsModal } from '@/content/places/iconPicker/PlaceIconsModal';
import { lazyPart } from '@/core/lazyCode';
import {
  AnchoringAlertCautionModal,
  AnchoringDeactivateConfirmationModal,
  AnchoringSettingsRedirectModal,
  AnchoringSettingsSummaryModal,
  AnchoringSetupLeaveConfirmationModal,
} from '@/features/anchoring/anchoringModals';
import { t } from '@/i18n/texts';
import { AlertModal } from './cards/AlertModal';
import { RedirectModal } from './cards/RedirectModal';
import { BottomsheetModal } from './features/BottomsheetModal';
import { EditRouteConfimationModal, EditRouteDeleteConfimationModal } from './features/editRouteModals';
import { SwitchWifiModal } from './features/SwitchWifiModal';
import { TrackSaveModal } from './features/TrackSaveModal';
import { BrandedLandingModal } from './landing/BrandedLandingModal';
import { ModalType } from './modalTypes';

/**
 * Loaded by a dynamic import when it is first needed, so whatever draws it has to stand inside a
 * Suspense.
 */
const ShareContentSelector = lazyPart(() => import('@/content/tracks/sharing/ShareContentSelector'));

/**
 * A real component that draws nothing, while null is no component and can't be rendered as one.
 */
const nothing = () => null;
const awaited = null;

/**
 * What lies over the screens for each kind that needs nothing from whoever opens it. Whoever builds an owner puts
 * its component into the line here.
 */
export const PLAIN_MODALS = {
  [ModalType.Landing]: BrandedLandingModal,
  // The texts are looked up inside the component, at each render, and not once when the module
  // loads.
  [ModalType.WeatherBannerAlertModal]: () => (
    <AlertModal label={t('no_problems')} description={t('you_can_set')} />
  ),
  [ModalType.MFDRegistrationSupport]: awaited,
  [ModalType.MFDResetRegistrationSupport]: awaited,
  [ModalType.MFDRegistrationTryNativeCameraSupport]: awaited,
  // This one notes that it was closed; the prompt doesn't.
  [ModalType.HomeHarborAlert]: HomeHarborAlert,
  [ModalType.HomeHarborPrompt]: HomeHarborAlert,
  [ModalType.ChangeHarborAlert]: ChangeHarborAlert,
  [ModalType.PlaceIconsModal]: PlaceIconsModal,
  [ModalType.TrackSaveModal]: TrackSaveModal,
  // With the boundary here, waiting for the import suspends this modal alone. It has no fallback,
  // so nothing shows until the selector has arrived.
  [ModalType.SelectSharingContent]: () => (
    <Suspense>
      <ShareContentSelector />
    </Suspense>
  ),
  [ModalType.EditRouteConfimationModal]: EditRouteConfimationModal,
  [ModalType.EditRouteDeleteConfimationModal]: EditRouteDeleteConfimationModal,
  // Takes the keys of its texts, where AlertModal takes the texts themselves. Opening this kind
  // also makes modalsWorker store that the disclaimer was shown.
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
  // The button's text is put in capitals after translation, so the stored text can keep its
  // ordinary case.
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
} satisfies Partial<Record<ModalType, ComponentType | null>>;
