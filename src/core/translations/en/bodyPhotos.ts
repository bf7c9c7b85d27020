/*
 * Supplies the English texts for taking, framing, confirming and sending body photos, and for
 * showing the state and results of their analysis. The object is checked against the Persian group
 * of the same name and then becomes part of the English dictionary. Some texts contain
 * placeholders in double braces, which stay in the text until a caller fills them in. The
 * translation test compares these placeholders with the Persian ones, which the compiler can't do
 * because it sees only strings.
 */
import { type TranslationGroups } from '../TranslationResource';

/**
 * Keep placeholder names as they are when rewording: filling `view` with "front" turns
 * `captureTitle` into "Photo: front". `ghostScale` already has its percent sign, so the value must
 * come without one: "80" gives "Ghost size: 80%". `processingConsentBefore` and `processingTerms`
 * read as one sentence but have no space at the join. `status` and `results.analysisStatus` share
 * several keys yet are separate texts, so a change in one leaves the other as it was. The consent
 * and terms texts make promises about cropping, storage and training; they have to change whenever
 * that behaviour does.
 */
export const bodyPhotos: TranslationGroups['bodyPhotos'] = {
  eyebrow: 'Optional body analysis',
  title: 'Add your standard body photos',
  views: { front: 'front', side: 'side', back: 'back' },

  measurements: {
    eyebrow: 'Before the photo session',
    title: 'Confirm your current measurements',
    body: 'Enter measurements that match your body today. They are saved with this photo session as its snapshot.',
    snapshotNote:
      'Wrap the tape around your body without pulling it tight. The analysis only starts once you confirm that these values are current.',
    status: {
      pending: 'Waiting for your confirmation',
      pendingHint: 'Check today’s values',
      confirmed: 'Ready to continue',
      confirmedHint: 'These values are saved with this scan',
    },
    fieldsLegend: 'Measurements',
    essentialTitle: 'Basics',
    essentialBody: 'Height and weight are where this scan starts.',
    proportionsTitle: 'Proportions',
    proportionsBody: 'Place the tape around the widest part of each area, without pulling it.',
    fields: {
      shoulderCircumference: 'Shoulders (cm)',
      waistCircumference: 'Waist (cm)',
      hipCircumference: 'Hips (cm)',
    },
    confirmLabel: 'I confirm that these measurements are current for this photo session',
    continue: 'Save and continue',
    saving: 'Saving…',
    back: 'Back',
    loadError: 'We couldn’t load the measurements from your profile. You can go back and try again.',
    saveError: 'Your measurements weren’t saved, and no photo analysis was started.',
  },

  captureTitle: 'Photo: {{view}}',
  useCamera: 'Use the guided camera',
  uploadExistingPhoto: 'Upload {{view}} photo',
  cameraGuidance:
    'Put the camera at the height of your midsection, keep your whole body in the frame and use even lighting.',
  sideProfile: { right: 'Right side', left: 'Left side' },
  pose: {
    front: 'Stand straight, keep your feet still and hold your arms slightly away from your torso. Don’t flex.',
    side: 'Use the same side every time. Stand straight and hold your arms so that your torso can be seen.',
    back: 'Stand straight and hold your arms slightly away, so that your back, glutes, legs and calves can be seen.',
  },
  clothingTitle: 'What to wear',
  clothingBody:
    'Wear shorts and close-fitting, light sportswear that keeps you properly covered and shows the shape of your body clearly. Avoid loose, oversized, layered or patterned clothes; they make the analysis unreliable.',
  coverage:
    'Minimum coverage is required: men’s underwear for men, women’s underwear for women. You don’t have to wear more. Avoid loose clothes and accessories that hide the shape of your body.',
  headlessInstruction: 'Place the photo under the Ghost guide',
  headlessGuideLabel: 'Ghost framing guide',
  headlessGuideIntro:
    'Keep your whole body in the photo. Everything above the privacy line is removed before processing; these parts must stay complete:',
  retained: {
    shouldersArms: 'Shoulders and arms',
    waistHips: 'Waist and hips',
    legsKnees: 'Legs and knees',
    anklesFeet: 'Ankles and feet',
  },

  camera: {
    ghostScale: 'Ghost size: {{percent}}%',
    ghostSmaller: 'Make Ghost smaller',
    ghostLarger: 'Make Ghost larger',
  },
  editor: {
    eyebrow: 'Photo framing',
    title: 'Fit the photo to the guide',
    body: 'Move the photo with one finger; zoom and turn it with two. Ghost stays in place, and you set its size separately.',
    stageLabel: 'Photo framing editor',
    imageAlt: 'Photo being framed, {{view}} view',
    privacyNote: 'Ghost stays in place as your guide. The photo is cut along the line before it is processed.',
    framingOkay: 'The position is close enough.',
    framingApproximate: 'If you can, move the photo a little closer to the Ghost guide.',
    uncut:
      'The privacy line doesn’t cross the photo. Make the photo larger or move it up, so that the face stays above the line.',
    controlsLabel: 'Photo framing controls',
    zoomOut: 'Zoom out',
    zoomIn: 'Zoom in',
    rotateLeft: 'Turn photo left',
    rotateRight: 'Turn photo right',
    reset: 'Reset framing',
    cancel: 'Cancel editing',
    confirm: 'Use this photo',
    renderError: 'This photo couldn’t be prepared. Choose another one or try again.',
  },

  reviewTitle: 'Review your standardized photos',
  summaryLabel: 'Faceless, standardized photos ready to confirm',
  previewAlt: 'Standardized preview, {{view}} view',
  retake: 'Retake {{view}} photo',
  processingConsentBefore: 'I have read and accept the',
  processingTerms: 'privacy and body photo processing terms',
  modelTraining: 'Optional: I agree that these faceless, standardized photos may be used to train future models.',
  modelTrainingHint: 'This is off by default, can be withdrawn, and isn’t needed to get your training plan.',
  termsTitle: 'Privacy and body photo processing terms',
  termsOptional:
    'Photos are optional and used only to analyze visible body proportions, muscle development and progress.',
  termsStorage:
    'The Ghost editor removes everything above the privacy line before processing. Korvanta keeps only the cropped, standardized version.',
  termsNoDiagnosis:
    'This feature gives no medical diagnosis. The AI analysis is provisional until a coach and a physician have reviewed it.',
  termsTraining:
    'Photos are used for model training only with your separate, optional consent. You can ask for their deletion under the product policy.',
  submit: 'Send photos for analysis',
  close: 'Close',
  queuedTitle: 'Your photos are queued for analysis',
  queuedBody: 'Your faceless, standardized photos are waiting to be analyzed. You can keep using Korvanta meanwhile.',

  status: {
    draft: 'Draft',
    awaiting_consent: 'Waiting for consent',
    uploading: 'Uploading',
    uploaded: 'Uploaded',
    queued: 'Queued for analysis',
    validating: 'Checking photos',
    analyzing: 'Analyzing visible body development',
    review_pending: 'Waiting for specialist review',
    completed: 'Analysis complete',
    failed: 'Analysis failed — you can try again',
    deleted: 'Deleted',
  },
  quality: { title: 'Photo check', landmarks: 'Clarity of body points' },
  results: {
    title: 'Body analysis',
    loadError: 'We couldn’t load this body analysis session.',
    sessionDate: 'Session recorded on {{date}}',
    photosLabel: 'Anonymized body views',
    photoAlt: 'Anonymized body photo, {{view}} view',
    notStarted: 'The analysis of this session hasn’t started yet.',
    processingHelp: 'You can leave this page and keep using Korvanta meanwhile.',
    failedSafe:
      'The body analysis wasn’t completed. Your training plan is still available, just not personalized with photos.',
    retry: 'Retry analysis',
    viewAnalysis: 'View analysis',
    reviewTitle: 'Specialist review',
    reviewRoles: { coach: 'Coach', doctor: 'Physician' },
    analysisStatus: {
      queued: 'The analysis is queued',
      validating: 'Checking photos',
      analyzing: 'Analyzing visible body development',
      review_pending: 'Waiting for specialist review',
      completed: 'Analysis complete',
      failed: 'The analysis failed',
    },
    photoValidation: {
      exactly_one_person_required: 'Only one person may be in the photo',
      full_body_not_visible: 'Keep your whole body in the frame',
      wrong_view: 'Retake the photo from the requested side',
      low_lighting: 'Use brighter, more even lighting',
      low_sharpness: 'Hold the camera still for a sharper photo',
      clothing_obscures_body: 'Wear close-fitting clothes that don’t hide the shape of your body',
      unsuitable_background: 'Choose a plain, uncluttered background',
      photo_uncertain: 'Retake the photo with clearer framing and lighting',
    },
    providerErrors: {
      not_configured:
        'Body analysis isn’t configured. Enter the OpenRouter key and the model in the AI settings of the admin panel.',
      timeout: 'The AI model didn’t answer in time. Allow it more time or choose another model.',
      connection_failure:
        'Korvanta couldn’t connect to OpenRouter. Check the backend’s network or the OpenRouter proxy setting.',
      unauthorized: 'OpenRouter rejected the API key. Replace it in the AI settings of the admin panel.',
      rate_limited:
        'OpenRouter is limiting requests for this key or model for now. Try again shortly or choose a fallback model.',
      provider_unavailable:
        'OpenRouter or the selected model is unavailable for now. Try again later or choose a fallback model.',
      invalid_request:
        'The selected model or the AI task settings rejected this request. Check the model, the routing rules and the output token limit.',
      malformed_response:
        'The selected model returned an unreadable answer. Choose another model that supports images and Structured Output.',
      invalid_output:
        'The selected model returned no valid analysis. Choose another model that supports images and Structured Output, set a fallback model or raise the output token limit.',
      refusal:
        'The selected model refused to analyze the images. Choose another compatible model in the AI settings of the admin panel.',
      model_not_found: 'The selected model isn’t available. Refresh the list of models and choose another one.',
    },
  },
};
