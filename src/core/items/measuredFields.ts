/**
 * What was measured along a long track lies on the disk alone. These are the fields that its record has in place of it, and
 * those that it has when all of it is there.
 */
export const MEASURED_FIELDS = ['measured', 'line', 'length', 'geometry', 'speed_distribution'];
