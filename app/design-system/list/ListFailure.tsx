import { Button } from '../button/Button';
import appLabels from '../labels/appLabels';
import { ListEmpty, type ListEmptyProps } from '../layout/ListEmpty';

/** Shows that a list, or more of it, couldn't be loaded, with a button to try again. */
export const ListFailure = ({ onRetry, ...props }: ListEmptyProps & { onRetry: () => void }) => (
  <ListEmpty {...props}>
    <Button variant="subtle" size="small" mt="16" onPress={onRetry}>
      {appLabels.failure.tryAgain}
    </Button>
  </ListEmpty>
);
