import { readdirSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { fileURLToPath } from 'node:url';

interface CompilerOutput {
  errors?: { severity: string; formattedMessage: string }[];
  contracts?: Record<string, Record<string, { evm: { deployedBytecode: { object: string } } }>>;
}

const folder = fileURLToPath(new URL('.', import.meta.url));

/** Compiles every .sol file in this folder. Returns the deployed bytecode by contract name. */
export function compileContracts(): Record<string, string> {
  // Loaded only here: it takes a second.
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
          // Without a hash of the source, the bytecode doesn't change with a comment.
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
