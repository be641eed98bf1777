import { INTERNAL_USERS } from '../config/buildSettings';

/** Whether an address belongs to the maker's staff: by its whole mail domain, or named one by one. */
export const internalUserEmailCheck = (email: string): boolean => {
  const address = email.toLowerCase();
  const domain = address.slice(address.lastIndexOf('@') + 1);
  return INTERNAL_USERS.some((entry) => entry === (entry.includes('@') ? address : domain));
};
