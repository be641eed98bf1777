/**
 * The one record of what is configured: service addresses, keys, limits, factors and fixed names. Its
 * values follow from the build settings and the edition, and stay the same for the life of the process.
 */

export * from '@/measures/constants';
export * from './config/limits';
export * from './config/names';
export * from './config/services';
