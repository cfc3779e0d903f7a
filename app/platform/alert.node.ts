/*
 * Keeps open alerts in a list, oldest first, and hands the whole list to a single listener after
 * each change.
 */
import type { alert as ask, answer as close, Choice, onQuestion as follow, Question } from './alert'

/** The alerts that were shown, for tests to read and answer. */
let questions: Question[] = []
let draw: (questions: Question[]) => void = () => {}

export const alert: typeof ask = (title, message, choices: Choice[] = [{ text: 'OK' }], options) => {
  questions = [...questions, { title, message, choices, ...options }]
  draw(questions)
}
export const onQuestion: typeof follow = next => {
  draw = next
  draw(questions)
  return () => {
    draw = () => {}
  }
}
export const answer: typeof close = (question, choice) => {
  // Removed before its handler runs, so an alert opened by that handler joins a list without this
  // one.
  questions = questions.filter(q => q !== question)
  draw(questions)
  if (choice) choice.onPress?.()
  else question.onDismiss?.()
}
