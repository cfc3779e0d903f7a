/** Changes a line of a generated file. Another version of the generator may write it in another way: that ends the build. */
module.exports = (project, line, next) => {
  const { contents } = project.modResults
  if (!contents.includes(line)) throw new Error(`The generated project no longer has this line: ${line}`)
  project.modResults.contents = contents.replace(line, next)
  return project
}
