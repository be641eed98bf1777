import { platform } from '@/platform';

/** Whether the application may reach the units on the phone's Wi-Fi. Only an iPhone asks its user, at the first try. */
export const checkLocalNetworkAccess = (milliseconds = 1000) =>
  platform().permissions.mayUseLocalNetwork(milliseconds);
