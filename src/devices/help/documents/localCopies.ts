import { FTP_PASSWORD } from '@/core/config/buildSettings';
import { platform } from '@/platform';
import type { TransferWish } from '@/platform/ftp/ftp';
import { getFileName } from './deviceDocuments';

export const documentsFolder = () => `${platform().files.documents}/Documents`;
/** Where the phone's copy of a document is, or will be. */
export const copyOf = (link: string) => `${documentsFolder()}/${getFileName(link)}`;

/** Brings a document from the software server of its brand to the phone, and tells where it is then. */
export const downloadPdfFile = async (link: string, wish?: TransferWish) => {
  const [, address, path] = /^ftp:\/\/([^/]+)\/(.*[^/])$/.exec(link) ?? [];
  if (!address || !path) {
    throw new TypeError(`No document on an FTP server: ${link}`);
  }
  const copy = copyOf(link);
  await platform().files.makeFolder(documentsFolder());
  await platform().ftp.download({ address, user: 'anonymous', password: FTP_PASSWORD }, path, copy, wish);
  return copy;
};
