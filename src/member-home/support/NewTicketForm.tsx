/*
 * Renders the form for a new support ticket: a category, a subject and a description. The three
 * values are state of this component, and `useCreateTicket` sends them with the texts trimmed when
 * `MessageFields` calls `onSend`. While the write is busy, the category and the subject are
 * locked, and its outcome goes to `MessageFields` for display. Once the ticket exists, its own
 * page takes the place of this one.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { supportCategories, type SupportCategory } from '@/core/support/supportApi';
import { supportCategoryLabels, supportCopy } from '@/core/support/supportCopy';
import { ChoiceCells, TextField } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { PageText } from '../PageText';
import { type FeatureLanguage } from '../progress/progressTexts';
import { MessageFields } from './MessageFields';
import { SupportPage } from './SupportPage';
import { useCreateTicket } from './supportQueries';

export function NewTicketForm({ language }: { language: FeatureLanguage }) {
  const router = useRouter();
  // A category is selected from the start, so the `incomplete` check further down only has to look
  // at the subject.
  const [category, setCategory] = useState<SupportCategory>('technical');
  // The subject is kept as typed and trimmed twice: for the check and for sending. A subject of
  // three spaces therefore counts as empty.
  const [subject, setSubject] = useState('');
  // A failed write clears none of these values, so the member can send the same request again
  // without typing it anew.
  const [text, setText] = useState('');
  // With `replace`, Back doesn't return from the ticket to the form that was sent.
  const creation = useCreateTicket(language, ({ id }) => router.replace(`/member/support-ticket/${id}`));
  const copy = supportCopy[language];

  return (
    <SupportPage language={language} title={copy.create}>
      <View style={styles.form}>
        <View style={styles.question}>
          <PageText as="name">{copy.category}</PageText>
          <ChoiceCells
            accessibilityLabel={copy.category}
            disabled={creation.isBusy}
            onChange={setCategory}
            options={supportCategories.map((value) => ({ value, label: supportCategoryLabels[language][value] }))}
            selectedValue={category}
          />
        </View>
        <TextField
          editable={!creation.isBusy}
          label={copy.subject}
          maxLength={160}
          onChangeText={setSubject}
          value={subject}
        />
        <MessageFields
          incomplete={subject.trim() === ''}
          label={copy.description}
          language={language}
          onChangeText={setText}
          onSend={() => creation.run({ category, subject: subject.trim(), description: text.trim() })}
          outcome={creation.outcome}
          sending={creation.isBusy}
          sendLabel={copy.create}
          text={text}
        />
      </View>
    </SupportPage>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({ form: { gap: spacing[5] }, question: { gap: spacing[2] } });
