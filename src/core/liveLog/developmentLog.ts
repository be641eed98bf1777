/** Notes of a developer to whoever attaches a debugger here. No build writes them anywhere. */
type DevelopmentLog = (message: unknown, ...values: unknown[]) => void;

export const devLog: DevelopmentLog = () => {};
export const devWarn: DevelopmentLog = () => {};
export const devError: DevelopmentLog = () => {};
