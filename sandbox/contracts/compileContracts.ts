import { readdirSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { fileURLToPath } from 'node:url';

interface CompilerOutput {
  errors?: { severity: string; formattedMessage: string }[];
  contracts?: Record<string, Record<string, { evm: { deployedBytecode: { object: string } } }>>;
}

const folder = fileURLToPath(new URL('.', import.meta.url));

/** Compiles every .sol file beside this one. Gives the code that a chain stores, by contract name. */
export function compileContracts(): Record<string, string> {
  // Loading the compiler takes a second: only who compiles waits for it.
  const solc = createRequire(import.meta.url)('solc') as { compile(input: string): string };
  const files = readdirSync(folder).filter(name => name.endsWith('.sol'));
  const output = JSON.parse(
    solc.compile(
      JSON.stringify({
        language: 'Solidity',
        sources: Object.fromEntries(
          files.map(name => [name, { content: readFileSync(`${folder}/${name}`, 'utf8') }]),
        ),
        settings: {
          optimizer: { enabled: true, runs: 200 },
          evmVersion: 'paris',
          // Without the hash of the source text a changed comment leaves the code as it is.
          metadata: { appendCBOR: false, bytecodeHash: 'none' },
          outputSelection: { '*': { '*': ['evm.deployedBytecode.object'] } },
        },
      }),
    ),
  ) as CompilerOutput;

  const errors = output.errors?.filter(error => error.severity === 'error') ?? [];
  if (errors.length) throw new Error(errors.map(error => error.formattedMessage).join('\n'));

  return Object.fromEntries(
    Object.values(output.contracts ?? {})
      .flatMap(contracts => Object.entries(contracts))
      .filter(([, contract]) => contract.evm.deployedBytecode.object)
      .map(([name, contract]) => [name, `0x${contract.evm.deployedBytecode.object}`]),
  );
}
