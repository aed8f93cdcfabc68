import { formatString } from '../formatString';
import * as activity from './activity';
import * as backups from './backups';
import * as browser from './browser';
import * as chains from './chains';
import * as common from './common';
import * as dapps from './dapps';
import * as deposit from './deposit';
import * as holdings from './holdings';
import * as lock from './lock';
import * as notifications from './notifications';
import * as onboarding from './onboarding';
import * as portfolio from './portfolio';
import * as send from './send';
import * as settings from './settings';
import * as swap from './swap';
import * as wallets from './wallets';
import * as ziveder from './ziveder';

// Each section is in the file of the folder or feature whose texts it holds. Reading the first text runs all of these
// files, which is quick. `export *` would take longer than the texts themselves, since it creates a getter for each.
export default {
  formatString,
  ...activity,
  ...backups,
  ...browser,
  ...chains,
  ...common,
  ...dapps,
  ...deposit,
  ...holdings,
  ...lock,
  ...notifications,
  ...onboarding,
  ...portfolio,
  ...send,
  ...settings,
  ...swap,
  ...wallets,
  ...ziveder,
};
