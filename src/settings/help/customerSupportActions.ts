import { createAction } from '@reduxjs/toolkit';

/** Opens the way to customer support that suits the edition. */
export const navigateToCustomerSupport = createAction('CUSTOMER_SUPPORT/NAVIGATE_TO_CUSTOMER_SUPPORT');
