/** Starts the design system's showcase in place of the application. */
process.env.DESIGN_SHOWCASE = '1';
await import('./start.mts');
