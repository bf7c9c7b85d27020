/*
 * Shows the help page, where a member narrows the articles by text and category, opens one, or
 * goes on to contact support. The query and category are local state, and the articles are
 * searched again from them on each render. A new ticket has its own route, while the email address
 * and the Instagram page open outside the app. If opening one of those fails, a message appears
 * below them.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { helpCategories, type HelpCategory, helpCategoryLabels } from '@/core/support/helpArticles';
import { searchHelp } from '@/core/support/helpCentre';
import { supportContacts } from '@/core/support/supportContacts';
import { supportCopy } from '@/core/support/supportCopy';
import { Button, Card, DisclosureCard, FilterPills, Outcome, TextField } from '@/design';
import { isolated, wrappingAddress } from '@/design/text/figureText';
import { korvantaTokens } from '@/design/tokens';
import { openUrl } from '@/platform/urlOpener';
import { CardHeading, PageText } from '../PageText';
import { type FeatureLanguage } from '../progress/progressTexts';
import { SupportPage } from './SupportPage';

/** Searchable help articles, and the ways to contact support. */
export function HelpCentre({ language }: { language: FeatureLanguage }) {
  const router = useRouter();
  const [query, setQuery] = useState('');
  // The empty string stands for the "all" pill, which is selected at first.
  const [category, setCategory] = useState<HelpCategory | ''>('');
  // Holds a single id, so opening one article closes the other. The id stays when a search hides
  // its article, which is therefore open again once it is back in the results.
  const [openArticle, setOpenArticle] = useState<string | null>(null);
  const [hasFailed, setHasFailed] = useState(false);
  const copy = supportCopy[language];
  // Derived and not kept in state, so it can't get out of step with the query, the category or the
  // language.
  const articles = searchHelp(language, query, category);
  // Opening can fail, for example on a device without a mail app. The rejection is caught here
  // because the press handlers don't wait for the promise.
  const openOutside = (url: string) => void openUrl(url).catch(() => setHasFailed(true));
  return (
    <SupportPage language={language} title={copy.hero}>
      <View style={styles.group}>
        <TextField inputMode="search" label={copy.search} onChangeText={setQuery} value={query} />
        <FilterPills
          accessibilityLabel={copy.help}
          onChange={setCategory}
          selectedValue={category}
          options={[
            { value: '', label: copy.all },
            ...helpCategories.map((value) => ({ value, label: helpCategoryLabels[language][value] })),
          ]}
        />
      </View>
      <View aria-live="polite" style={styles.group}>
        {articles.length === 0 && <PageText as="mutedText">{copy.noResults}</PageText>}
        {articles.map(({ id, content }) => (
          <DisclosureCard
            key={id}
            expanded={openArticle === id}
            onExpandedChange={(isOpen) => setOpenArticle(isOpen ? id : null)}
            title={content[language].title}
          >
            {content[language].paragraphs.map((paragraph) => (
              <PageText key={paragraph}>{paragraph}</PageText>
            ))}
          </DisclosureCard>
        ))}
      </View>
      <Button label={copy.create} onPress={() => router.push('/member/support-new')} />
      <Card style={styles.group}>
        <CardHeading>{copy.title}</CardHeading>
        <Button
          accessibilityLabel={supportContacts.email}
          onPress={() => openOutside(`mailto:${supportContacts.email}`)}
          variant="ghost"
        >
          {isolated(wrappingAddress(supportContacts.email))}
        </Button>
        <Button
          label={isolated(supportContacts.instagramHandle)}
          onPress={() => openOutside(supportContacts.instagramUrl)}
          variant="ghost"
        />
        <Outcome message={hasFailed && copy.error} variant="danger" />
      </Card>
    </SupportPage>
  );
}

/**
 * Shared by the filters, the list of articles and the contact card, which keeps their gaps equal.
 */
const styles = StyleSheet.create({ group: { gap: korvantaTokens.spacing[3] } });
