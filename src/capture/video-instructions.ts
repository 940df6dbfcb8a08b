// Instructions shown before a video interview.
export const videoInstructions = [
  'Part I is an interactive session where you need to answer verbally(Interactive Session).',
  'Part II has multiple choice questions.',
  'For interactive session you can only submit your answer after 30 seconds from start of the that question.',
  'You can also submit your answer within the time duration of 5 minutes, otherwise it will automatically get submitted.',
  'Please find a quiet, private place, free from possible interruptions.',
  'Ensure your internet connection is stable.',
  'Once you are ready click on start for interactive session.',
];
