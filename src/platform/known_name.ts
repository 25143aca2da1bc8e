/**
 * A name as it is written down has to be one of those; one that comes from elsewhere, as any text, may be whatever it is.
 * So a typing error is found by the checks.
 */
export type Known<Given extends string, Names extends string> = string extends Given ? Given : Given & Names;
