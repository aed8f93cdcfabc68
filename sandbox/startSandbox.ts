/*
 * Runs local chains and the servers around them behind one listener, and can return them all to
 * their initial state. The port opens first because the chains are set up with its URL; the
 * routers are built over the running chains, and the request handlers are attached last. A request
 * under `/sandbox/` goes straight to the controls. Any other is logged, may meet a fault, and then
 * goes to a site or to the server that its path names. The routes share one `world` object, whose
 * settings are replaced while they run.
 */
import { Chain } from './chains/Chain.ts';
import { Lifeline } from './chains/Lifeline.ts';
import { settleChain } from './chains/settleChain.ts';
import { startAnvil } from './chains/startAnvil.ts';
import { CHAIN_PLANS, type ChainPlan, PRIVATE_CHAIN_PLAN } from './chains/worldMap.ts';
import { json, Refusal, type SandboxRequest } from './http/answers.ts';
import { applyFault } from './http/applyFault.ts';
import { Faults } from './http/Faults.ts';
import { listen } from './http/listen.ts';
import { RequestLog } from './http/RequestLog.ts';
import { createRouter, mount } from './http/routes.ts';
import { binanceRoutes } from './servers/binance.ts';
import { buyPageRoutes } from './servers/buyPages.ts';
import { chainRoutes } from './servers/chains.ts';
import { collectibleRoutes } from './servers/collectibles.ts';
import { type CollectedEvent, collectorRoutes } from './servers/collector.ts';
import { controlRoutes } from './servers/control.ts';
import { deviceRoutes } from './servers/devices.ts';
import { googleDriveRoutes } from './servers/googleDrive.ts';
import { imageRoutes } from './servers/images.ts';
import { managerRoutes } from './servers/manager/managerRoutes.ts';
import { pageRoutes } from './servers/pages.ts';
import { rateRoutes } from './servers/rates.ts';
import { verifyKey } from './servers/relay/attest.ts';
import { Relay } from './servers/relay/Relay.ts';
import { answerSite, readSiteName } from './servers/sites/answerSite.ts';
import { DEFAULT_SETTINGS, type World } from './servers/World.ts';
import { zivederServers } from './servers/ziveder/zivederServers.ts';

/**
 * `url` holds the port that was really taken, which matters when port 0 was asked for.
 */
export interface Sandbox {
  readonly url: string;
  stop(): Promise<void>;
}

const CONTROL = '/sandbox';

/** Starts the chains and servers that the wallet talks to, behind one port. Port 0 takes a free one. */
export async function startSandbox({ port }: { port: number }): Promise<Sandbox> {
  // Outside the `try`, since a port in use fails here, before there is anything to stop.
  const listener = await listen(port);
  const lifeline = new Lifeline();
  const relay = new Relay();
  // Also runs when the start fails halfway, so it relies only on what exists before the first
  // chain starts.
  const stop = async () => {
    relay.close();
    await Promise.all([listener.close(), lifeline.cut()]);
  };

  try {
    // The chains start at the same time, but `chains` keeps the order of the plans.
    const chains = await Promise.all(
      CHAIN_PLANS.map(plan => startChain(plan, listener.url, lifeline)),
    );
    let privateChain: Promise<Chain> | undefined;
    const openPrivateChain = () => {
      // Keeps the promise, not the chain, so calls that come while it is starting share one start.
      privateChain ??= startChain(PRIVATE_CHAIN_PLAN, listener.url, lifeline);
      return privateChain;
    };
    // Routes get this object itself. They have to read `settings` from it at each request, because
    // a reset assigns a new value. Changing `DEFAULT_SETTINGS` in place would spoil later resets.
    const world: World = { chains, openPrivateChain, settings: DEFAULT_SETTINGS };
    const faults = new Faults();
    const log = new RequestLog();
    const events: CollectedEvent[] = [];
    const ziveder = zivederServers(world);
    const googleDrive = googleDriveRoutes();
    let round = 0;
    const reset = async () => {
      // Changes in the same synchronous stretch as `faults.clear()`, so a held request that wakes
      // up already finds the new number.
      round += 1;
      faults.clear();
      // Emptied in place, because the collector and control routes hold this very array.
      events.length = 0;
      world.settings = DEFAULT_SETTINGS;
      relay.forget();
      ziveder.clear();
      googleDrive.clear();
      // The private chain counts only if something has opened it. If it is still starting, the
      // reset waits for it.
      const started = privateChain ? [...chains, await privateChain] : chains;
      await Promise.all(started.map(chain => chain.rewind()));
    };

    const control = createRouter({
      ...mount(CONTROL, controlRoutes({ world, faults, log, events, relay, reset })),
      // For requests that tests send themselves: no fault applies to them, and the log leaves them out.
      ...mount(`${CONTROL}/chains`, chainRoutes(world)),
    });
    const answerServer = createRouter({
      // Before the wallet-manager, which refuses requests without the API key.
      ...ziveder.routes,
      ...mount('/binance', binanceRoutes(world)),
      ...mount('/buy', buyPageRoutes(world)),
      ...mount('/chains', chainRoutes(world)),
      ...mount('/collectibles', collectibleRoutes(world)),
      ...mount('/collector', collectorRoutes(events)),
      ...mount('/devices/device-manager/v1/public/devices/wallet', deviceRoutes()),
      ...mount('/google', googleDrive.routes),
      ...mount('/images', imageRoutes),
      ...mount('/ipfs', imageRoutes),
      ...mount('/manager', managerRoutes(world)),
      ...mount('/pages', pageRoutes),
      ...mount('/rates', rateRoutes),
      'GET /verify/public-key': () => json(verifyKey),
    });

    const answer = (request: SandboxRequest) => {
      const site = readSiteName(request);
      return site ? answerSite(site, request) : answerServer(request);
    };
    listener.respond = async request => {
      if (request.path.startsWith(`${CONTROL}/`)) return control(request);
      // Logged before the fault is looked up, so requests that are held or lost are listed too.
      log.add(request);
      const fault = faults.take(request);
      if (!fault) return answer(request);
      // Remembered before the wait. If a request is held in round 3 and a reset begins round 4,
      // the numbers differ and it gets a 503. Otherwise it would change a chain that was just
      // rewound for the next test.
      const start = round;
      if (fault.hold) await faults.cleared;
      return applyFault(fault, request, held => {
        if (round === start) return answer(held);
        throw new Refusal(503, 'The sandbox was reset meanwhile');
      });
    };
    listener.connect = (request, stream, head) => {
      // Read for each new connection, so a changed setting affects the next socket but closes none
      // that is open.
      if (world.settings.isRelayDown) stream.destroy();
      else relay.accept(request, stream, head);
    };
    return { url: listener.url, stop };
  } catch (error) {
    // Ends the chains that did start and frees the port before the caller sees the error.
    await stop();
    throw error;
  }
}

/** Starts a chain and sets it up by its plan. */
async function startChain(plan: ChainPlan, sandboxUrl: string, lifeline: Lifeline): Promise<Chain> {
  const chain = new Chain(plan, await startAnvil(plan.id, lifeline));
  await settleChain(chain, sandboxUrl);
  // Must come last: `rewind` returns to this point, and an earlier one would lose what the plan
  // set up.
  await chain.keepStart();
  return chain;
}
