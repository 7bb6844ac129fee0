/** A stored record whose fields only its own screens read. The books carry it whole. */
export interface StoredRecord {
  id?: string;
  [field: string]: unknown;
}
