/** Who signs a statement: the first stands where reading starts. */
export const signatureCaptions = ["توقيع المحاسب", "توقيع واعتماد الطرف الآخر"] as const;
