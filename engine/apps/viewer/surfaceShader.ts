/** As portraits are drawn (tools/pictures/model/rasterize.ts and reflected.ts), with the light kept in the corners. */
export const vertexShader = /* glsl */ `
attribute vec4 light;
varying vec3 at, facing;
varying vec2 on;
varying vec4 lit;
void main() {
  at = position;
  facing = normal;
  on = uv;
  lit = light;
  gl_Position = projectionMatrix * modelViewMatrix * vec4(position, 1.0);
}`

/**
 * Three defines pick the path: PAINTED multiplies the tint by a picture, RELIEF tilts the normal,
 * and GLASS replaces the lit surface with a tinted, see-through reflection whose alpha stays at
 * most 0.9 and which uses neither picture nor light. Otherwise lit.rgb scales the surface's own
 * colour and lit.a its reflections. bent() derives the texture's directions from screen
 * derivatives, and returns the normal unchanged where the uvs barely vary, because it divides by
 * their area. In developed(), values up to 0.72 pass the first step as they are, and 1.0 becomes
 * about 0.89.
 */
export const fragmentShader = /* glsl */ `
uniform vec3 tint;
uniform sampler2D picture, bumps;
uniform vec2 repeat;
uniform float relief, roughness, metalness, sheen, glow, opacity;
varying vec3 at, facing;
varying vec2 on;
varying vec4 lit;

const vec3 towardsLamp = normalize(vec3(-0.65, 1.8, 0.8));

// A pale studio with a large soft lamp at the left and a narrow one at the right.
vec3 mirrored(vec3 to) {
  float blur = 0.06 + roughness * 0.9;
  float room = 0.34 + 0.4 * smoothstep(-0.1 - blur * 0.5, 0.3 + blur * 0.5, -to.y);
  float large = smoothstep(0.8 - blur * 0.5, 0.8 + blur * 0.55, dot(to, vec3(-0.45, 0.62, 0.64))) * (1.5 - roughness);
  float narrow = smoothstep(0.88 - blur * 0.4, 0.88 + blur * 0.5, dot(to, vec3(0.93, 0.3, 0.2))) * (0.8 - roughness * 0.6);
  return room * vec3(1.0, 1.005, 1.02) + large * vec3(1.02, 1.0, 0.95) + narrow * vec3(0.94, 1.0, 1.06);
}

// From light to what a screen shows: a little more contrast, and bright parts are held back.
vec3 developed(vec3 value) {
  vec3 held = mix(value, 0.72 + 0.27 * (1.0 - exp((0.72 - value) / 0.27)), step(0.72, value));
  vec3 shown = pow(max(held, 0.0), vec3(1.0 / 2.2));
  return shown + 0.12 * (shown * shown * (3.0 - 2.0 * shown) - shown);
}

#ifdef RELIEF
vec3 bent(vec3 normal) {
  vec3 p = dFdx(at), q = dFdy(at);
  vec2 u = dFdx(on), v = dFdy(on);
  float turn = u.x * v.y - v.x * u.y;
  if (abs(turn) < 1e-12) return normal;
  vec3 rightward = (p * v.y - q * u.y) / turn, upward = (q * u.x - p * v.x) / turn;
  vec2 bump = texture2D(bumps, on * repeat).xy * 2.0 - 1.0;
  return normalize(normal + relief * (bump.x * normalize(rightward) + bump.y * normalize(upward)));
}
#endif

void main() {
  vec3 toEye = normalize(cameraPosition - at);
  vec3 smoothly = normalize(facing);
  if (!gl_FrontFacing) smoothly = -smoothly;
  vec3 normal = smoothly;
  vec3 color = tint;
#ifdef PAINTED
  color *= texture2D(picture, on * repeat).rgb;
#endif
#ifdef RELIEF
  normal = bent(smoothly);
#endif
  float facingEye = max(0.0, dot(normal, toEye));

#ifdef GLASS
  vec3 shine = mirrored(2.0 * facingEye * normal - toEye);
  float part = min(0.9, opacity * 0.55 + 0.55 * pow(1.0 - facingEye, 3.0));
  gl_FragColor = vec4(pow(tint, vec3(1.0 / 2.2)) * pow(0.55 + 0.45 * shine, vec3(1.0 / 2.2)), part);
#else
  // The studio is near, so what a flat front mirrors changes along it.
  vec3 ahead = -vec3(viewMatrix[0][2], viewMatrix[1][2], viewMatrix[2][2]);
  vec3 shine = mirrored(2.0 * facingEye * normal - (toEye + (toEye + ahead) * 1.6));
  float smoothness = 1.0 - roughness, plain = 0.012 + 0.028 * smoothness;
  float edge = pow(1.0 - facingEye, 5.0) * 0.7 * max(0.0, smoothness - plain);
  float velvet = sheen * 0.16 * pow(1.0 - facingEye, 2.0);
  // The relief of cloth and wood is finer than the light, which is kept only at the corners.
  float bump = clamp((dot(normal, towardsLamp) + 0.7) / (dot(smoothly, towardsLamp) + 0.7), 0.6, 1.5);
  float grey = dot(color, vec3(0.21, 0.72, 0.07));
  // White things are a little darker than the ground, or they would vanish.
  vec3 own = max(vec3(0.0), grey + (color - grey) * 1.12) * 0.93;
  vec3 mirrors = plain + (own - plain) * metalness + edge;
  vec3 here = lit.rgb * bump;
  vec3 there = here + max(vec3(0.0), 1.0 - here) * own * 0.28;
  vec3 value = ((own + velvet * (0.25 + own)) * there * (1.0 - mirrors) + own * glow * vec3(0.3, 0.23, 0.13)) * (1.0 - metalness)
    + mirrors * shine * lit.a;
  gl_FragColor = vec4(developed(value), 1.0);
#endif
}`
