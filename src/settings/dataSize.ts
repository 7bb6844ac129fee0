const megabyte = 1_048_576;

/** A number of characters as people read it: 1 KB at least, from a million on in MB. */
export const dataSizeText = (characters: number) =>
  characters >= megabyte
    ? `${(characters / megabyte).toFixed(1)} MB`
    : `${Math.max(1, Math.round(characters / 1024))} KB`;
