import { openDialog } from '../browser/openDialog';
import { LOCKED_OUT, PROMPT_CANCELLED } from './promptErrors';
import { getSimulatedSensor, setSimulatedSensor } from './simulatedSensor';
import type { BiometryType, CredentialPrompt } from './types';

type Answer = 'accept' | 'refuse' | 'lockOut' | 'changeSensor';

const confirmTexts: Record<BiometryType, string> = {
  Fingerprint: 'Use fingerprint',
  TouchID: 'Use Touch ID',
  Face: 'Use face',
  FaceID: 'Use Face ID',
};

function ask(prompt: CredentialPrompt, biometryType: BiometryType | null): Promise<Answer> {
  return openDialog<Answer>({
    title: prompt.title,
    message: prompt.subtitle,
    buttons: [
      { text: prompt.cancel, look: 'secondary', answer: 'refuse' },
      {
        text: biometryType ? confirmTexts[biometryType] : 'Use passcode',
        look: 'primary',
        answer: 'accept',
      },
      {
        text: biometryType ? 'Simulate a device without a sensor' : 'Simulate a fingerprint sensor',
        look: 'quiet',
        answer: 'changeSensor',
      },
    ],
    escapeAnswer: 'refuse',
  });
}

async function getAnswer(prompt: CredentialPrompt): Promise<Answer> {
  const { answer, biometryType } = getSimulatedSensor();
  if (answer !== 'ask') return answer;
  return typeof document === 'undefined' ? 'accept' : ask(prompt, biometryType);
}

const fail = (code: string, message: string) => Object.assign(new Error(message), { code });

/** Simulates the system's prompt. Rejects with the same error codes as phones. */
export async function confirmOwner(prompt: CredentialPrompt): Promise<void> {
  const answer = await getAnswer(prompt);
  if (answer === 'refuse') throw fail(PROMPT_CANCELLED, 'User canceled the operation.');
  if (answer === 'lockOut') throw fail(LOCKED_OUT, 'Too many attempts. Try again later.');
  if (answer === 'changeSensor') {
    const hasSensor = getSimulatedSensor().biometryType !== null;
    setSimulatedSensor({ biometryType: hasSensor ? null : 'Fingerprint' });
    await confirmOwner(prompt);
  }
}
