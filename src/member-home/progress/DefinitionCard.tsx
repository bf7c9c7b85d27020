/*
 * Puts each text in its own muted paragraph inside a frameless disclosure section, under a title
 * in the given language.
 */
import { CardFooter, DisclosureCard } from '@/design';
import { PageText } from '../PageText';
import { progressCopy } from './progressCopy';
import { type FeatureLanguage } from './progressTexts';

/** A card's footer that explains how its figures are calculated. */
export function DefinitionCard({ language, texts }: { language: FeatureLanguage; texts: readonly string[] }) {
  // Each text is also its own key, so the texts passed in must differ from one another.
  return (
    <CardFooter>
      <DisclosureCard frameless title={progressCopy[language].details}>
        {texts.map((text) => (
          <PageText key={text} as="mutedText">
            {text}
          </PageText>
        ))}
      </DisclosureCard>
    </CardFooter>
  );
}
