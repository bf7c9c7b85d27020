import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { supportCategories } from '@/core/support/supportApi';
import { supportCategoryLabels, supportCopy } from '@/core/support/supportCopy';
import { ChoiceCells, TextField } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { useTypedWork } from '@/shell/typedWork/useTypedWork';
import { PageText } from '../PageText';
import { type FeatureLanguage } from '../progress/progressTexts';
import { MessageFields } from './MessageFields';
import { SupportPage } from './SupportPage';
import { type NewTicket, useCreateTicket } from './supportQueries';

const emptyTicket: NewTicket = { category: 'technical', subject: '', description: '' };

const trimmed = ({ category, subject, description }: NewTicket): NewTicket => ({
  category,
  subject: subject.trim(),
  description: description.trim(),
});

export function NewTicketForm({ language }: { language: FeatureLanguage }) {
  const router = useRouter();
  const [ticket, setTicket] = useTypedWork('support request', emptyTicket);
  const change = (part: Partial<NewTicket>) => setTicket((typed) => ({ ...typed, ...part }));
  const creation = useCreateTicket(language, ({ id }, place) => {
    setTicket(emptyTicket);
    // Back from the ticket doesn't lead to a form that is sent.
    if (place.isHere()) router.replace(`/member/support-ticket/${id}`);
  });
  const copy = supportCopy[language];

  return (
    <SupportPage language={language} title={copy.create}>
      <View style={styles.form}>
        <View style={styles.question}>
          <PageText as="name">{copy.category}</PageText>
          <ChoiceCells
            accessibilityLabel={copy.category}
            disabled={creation.isBusy}
            onChange={(category) => change({ category })}
            options={supportCategories.map((value) => ({ value, label: supportCategoryLabels[language][value] }))}
            selectedValue={ticket.category}
          />
        </View>
        <TextField
          editable={!creation.isBusy}
          label={copy.subject}
          maxLength={160}
          onChangeText={(subject) => change({ subject })}
          textDirection="auto"
          value={ticket.subject}
        />
        <MessageFields
          incomplete={ticket.subject.trim() === ''}
          label={copy.description}
          language={language}
          onChangeText={(description) => change({ description })}
          onSend={() => creation.run(trimmed(ticket))}
          outcome={creation.outcome}
          sending={creation.isBusy}
          sendLabel={copy.create}
          text={ticket.description}
        />
      </View>
    </SupportPage>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({ form: { gap: spacing[5] }, question: { gap: spacing[2] } });
