/*
 * Chooses the support page for a mode and gives it the member's language. The choice is made anew
 * on each render, and the page keeps its own state until its key changes.
 */
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useMemberFeatureLanguage } from '../featureLanguage';
import { HelpCentre } from './HelpCentre';
import { NewTicketForm } from './NewTicketForm';
import { TicketList } from './TicketList';
import { TicketThread } from './TicketThread';

type SupportScreenProps =
  { mode?: 'home' | 'new' | 'tickets'; ticketId?: undefined } | { mode: 'detail'; ticketId: string };

/** The help centre, and the member's support tickets. */
export function SupportScreen({ mode = 'home', ticketId }: SupportScreenProps) {
  const userId = useMobileAuth().user?.id;
  const [language] = useMemberFeatureLanguage();
  // A different user, mode or ticket gives a different key, so React mounts the page afresh.
  // Without it, a reply typed for one ticket would still be in the field after a switch to
  // another.
  const key = `${userId} ${mode} ${ticketId}`;
  if (mode === 'detail') return <TicketThread key={key} language={language} ticketId={ticketId!} />;
  if (mode === 'tickets') return <TicketList key={key} language={language} />;
  if (mode === 'new') return <NewTicketForm key={key} language={language} />;
  return <HelpCentre key={key} language={language} />;
}
