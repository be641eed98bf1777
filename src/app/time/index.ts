export * from './amounts';
export * from './dates';
export { dialogPromise } from './dialogPromise';
export { delay, InjectCancelablePromise, withTimeout } from './promises';
export { retryWithBackoff, retryWithErrorPromise } from './retry';
export * from './weather';
