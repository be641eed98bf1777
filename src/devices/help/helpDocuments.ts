/*
 * Turns loosely typed help data into cards for documents and videos. documentsIn picks the usable
 * fields out of an unknown list, and asItems gives each document that has a url a press handler.
 * Pressing dispatches open, which records the document for the device and then goes to the web
 * view.
 */
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppDispatch, AppThunk } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';
import type { RecentDocument, RegisteredDevice } from '../device/registeredDevice';
import type { PreviewItem } from '../parts/cards/PreviewCard';
import { addRecentDoc } from '../registry/deviceActions';

/**
 * Converts nothing: a number such as 12 gives undefined, not '12'. The error table is read through
 * it as well.
 */
export const textIn = (value: unknown) => (typeof value === 'string' ? value : undefined);

/** What the cloud offers of one kind, in its order. */
const documentsIn = (list: unknown, type: RecentDocument['type']): RecentDocument[] =>
  Array.isArray(list)
    ? list.filter(isRecord).map(({ title, description, url }) => ({
        type,
        title: textIn(title) ?? '',
        description: textIn(description),
        url: textIn(url),
      }))
    : [];

/**
 * Reached only through asItems, which leaves onPress undefined for a document without a url.
 */
const open =
  (document: RecentDocument, device?: RegisteredDevice): AppThunk =>
  (dispatch) => {
    // Without a device there is nobody to remember it for, but the document still opens.
    if (device) {
      dispatch(addRecentDoc(device._id, document));
    }
    const { url, title } = document;
    navigationUtils.navigate('WebViewScreen', { url, title });
  };

/** As cards that open them, and remember them as read on the device's behalf. */
const asItems = (documents: RecentDocument[], dispatch: AppDispatch, device?: RegisteredDevice) =>
  documents.map(
    (document): PreviewItem => ({
      ...document,
      onPress: document.url ? () => dispatch(open(document, device)) : undefined,
    }),
  );

/**
 * The empty record lets callers read docs and videos without a check; both are then undefined, and
 * documentsIn makes an empty list of that.
 */
const helpOf = (device?: RegisteredDevice) => (isRecord(device?.help) ? device.help : {});

/**
 * Items of the list that aren't records are dropped, and a missing title becomes an empty one.
 */
export const getManagedDeviceDocs = (device: RegisteredDevice | undefined, dispatch: AppDispatch) =>
  asItems(documentsIn(helpOf(device).docs, 'pdf'), dispatch, device);

export const getManagedDeviceVideos = (device: RegisteredDevice | undefined, dispatch: AppDispatch) =>
  asItems(documentsIn(helpOf(device).videos, 'video'), dispatch, device);

/** What was read or seen last, the newest first. */
export const getRecentDocs = (device: RegisteredDevice | undefined, dispatch: AppDispatch) =>
  asItems(device?.localProperties?.recentsViewedDocs ?? [], dispatch, device);

/** What belongs to an error. The makers give both lists, or none. */
export const getErrorCodesDocs = (help: unknown, dispatch: AppDispatch, device?: RegisteredDevice) =>
  isRecord(help) && Array.isArray(help.docs) && Array.isArray(help.videos)
    ? asItems([...documentsIn(help.docs, 'pdf'), ...documentsIn(help.videos, 'video')], dispatch, device)
    : [];
