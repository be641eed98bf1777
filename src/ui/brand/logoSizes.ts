import { isBrivelApp, isCaldrinApp, isDovrakApp } from '@/core/config/edition';

interface LogoSize {
  width: number;
  height: number;
}

export const getSmallLogoSize = (): LogoSize => {
  if (isDovrakApp()) return { width: 120, height: 22 };
  if (isBrivelApp()) return { width: 180, height: 20 };
  return isCaldrinApp() ? { width: 140, height: 20 } : { width: 80, height: 22 };
};

const enlarged = (factor: number) => () => {
  const { width, height } = getSmallLogoSize();
  return { width: width * factor, height: height * factor };
};
export const getMediumLogoSize = enlarged(1.4);
export const getLargeLogoSize = enlarged(2);
