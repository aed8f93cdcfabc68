/*
 * Stands between the server and the normal handling of a request, and delays, replaces, drops or
 * alters the answer. A dropped request, a status or a plain `json` returns before `respond` is
 * called, so nothing is carried out; the later branches let the request take effect and change
 * only what comes back. With an `rpcMethod`, the edits and a `json` without a status touch just
 * the matching calls of a JSON-RPC body.
 */
import { type Answer, json, type SandboxRequest } from './answers.ts';
import { editJson } from './editJson.ts';
import type { Fault } from './Faults.ts';
import { parseRpcRequests, type RpcRequest } from './rpcBatch.ts';

type Respond = (request: SandboxRequest) => Promise<Answer>;

/** Responds as the fault says. `undefined` closes the connection. */
export async function applyFault(
  fault: Fault,
  request: SandboxRequest,
  respond: Respond,
): Promise<Answer | undefined> {
  if (fault.delayMs) await new Promise(resolve => setTimeout(resolve, fault.delayMs));
  if (fault.drop === 'request') return undefined;
  // A status outranks `json`, `malformed` and the edits, and hits the whole response even if
  // `rpcMethod` is set.
  if (fault.status !== undefined) {
    return json(fault.json ?? { message: 'The sandbox was told to fail' }, fault.status);
  }
  if (fault.json !== undefined) {
    return fault.rpcMethod ? answerRpc(fault, request, respond) : json(fault.json);
  }

  const answer = await respond(request);
  if (fault.drop === 'answer') return undefined;
  if (fault.malformed) return { ...answer, body: answer.body.slice(0, answer.body.length / 2) };
  if (fault.set || fault.remove) return edit(fault, request, answer);
  return answer;
}

/** Answers the requests for the fault's method with `json`, and carries out the rest of the batch. */
async function answerRpc(fault: Fault, request: SandboxRequest, respond: Respond): Promise<Answer> {
  const isBatch = request.body.trimStart().startsWith('[');
  const asked = parseRpcRequests(request.body);
  const isStruck = ({ method }: RpcRequest) => method === fault.rpcMethod;
  const struck = asked.filter(isStruck).map(({ id }) => ({
    jsonrpc: '2.0',
    id,
    ...(fault.json as object),
  }));
  if (!isBatch) return json(struck[0]);

  const others = asked.filter(item => !isStruck(item));
  if (!others.length) return json(struck);
  const answer = await respond({ ...request, body: JSON.stringify(others) });
  // The replaced answers come last, whatever their place in the batch: JSON-RPC clients match
  // answers by `id`.
  return json([...JSON.parse(String(answer.body)), ...struck]);
}

function edit(fault: Fault, request: SandboxRequest, answer: Answer): Answer {
  const body: unknown = JSON.parse(String(answer.body));
  if (!fault.rpcMethod) {
    editJson(body, fault);
    return json(body, answer.status);
  }
  // Answers carry no method, so the ids of the matching requests tell which ones to edit.
  const struck = new Set(
    parseRpcRequests(request.body).flatMap(({ id, method }) =>
      method === fault.rpcMethod ? [id] : [],
    ),
  );
  for (const item of Array.isArray(body) ? body : [body]) {
    if (struck.has((item as RpcRequest).id)) editJson(item, fault);
  }
  return json(body, answer.status);
}
