import { platform } from '@/platform';

/** In bytes; nothing of a file that isn't there. The path counts from the application's own folder. */
export const fileSize = async (path: string) => {
  const { files } = platform();
  const [name, ...folders] = path.split('/').reverse();
  const folder = [files.documents, ...folders.reverse()].join('/');
  const entries = await files.list(folder).catch(() => []);
  return entries.find((entry) => entry.name === name)?.size;
};
