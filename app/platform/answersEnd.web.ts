/** A browser tells when an answer breaks off. */
export {}
