/*
 * Tests the client together with its real store and sender, replacing only `fetch`. What was sent
 * is read back from the bodies of the recorded requests.
 */
import { DeviceMemory } from 'app/shell/store/testing/openTestStore';
import { AppTrackingApi } from './AppTrackingApi';
import { QuillAnalytics } from './QuillAnalytics';
import { TrackingStore } from './TrackingStore';

const send = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json({}));
/**
 * Reading the first event is enough, since the client sends one event per request.
 */
const sentEvents = () =>
  send.mock.calls.map(([, request]) => JSON.parse(`${request?.body}`).events[0].data.event);

// The heartbeat belongs to the module, so a test that starts one must stop it. Otherwise the next
// client would find it set and start no timer of its own.
beforeEach(() => {
  jest.useFakeTimers();
  send.mockClear();
});
afterEach(() => jest.useRealTimers());

const openClient = () =>
  new QuillAnalytics(new TrackingStore(new DeviceMemory()), new AppTrackingApi());

// Two beats in four seconds, not four: the second client finds the first one's timer running. It
// can also stop it.
test('there is one heartbeat for the whole process, until it is stopped', () => {
  const [first, second] = [openClient(), openClient()];
  first.initialize('key', { force: true });
  second.initialize('key', { force: true });
  jest.advanceTimersByTime(4_000);
  expect(sentEvents()).toEqual(['identify', 'identify', 'heartbeat', 'heartbeat']);
  second.stopHeartbeatEvent();
  jest.advanceTimersByTime(4_000);
  expect(send).toHaveBeenCalledTimes(4);
});

test('a stored session continues unless a new one is forced, and ends after its timeout', () => {
  const client = openClient();
  client.initialize('key', { sessionTimeout: 60 });
  client.initialize('key', { sessionTimeout: 60 });
  expect(sentEvents()).toEqual(['identify']);
  client.stopHeartbeatEvent();

  client.sendPageView('Home');
  // Exactly 60 seconds is enough to end the session, as it lasts only while its age is below the
  // timeout.
  jest.advanceTimersByTime(60_000);
  client.sendPageView('Home');
  const [begun, same, next] = send.mock.calls.map(
    ([, request]) => JSON.parse(`${request?.body}`).events[0].data.session_id,
  );
  expect(same).toBe(begun);
  expect(next).not.toBe(begun);
});

test('an unresponsive collector keeps at most five requests open', () => {
  send.mockImplementation(() => new Promise(() => undefined));
  const client = openClient();
  client.initialize('key', { force: true });
  jest.advanceTimersByTime(40_000);
  client.stopHeartbeatEvent();
  // One identify event and 20 heartbeats. Requests are aborted after ten seconds, so those sent at
  // 32, 34, 36, 38 and 40 seconds are still open.
  expect(send).toHaveBeenCalledTimes(21);
  expect(send.mock.calls.filter(([, request]) => !request?.signal?.aborted)).toHaveLength(5);
});

test('without a key nothing is sent', () => {
  const client = openClient();
  client.initialize('', { force: true });
  client.sendEvent('click');
  jest.advanceTimersByTime(4_000);
  client.stopHeartbeatEvent();
  expect(send).not.toHaveBeenCalled();
});
