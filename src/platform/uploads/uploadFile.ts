import type { UploadRequest } from './sendFile';

/**
 * Sends a file to a service of the internet, with these headers and no content type of the system's own. Gives the status
 * of the answer, whatever that is, and fails with `lostNetwork` when none came.
 */
export type UploadFile = (request: UploadRequest) => Promise<number>;
