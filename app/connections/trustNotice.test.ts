/*
 * Checks the notice's text colour, and whether it opens a popover, for combinations of trust level
 * and scan verdict.
 */
import { TrustedLevel } from './siteScanApi';
import { getTrustedDomainNoticeContent, shouldDisplayPopOver } from './trustNotice';

const harmless = { isMalicious: false, source: 'blockaid' };
const malicious = { isMalicious: true, source: 'blockaid' };

// A malicious verdict outweighs the level: even a partner's site turns critical and loses its
// popover. Without a level, a missing scan and a harmless one look alike, but only the harmless
// one opens the popover.
test.each([
  ['a first-party site', TrustedLevel.INTERNAL, undefined, 'text-success', true],
  ["a partner's site", TrustedLevel.PARTNER, harmless, 'text-highlight', true],
  [
    "a partner's site that was reported as malicious",
    TrustedLevel.PARTNER,
    malicious,
    'text-critical',
    false,
  ],
  ['a banned site', TrustedLevel.THREAT, harmless, 'text-critical', false],
  ['an unknown site without a scan', undefined, undefined, 'text-default', false],
  ['an unknown site that was found harmless', undefined, harmless, 'text-default', true],
])('the trust notice for %s', (_which, level, verification, textColor, isExplained) => {
  expect(getTrustedDomainNoticeContent(level, verification)).toMatchObject({ textColor });
  expect(shouldDisplayPopOver(level, verification)).toBe(isExplained);
});
