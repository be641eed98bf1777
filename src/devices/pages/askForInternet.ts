import { tell } from '@/ui/modals/tell';

export const askForInternet = () =>
  tell({ title: 'connect_to_internet', description: 'function_needs_internet' });
