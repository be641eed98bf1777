export * from './amounts';
export * from './dates';
export { dialogPromise } from './dialogPromise';
export { delay, getResolvablePromise, InjectCancelablePromise, withTimeout } from './promises';
export { cancelled, isCancelled, retryWithBackoff, retryWithErrorPromise } from './retry';
export { throttled } from './throttled';
