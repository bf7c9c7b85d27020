import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Card, Outcome, SectionHeader } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type PickedPicture } from '@/platform/picturePicker';
import { QueryState } from '@/shell/queries/QueryState';
import { EstimateResult } from './EstimateResult';
import { EstimateState } from './EstimateState';
import { useCacheEstimate, usePhotoEstimates } from './photoEstimateQueries';
import { isPhotoEstimateResult } from './photoEstimatePresentation';
import { PhotoHistory } from './PhotoHistory';
import { PhotoSource } from './PhotoSource';
import { PhotoStage } from './PhotoStage';
import { usePhotoUpload } from './usePhotoUpload';

type FoodPhotoCardProps = {
  /** The day for which the foods are logged. */
  date: string;
  /** A photo from the camera, if Android closed the app while the camera was open. */
  returnedPhoto: PickedPicture | null;
};

/** Sends a meal photo, shows the foods recognized in it, and logs them for today. */
export function FoodPhotoCard({ date, returnedPhoto }: FoodPhotoCardProps) {
  const estimates = usePhotoEstimates();
  const keep = useCacheEstimate();
  const [previewUri, setPreviewUri] = useState<string | null>(null);
  /** The id of the estimate on screen: null for none, undefined for the newest. */
  const [shownId, setShownId] = useState<string | null>();
  /** The message after an estimate was logged or cleared. */
  const [ending, setEnding] = useState<{ attempt: number; message: string } | null>(null);
  const current = estimates.data?.find(({ id }) => id === shownId);
  const hasGoneElsewhere = Boolean(shownId && estimates.data && !current);

  const upload = usePhotoUpload({
    returnedPhoto,
    onPhoto({ uri }) {
      setEnding(null);
      setPreviewUri(uri);
      // An estimate of another meal must not show below this photo.
      setShownId(null);
    },
    onEstimate(estimate) {
      keep(estimate);
      setShownId(estimate.id);
    },
  });

  // While a photo is being sent, no estimate shows by default: the newest one belongs to an earlier photo.
  const newest = estimates.data?.[0];
  if (shownId === undefined && newest && !upload.isAnyPending) setShownId(newest.id);

  function end(message: string) {
    setShownId(null);
    setEnding({ attempt: Date.now(), message });
  }

  return (
    <Card style={styles.panel}>
      <SectionHeader eyebrow="تخمین تصویری" small title="عکس وعده" />
      <PhotoStage isUploading={upload.isUploading} uri={previewUri} />
      <Text style={textStyles.mutedText}>
        عکس فقط برای شناسایی تقریبی غذا از طریق سرویس هوش مصنوعی تنظیم‌شده پردازش می‌شود؛ اطلاعات حساب یا پزشکی همراه آن
        ارسال نمی‌شود.
      </Text>
      <PhotoSource hasAgreed={returnedPhoto !== null} upload={upload} />
      <Outcome actionLabel="تلاش دوباره" compact {...upload.failure} onAction={upload.tryAgain} variant="danger" />
      <QueryState offlineMessage="برای دیدن سابقهٔ تحلیل عکس به اینترنت وصل شو." placeholder={120} query={estimates}>
        {(list) =>
          list.length > 0 && (
            <PhotoHistory
              currentId={current?.id}
              estimates={list}
              onSelect={(id) => {
                setPreviewUri(null);
                setShownId(id);
              }}
            />
          )
        }
      </QueryState>
      {current &&
        (isPhotoEstimateResult(current) ? (
          <EstimateResult
            key={current.id}
            date={date}
            estimate={current}
            onCleared={() => end('برآورد عکس پاک شد.')}
            onConfirmed={() => end('برآورد عکس پس از تأیید تو در ثبت امروز ذخیره شد.')}
          />
        ) : (
          <EstimateState key={current.id} estimate={current} />
        ))}
      <Outcome compact message={hasGoneElsewhere && 'این برآورد دیگر در دسترس نیست.'} variant="warning" />
      <Outcome compact message={null} {...ending} variant="success" />
    </Card>
  );
}

const styles = StyleSheet.create({ panel: { gap: korvantaTokens.spacing[4] } });
