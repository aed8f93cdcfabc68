import { useEffect, useState } from 'react';

const RETRY_MS = 3000;

/**
 * Calls `fetchAnswer` whenever `question` changes, and again three seconds after a failure. `answer` is `undefined`
 * until the response to the current question arrives.
 */
export function useRetriedRequest<Question, Answer>(
  question: Question,
  fetchAnswer: (question: Question) => Promise<Answer | undefined>,
  logName: string,
) {
  const [last, setLast] = useState<{ question: Question; answer?: Answer }>();
  useEffect(() => {
    let isWanted = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const renew = async () => {
      try {
        const answer = await fetchAnswer(question);
        if (isWanted) setLast({ question, answer });
      } catch (error) {
        Log.error(logName, error);
        if (!isWanted) return;
        setLast({ question });
        timer = setTimeout(renew, RETRY_MS);
      }
    };
    void renew();
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [question, fetchAnswer, logName]);
  const isLoading = last?.question !== question;
  return { answer: isLoading ? undefined : last.answer, isLoading };
}
