/**
 * Gives whatever is imported from this module the type any.
 */
declare module 'pdfjs-dist/build/pdf.worker.mjs'
