export const sharers = () => [];
