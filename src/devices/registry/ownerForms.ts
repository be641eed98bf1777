import { NATIVE_URLS, URLS } from '@/core/config';
import { APP_NAME, AppName } from '@/core/config/edition';
import { HTTP_METHODS, networkRequest } from '@/core/rest';
import { platform } from '@/platform';

// What the owner of a new device has filled in, on its way to those who write to owners.

const SITES = new Map<string, string>([
  [AppName.Dovrak, NATIVE_URLS.DOVRAK_START],
  [AppName.Caldrin, NATIVE_URLS.CALDRIN_START],
]);
/** The site of the maker who takes the form. The default edition has no devices of its own: its users write to Brivel. */
const getBrandUrl = (edition: string = APP_NAME) => SITES.get(edition) ?? NATIVE_URLS.BRIVEL_START;

export const postExponeaRegistrationJson = (jsonString: string) =>
  networkRequest(`${getBrandUrl()}/Exponea/SendPostedFormData`, HTTP_METHODS.POST, {}, { jsonString });

const FORM_ID = 'qTmwxBRk4s72F8hvnzpcLG';
const TEST_FORM_ID = 'k38WN5Q2dR7tBXY6HPMZJC';

/** Answers whether the form was taken. */
export const postClickDimensionsForm = async (body: string, isProduction = true) => {
  const { status } = await platform().http(
    `${URLS.OWNER_FORMS}/forms/h/${isProduction ? FORM_ID : TEST_FORM_ID}`,
    { method: HTTP_METHODS.POST, headers: { 'content-type': 'application/x-www-form-urlencoded' }, body },
  );
  return status >= 200 && status < 300;
};
