/*
 * Builds the page as one text, with the picture's address and the first view as arguments of its
 * script. The script requests the picture, turns it into a texture and reports "textureComing",
 * then "textureLoaded" or "textureError". Views that arrive earlier are kept but not drawn, as
 * draw needs the places that prepare sets. One triangle, reaching past the screen to 3, covers it
 * all, and the shader finds a picture point for each pixel. For example, longitude 180 and
 * latitude 0 give the direction (-1, 0, 0), which is half way across and half way down the
 * picture.
 */
import { FIRST_LONGITUDE, INITIAL_FOV } from './camera'

/**
 * A small page that shows a 360° picture from its middle. It draws when it is told where to look, and handles no
 * touches. It loads the picture and nothing else.
 */
export const photoSpherePage = (mediaURL: string): string => `<!doctype html>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; script-src 'unsafe-inline' 'unsafe-eval'; style-src 'unsafe-inline'; connect-src ${originOf(mediaURL)}; img-src blob:">
<style>
html, body { height: 100%; margin: 0; overflow: hidden; background: black; touch-action: none }
canvas { display: block; width: 100%; height: 100% }
</style>
<canvas></canvas>
<script>(${script})(${literal(mediaURL)}, ${FIRST_LONGITUDE}, ${INITIAL_FOV})</script>`

/**
 * Cuts an address down to its scheme, host and port, since the page's policy lets the script
 * connect only there. The brackets and colons in the pattern admit IPv6 hosts and ports. Matching
 * stops at the first other character, so a space, quote or semicolon in the address can't add to
 * the policy or end its attribute. If nothing matches, the policy gets 'none': the request then
 * fails and the page reports "textureError". The image element needs no such entry, as it only
 * gets a blob made from the finished request, which img-src allows.
 */
const originOf = (address: string) => /^https?:\/\/[\w.:[\]-]+/.exec(address)?.[0] ?? "'none'"
/** Writes a text into the script so that none of its characters can end the text or the script. */
const literal = (text: string) =>
  JSON.stringify(text).replace(/[<>\u2028\u2029]/g, char => `\\u${char.charCodeAt(0).toString(16).padStart(4, '0')}`)

/** The script is written as a text, as a phone runs functions in a compiled form that a page can't read. */
const script = `(address, lon, fov) => {
  const tell = message => window.ReactNativeWebView?.postMessage(message)
  const canvas = document.querySelector('canvas')
  const gl = canvas.getContext('webgl2')
  if (!gl) return tell('textureError')
  const picture = new Image()
  let lat = 0
  let places
  let isWaiting = false

  function prepare() {
    const program = gl.createProgram()
    const shaders = [
      [gl.VERTEX_SHADER, \`#version 300 es
        in vec2 corner; out vec2 place;
        void main() { place = corner; gl_Position = vec4(corner, 0, 1); }\`],
      // For each point of the screen, the shader computes the direction, and for that the point of the picture.
      [gl.FRAGMENT_SHADER, \`#version 300 es
        precision highp float;
        uniform mat3 view; uniform vec2 edge; uniform sampler2D picture; in vec2 place; out vec4 color;
        void main() {
          vec3 to = normalize(view * vec3(place * edge, 1));
          color = vec4(texture(picture, vec2(atan(to.z, to.x) / 6.28318531, acos(to.y) / 3.14159265)).rgb, 1);
        }\`],
    ]
    for (const [kind, source] of shaders) {
      const shader = gl.createShader(kind)
      gl.shaderSource(shader, source)
      gl.compileShader(shader)
      gl.attachShader(program, shader)
    }
    gl.linkProgram(program)
    gl.useProgram(program)
    gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer())
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([-1, -1, 3, -1, -1, 3]), gl.STATIC_DRAW)
    gl.enableVertexAttribArray(gl.getAttribLocation(program, 'corner'))
    gl.vertexAttribPointer(gl.getAttribLocation(program, 'corner'), 2, gl.FLOAT, false, 0, 0)
    gl.bindTexture(gl.TEXTURE_2D, gl.createTexture())
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGB, gl.RGB, gl.UNSIGNED_BYTE, fitting(gl.getParameter(gl.MAX_TEXTURE_SIZE)))
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR)
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE)
    places = { view: gl.getUniformLocation(program, 'view'), edge: gl.getUniformLocation(program, 'edge') }
  }

  /** The picture, scaled down if it is larger than the device can draw. */
  function fitting(most) {
    const scale = most / Math.max(picture.naturalWidth, picture.naturalHeight)
    if (scale >= 1) return picture
    const copy = document.createElement('canvas')
    copy.width = Math.floor(picture.naturalWidth * scale)
    copy.height = Math.floor(picture.naturalHeight * scale)
    copy.getContext('2d').drawImage(picture, 0, 0, copy.width, copy.height)
    return copy
  }

  function draw() {
    isWaiting = false
    if (!places) return
    canvas.width = innerWidth * devicePixelRatio
    canvas.height = innerHeight * devicePixelRatio
    gl.viewport(0, 0, canvas.width, canvas.height)
    const phi = (90 - lat) * Math.PI / 180
    const theta = lon * Math.PI / 180
    const [x, y, z] = [Math.sin(phi) * Math.cos(theta), Math.cos(phi), Math.sin(phi) * Math.sin(theta)]
    // The longitude to the right of straight ahead, and the latitude.
    const flat = Math.hypot(x, z) || 1
    const [rx, rz] = [-z / flat, x / flat]
    gl.uniformMatrix3fv(places.view, false, [rx, 0, rz, -rz * y, rz * x - rx * z, rx * y, x, y, z])
    const edge = Math.tan(fov * Math.PI / 360)
    gl.uniform2f(places.edge, edge * innerWidth / innerHeight, edge)
    gl.drawArrays(gl.TRIANGLES, 0, 3)
  }
  function drawSoon() {
    if (!isWaiting) requestAnimationFrame(draw)
    isWaiting = true
  }

  window.updateCameraFromNative = (longitude, latitude, fieldOfView) => {
    ;[lon, lat, fov] = [longitude, latitude, fieldOfView]
    drawSoon()
  }
  addEventListener('resize', drawSoon)
  // Phones may drop the drawings of pages that are out of sight: then it is drawn again.
  canvas.addEventListener('webglcontextlost', event => {
    event.preventDefault()
    places = undefined
  })
  canvas.addEventListener('webglcontextrestored', () => {
    prepare()
    drawSoon()
  })
  picture.onload = () => {
    prepare()
    draw()
    tell('textureLoaded')
  }
  picture.onerror = () => tell('textureError')
  // Loaded by a request, as an image element doesn't report its progress.
  const coming = new XMLHttpRequest()
  coming.responseType = 'blob'
  coming.onprogress = () => tell('textureComing')
  coming.onload = () => (coming.status === 200 ? (picture.src = URL.createObjectURL(coming.response)) : picture.onerror())
  coming.onerror = picture.onerror
  coming.open('GET', address)
  coming.send()
}`
