import { Text, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { Warning } from 'app/design-system/icons/Warning';
import appLabels from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import { ROW, Rows } from 'app/transactions/scan/AssetChanges';

const label = appLabels.signMessageModal;

interface SignInNoticeProps {
  host: string;
  /** Whether the host is certainly another site than the requesting one. */
  isElsewhere: boolean;
}

/** Warns that a message signs the user in to a site: anyone who has the signature can use it there. */
export function SignInNotice({ host, isElsewhere }: SignInNoticeProps) {
  const text = formatString(isElsewhere ? label.signsInElsewhere : label.signsIn, host);
  return (
    <Rows>
      <View {...ROW} gap="8" justifyContent="flex-start" role="alert">
        <Announced content={text} />
        <Warning size={16} color={isElsewhere ? 'icon-critical' : 'icon-subdued'} />
        <Text variant="body-s" flex={1} color={isElsewhere ? 'text-default' : 'text-subdued'}>
          {text}
        </Text>
      </View>
    </Rows>
  );
}
