import { TrustedLevel } from './siteScanApi';
import { getTrustedDomainNoticeContent, shouldDisplayPopOver } from './trustNotice';

const harmless = { isMalicious: false, source: 'blockaid' };
const malicious = { isMalicious: true, source: 'blockaid' };

test.each([
  ["one of the wallet's own", TrustedLevel.INTERNAL, undefined, 'text-success', true],
  ["a partner's", TrustedLevel.PARTNER, harmless, 'text-highlight', true],
  ["a partner's that was taken over", TrustedLevel.PARTNER, malicious, 'text-critical', false],
  ['a banned one', TrustedLevel.THREAT, harmless, 'text-critical', false],
  ['an unknown one that nobody scanned', undefined, undefined, 'text-default', false],
  ['an unknown one that was found harmless', undefined, harmless, 'text-default', true],
])('the trust notice for a site: %s', (_which, level, verification, textColor, isExplained) => {
  expect(getTrustedDomainNoticeContent(level, verification)).toMatchObject({ textColor });
  expect(shouldDisplayPopOver(level, verification)).toBe(isExplained);
});
