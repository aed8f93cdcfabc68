/*
 * Answers which app version is current, whether a version must be updated and which banner
 * presents it. Routes for a particular version take it from the request's headers, and the
 * "latest" routes take it from the world's settings. Settings are read on each request, so a
 * change applies at once.
 */
import { json, Refusal, type SandboxRequest } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import type { World } from '../World.ts';

/** Whether a version must be updated, and what is new in it. */
export function versionRoutes(world: World): Routes {
  const describeVersion = (platform: string, version: string) =>
    json({
      data: {
        id: `${platform}-${version}`,
        version,
        system: platform,
        update_mandatory: world.settings.outdatedVersions.includes(version),
      },
    });
  // A version without a banner gives null, not an error.
  const showBanner = (version: string) =>
    json({ result: { item: world.settings.banners[version] ?? null } });

  return {
    'GET /manager/v3/public/app-versions': request =>
      describeVersion(readPlatform(request), readVersion(request)),
    'GET /manager/v3/public/app-versions/latest': request =>
      describeVersion(readPlatform(request), world.settings.latestVersion),
    'GET /discovery-center/public/feature-banners': request => {
      // The platform doesn't affect the banner. The call is made only to refuse requests without a
      // valid one.
      readPlatform(request);
      return showBanner(readVersion(request));
    },
    'GET /discovery-center/public/feature-banners/latest': request => {
      readPlatform(request);
      return showBanner(world.settings.latestVersion);
    },
  };
}

function readPlatform({ headers }: SandboxRequest): string {
  const platform = headers['x-platform'];
  if (platform === 'mobile_ios' || platform === 'mobile_android') return platform;
  throw new Refusal(400, 'The header "x-platform" names no platform');
}

function readVersion({ headers }: SandboxRequest): string {
  const version = headers['x-app-version'];
  // The "v" stays in the result, so the settings must list versions with it too.
  if (typeof version === 'string' && version.startsWith('v')) return version;
  throw new Refusal(400, 'The header "x-app-version" names no version');
}
