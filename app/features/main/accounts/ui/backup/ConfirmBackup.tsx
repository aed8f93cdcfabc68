/*
 * Quizzes the user on their recovery phrase, which arrives as a route parameter, until they have
 * given two right answers. Each answer shows a verdict for half a second and then leads to another
 * question. The second right answer marks the phrase as backed up and resets the navigation stack,
 * so that going back can't lead to the phrase again. The verdict also serves as a lock: while it
 * is set, presses on the choices do nothing.
 */
import { CommonActions, type RouteProp, useRoute } from '@react-navigation/native';
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { setIsSeedPhraseBackedUp } from 'app/core/settings/settingsSlice';
import { useAppDispatch } from 'app/core/store/hooks';
import { Button, ScreenBox, ScrollView, Text, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { ReanimatedView } from 'app/design-system/base/View';
import { SealCheck } from 'app/design-system/icons/SealCheck';
import appLabels from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import { sleepAsync } from 'app/design-system/time/waiting';
import { generateQuiz } from 'app/wallets/secrets/randomDraws';
import { useState } from 'react';
import { FadeInDown, FadeOutUp } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { RevealGate } from '../reveal/RevealGate';

const label = appLabels.confirmBackup;
/**
 * The number of words that `ask` requests from `generateQuiz` for one question.
 */
const CHOICES = 4;
/**
 * Right answers in total, not in a row: right, wrong, right also passes.
 */
const NEEDED = 2;
/**
 * Used both between two questions and before the screen is left, so the user can read the last
 * verdict too.
 */
const VERDICT_MS = 500;
/** Below this height the gaps are smaller. Otherwise "Correct" or "Incorrect" would appear below the screen's edge. */
const ROOMY = 640;

interface Question {
  /** The index in the phrase of the word to choose. */
  position: number;
  /**
   * The words on the buttons. Each word is also its button's React key, so they must differ from
   * each other.
   */
  offer: string[];
}

/**
 * Picks a random position other than `last`, so the same question never comes twice in succession.
 * With 12 words and `last` 3, the candidates are 0, 1, 2, 4, 5, 6 and so on; a draw of 0.5 gives
 * index 5 of 11, which is position 6 and is shown as "#7". With no candidates left, such as for a
 * phrase of one word, position 0 is used.
 */
function ask(words: string[], last?: number): Question {
  const others = words.map((_word, position) => position).filter(position => position !== last);
  const position = others[Math.floor(Math.random() * others.length)] ?? 0;
  return { position, offer: generateQuiz(words, position, CHOICES) };
}

/** Asks for two words of the phrase, to check that the user has written it down. */
export const ConfirmBackup = () => (
  <ScreenBox px="0" edges={['bottom']}>
    <RevealGate texts={appLabels.recoveryPhrase} isPassed>
      <Quiz />
    </RevealGate>
  </ScreenBox>
);

function Quiz() {
  const { seedPhrase } = useRoute<RouteProp<MainParams, 'ConfirmBackup'>>().params;
  const finish = useFinish();
  const { top, bottom } = useSafeAreaInsets();
  // Measures the height between the safe area insets. A window of 667 with insets of 20 and 0
  // leaves 647 and gets gaps of 16; one of 568 with the same insets leaves 548 and gets gaps of 8.
  const isRoomy = useWindowDimensions().height - top - bottom >= ROOMY;
  const words = seedPhrase.split(' ');
  // Passed as a function so that a question is drawn once on mount, and not on each render.
  const [question, setQuestion] = useState(() => ask(words));
  const [rightAnswers, setRightAnswers] = useState(0);
  const [verdict, setVerdict] = useState<{ choice: number; isRight: boolean }>();
  const title = `#${question.position + 1} ${label.word}`;

  const answer = async (choice: number) => {
    // Compares words, not positions. If the phrase contains the same word twice, that word is
    // right for either position.
    const isRight = question.offer[choice] === words[question.position];
    // Computed here because `rightAnswers` keeps its old value within this call even after the
    // setter has run.
    const count = rightAnswers + (isRight ? 1 : 0);
    setVerdict({ choice, isRight });
    setRightAnswers(count);
    // Leaves the verdict set, so the choices stay locked while `finish` waits and navigates.
    // Clearing it here would let a further press start another question.
    if (count === NEEDED) return finish();
    await sleepAsync(VERDICT_MS);
    // The verdict is cleared only together with the new question. If it were cleared before the
    // wait, the old question could be answered again.
    setQuestion(ask(words, question.position));
    setVerdict(undefined);
  };

  return (
    <ScrollView contentContainerStyle={{ gap: isRoomy ? 16 : 8, padding: 20 }}>
      <Text role="heading" variant="display-l">
        {label.title}
      </Text>
      <Text variant="body-s" color="text-subdued">
        {label.description}
      </Text>
      <View height={1} backgroundColor="border-subdued" />
      <Text variant="display-m">{title}</Text>
      <Text color="text-subdued">
        {formatString(label.wordDescription, <Text variant="body-m-strong">{title}</Text>)}
      </Text>
      {question.offer.map((word, choice) => (
        <Button
          key={word}
          variant="secondary"
          disabled={verdict !== undefined && verdict.choice !== choice}
          onPress={() => !verdict && answer(choice)}
        >
          {word}
        </Button>
      ))}
      {verdict && (
        <ReanimatedView
          entering={FadeInDown}
          exiting={FadeOutUp}
          role="status"
          flexDirection="row"
          alignItems="center"
          justifyContent="center"
          gap="4"
        >
          <Announced content={verdict.isRight ? label.correct : label.incorrect} />
          {verdict.isRight && <SealCheck size={20} weight="fill" color="icon-success" />}
          <Text color={verdict.isRight ? 'text-success' : 'text-critical'}>
            {verdict.isRight ? label.correct : label.incorrect}
          </Text>
        </ReanimatedView>
      )}
    </ScrollView>
  );
}

/** Marks the phrase as backed up, and removes the screens that contain it. */
function useFinish() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  return async () => {
    // Comes before the wait, so the phrase counts as backed up even if the user leaves the screen
    // during it.
    dispatch(setIsSeedPhraseBackedUp(true));
    await sleepAsync(VERDICT_MS);
    // The user may have gone back during the wait. A reset would then throw them out of the screen
    // they went to.
    if (!navigation.isFocused()) return;
    navigation.dispatch(state => {
      // Keeps only the bottom route and puts the completion screen on it, which makes two routes
      // and hence `index: 1`. A stack of five routes ending in this one shrinks to its first route
      // and `ManualBackupCompleted`.
      const routes = [...state.routes.slice(0, 1), { name: 'ManualBackupCompleted' as const }];
      return CommonActions.reset({ ...state, index: 1, routes });
    });
  };
}
