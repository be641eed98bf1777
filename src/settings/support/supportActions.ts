import { createAction } from '@reduxjs/toolkit';

export const CustomerSupportActionTypes = {
  POST_CUSTOMER_SUPPORT_MESSAGE_REQUEST: 'CUSTOMER_SUPPORT/POST_CUSTOMER_SUPPORT_MESSAGE_REQUEST',
  POST_CUSTOMER_SUPPORT_MESSAGE_SUCCESS: 'CUSTOMER_SUPPORT/POST_CUSTOMER_SUPPORT_MESSAGE_SUCCESS',
  POST_CUSTOMER_SUPPORT_MESSAGE_FAILURE: 'CUSTOMER_SUPPORT/POST_CUSTOMER_SUPPORT_MESSAGE_FAILURE',
  POST_ADVANCE_CUSTOMER_SUPPORT_FORM_REQUEST: 'CUSTOMER_SUPPORT/POST_ADVANCE_CUSTOMER_SUPPORT_FORM_REQUEST',
  POST_ADVANCE_CUSTOMER_SUPPORT_FORM_SUCCESS: 'CUSTOMER_SUPPORT/POST_ADVANCE_CUSTOMER_SUPPORT_FORM_SUCCESS',
  POST_ADVANCE_CUSTOMER_SUPPORT_FORM_FAILURE: 'CUSTOMER_SUPPORT/POST_ADVANCE_CUSTOMER_SUPPORT_FORM_FAILURE',
  NAVIGATE_TO_CUSTOMER_SUPPORT: 'CUSTOMER_SUPPORT/NAVIGATE_TO_CUSTOMER_SUPPORT',
} as const;
const types = CustomerSupportActionTypes;

/** As the user saw them, in their language. */
export interface QuestionAnswer {
  question: string;
  answer?: string;
}

/** The device that a request is about. */
export interface SelectedDeviceInfo {
  deviceName?: string;
  softwareVersion?: string;
  serialNumber?: string;
}

/** Who asks. */
export interface UserInformation {
  first_name?: string;
  last_name?: string;
  email?: string;
  user_country?: string;
  longitude?: number;
  latitude?: number;
  deviceDetails?: object;
}

const withError = (error: unknown) => ({ payload: { error } });

/** Opens the way to customer support that suits the edition. */
export const navigateToCustomerSupport = createAction(types.NAVIGATE_TO_CUSTOMER_SUPPORT);

export const postCustomerSupportMessageRequest = createAction(
  types.POST_CUSTOMER_SUPPORT_MESSAGE_REQUEST,
  (category: string, message: string, email: string, cartographyInfo?: object) => ({
    payload: { category, message, email, cartographyInfo },
  }),
);
export const postCustomerSupportMessageSuccess = createAction(
  types.POST_CUSTOMER_SUPPORT_MESSAGE_SUCCESS,
  (category: string, message: string, user: UserInformation, cartographyInfo?: object) => ({
    payload: { ...user, category, message, cartographyInfo },
  }),
);
export const postCustomerSupportMessageFailure = createAction(
  types.POST_CUSTOMER_SUPPORT_MESSAGE_FAILURE,
  withError,
);

export const postAdvanceCustomerSupportFormRequest = createAction(
  types.POST_ADVANCE_CUSTOMER_SUPPORT_FORM_REQUEST,
  (questionAnswers: QuestionAnswer[], selectedDeviceInfo?: SelectedDeviceInfo, contactEmail?: string) => ({
    payload: { selectedDeviceInfo, questionAnswers, contactEmail },
  }),
);
export const postAdvanceCustomerSupportFormSuccess = createAction(
  types.POST_ADVANCE_CUSTOMER_SUPPORT_FORM_SUCCESS,
  (userInformation: UserInformation, questionAnswers: QuestionAnswer[]) => ({
    payload: { userInformation, questionAnswers },
  }),
);
export const postAdvanceCustomerSupportFormFailure = createAction(
  types.POST_ADVANCE_CUSTOMER_SUPPORT_FORM_FAILURE,
  withError,
);
