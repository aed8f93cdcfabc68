import { useEffect, useState } from 'react';

/** Asks whenever the question is another one. Nothing is known until its own answer is there. */
export function useAnswer<Question, Answer>(
  question: Question,
  ask: (question: Question) => Promise<Answer | undefined>,
  logName: string,
) {
  const [last, setLast] = useState<{ question: Question; answer?: Answer }>();
  useEffect(() => {
    let isOvertaken = false;
    void ask(question)
      .catch(error => {
        Log.error(logName, error);
        return undefined;
      })
      .then(answer => {
        if (!isOvertaken) setLast({ question, answer });
      });
    return () => {
      isOvertaken = true;
    };
  }, [question, ask, logName]);
  const isLoading = last?.question !== question;
  return { answer: isLoading ? undefined : last.answer, isLoading };
}
