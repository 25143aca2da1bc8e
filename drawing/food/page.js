// Runs in the browser: draws a served dish by following light from its pieces to the eye.
//
// Every piece is a distance function. A grid over the dish knows which pieces are near each of its cells, so that
// hundreds of them cost little. Each pixel is the mean of many rays, which differ in where they pass the pixel, in the
// part of the lamp they see and in the direction they look for other light.

const VERTICES = `#version 300 es
in vec2 corner;
void main() { gl_Position = vec4(corner, 0, 1); }`;

/** Numbers of a piece, in vectors of four: see `numbersOf` in pieces.ts. */
const PIECE = 7;
/** Longest row of the texture that holds the lists of all cells. */
const ROW = 1024;

/**
 * Stands in front of the other parts, as GLSL must see a function before its use. Fragment shaders
 * have no default precision for floats, hence the first lines. `part` reads vector k of piece i,
 * one row to a piece. `turned` applies a quaternion of length 1; numbersOf has negated its first
 * three numbers, so here it takes a point from the dish into the piece's own axes. `noise` blends
 * the hashes of the eight corners around a point into a value from 0 to 1. The same point gives
 * the same value, so rough surfaces hold still from ray to ray.
 */
const HEAD = `
precision highp float;
precision highp int;
precision highp sampler2D;
uniform sampler2D pieces, cells, lists;
uniform ivec3 grid;
uniform vec3 low, high;
uniform float cell, px, size, samples;
uniform vec3 vessel, vessel_inside, vessel_outside, vessel_rim;
uniform float wooden;
uniform vec2 corner_px;
uniform vec3 up, viewer, ground;
out vec4 result;

vec4 part(int i, int k) { return texelFetch(pieces, ivec2(k, i), 0); }
vec3 turned(vec4 q, vec3 p) { return p + 2. * cross(q.xyz, cross(q.xyz, p) + q.w * p); }

float hash(vec3 p) {
  p = fract(p * .3183099 + .1);
  p *= 17.;
  return fract(p.x * p.y * p.z * (p.x + p.y + p.z));
}
float noise(vec3 p) {
  vec3 i = floor(p), f = p - i;
  f = f * f * (3. - 2. * f);
  return mix(
    mix(mix(hash(i), hash(i + vec3(1, 0, 0)), f.x), mix(hash(i + vec3(0, 1, 0)), hash(i + vec3(1, 1, 0)), f.x), f.y),
    mix(mix(hash(i + vec3(0, 0, 1)), hash(i + vec3(1, 0, 1)), f.x), mix(hash(i + vec3(0, 1, 1)), hash(i + vec3(1)), f.x), f.y),
    f.z);
}
`;

/**
 * Signed distances, below zero inside. `kind` follows the order of FORMS in pieces.ts. A form
 * without its FORM_ define isn't compiled, and the loaf has no test of its own, so a test for
 * another form has to stand before it. `piece` measures in the piece's own axes and size, then
 * multiplies by its scale. Roughness makes distances change faster, so they are divided: rough
 * [0.014, 13] gives 1 + 1.4 * 0.014 * 13 = 1.25. `follow` steps by nine tenths of the distance and
 * moves p itself, so callers that still need the start pass a copy.
 */
const SHAPES = `
float extruded(float outline, float y, float half_height, float round_edge) {
  vec2 d = vec2(outline, abs(y) - half_height) + round_edge;
  return min(max(d.x, d.y), 0.) + length(max(d, 0.)) - round_edge;
}

/** A wavy edge around the middle, for what no machine has cut. */
float wave(vec2 q, float seed) {
  float a = atan(q.y, q.x);
  return .5 * sin(a * 2. + seed) + .3 * sin(a * 3. + seed * 2.3) + .2 * sin(a * 5. + seed * 3.7);
}

float shape(int kind, vec3 q, vec4 s, float bend, float seed) {
#ifdef FORM_0
  if (kind == 0) { // ellipsoid
    float k = length(q / s.xyz);
    return k * (k - 1.) / max(length(q / (s.xyz * s.xyz)), 1e-4);
  }
#endif
#ifdef FORM_1
  if (kind == 1) // disc: radius, half height, -, edge
    return extruded(length(q.xz) - s.x, q.y, s.y, s.w);
#endif
#ifdef FORM_2
  if (kind == 2) { // block
    vec3 d = abs(q) - s.xyz + s.w;
    return length(max(d, 0.)) + min(max(d.x, max(d.y, d.z)), 0.) - s.w;
  }
#endif
#ifdef FORM_3
  if (kind == 3) { // rod along x: half length, radius at its ends, bulge in the middle
    float h = clamp(q.x / s.x, -1., 1.), w = 1. - h * h;
    return length(q - vec3(h * s.x, 0, 0)) - s.y - s.z * w * w;
  }
#endif
#ifdef FORM_4
  if (kind == 4) { // arc in the x-z plane: radius, thickness at one end and the other, half angle
    float a = clamp(atan(q.x, q.z), -s.w, s.w), t = a / s.w * .5 + .5;
    vec3 on = vec3(sin(a), 0, cos(a)) * s.x;
    return length(q - on) - mix(s.y, s.z, t) * (1. + bend * sin(t * 3.1416));
  }
#endif
#ifdef FORM_5
  if (kind == 5) { // leaf along x: half length, half width, thickness, curl
    float x = q.x / s.x, y = q.y - s.w * (x * x) * s.x + bend * sqrt(q.z * q.z + .0012) - .12 * sin(q.x * 7. / s.x + seed) * q.z;
    float width = s.y * pow(max(1. - x * x, 0.), .55) * (1. + .3 * x);
    float outline = max(abs(q.z) - width, abs(q.x) - s.x);
    return extruded(outline * .7, y * .8, s.z, s.z * .8);
  }
#endif
#ifdef FORM_6
  if (kind == 6) { // uneven slab: half length, half height, half width, edge
    float r = min(s.x, s.z);
    float outline = (length(q.xz / s.xz) - 1. - bend * wave(q.xz / s.xz, seed)) * r;
    return extruded(outline * .85, q.y, s.y, s.w);
  }
#endif
#ifdef FORM_7
  if (kind == 7) { // wedge of a ball: radius, half angle, stretched along x, edge
    q.x /= s.z;
    float ball = length(q) - s.x, a = s.y;
    vec2 flat_side = vec2(cos(a), -sin(a));
    float sides = max(dot(vec2(q.z, q.y), flat_side), dot(vec2(-q.z, q.y), flat_side));
    vec2 d = vec2(ball, sides) + s.w;
    return min(max(d.x, d.y), 0.) + length(max(d, 0.)) - s.w;
  }
#endif
#ifdef FORM_8
  if (kind == 8) { // folded round: radius of the round, of the fold, thickness, how far the sides lean out
    float lean = s.w * max(q.y, 0.), z = abs(q.z) - lean;
    float shell = q.y < 0. ? length(vec2(q.y, z)) - s.y : z - s.y;
    float way = q.y < 0. ? s.y * atan(abs(q.z), -q.y) : s.y * 1.5708 + q.y;
    float outline = length(vec2(q.x, way)) - s.x;
    return extruded(outline * .8, shell * .85, s.z, s.z * .9);
  }
#endif
#ifdef FORM_9
  if (kind == 9) { // triangle, its long side in front, with its right angle at the back: half of its long side, half height, -, edge
    vec2 e = vec2(abs(q.x), q.z);
    float outline = max(e.y, (e.x - e.y - s.x) * .7071);
    return extruded(outline, q.y, s.y, s.w);
  }
#endif
#ifdef FORM_10
  if (kind == 10) { // slice of a round, its tip at the middle: radius, half height, half angle, edge
    vec2 e = vec2(abs(q.x), q.z), way = vec2(sin(s.z), cos(s.z));
    float side = length(e - way * clamp(dot(e, way), 0., s.x)) * sign(way.y * e.x - way.x * e.y);
    return extruded(max(length(e) - s.x, side), q.y, s.y, s.w);
  }
#endif
#ifdef FORM_11
  // the rest: slice of a loaf, along z: half width, half height, half length, edge
  vec2 e = vec2(abs(q.x), q.z);
  vec2 b = abs(vec2(e.x, e.y - .12 * s.z)) - vec2(s.x * .93, s.z * .88) + .1;
  float loaf = length(max(b, 0.)) + min(max(b.x, b.y), 0.) - .1;
  float crown = length((e - vec2(s.x * .5, -s.z * .6)) / vec2(1., .8)) - s.x * .5;
  return extruded(min(loaf, crown), q.y, s.y, s.w);
#endif
  return 1e3;
}

float piece(int i, vec3 p) {
  vec4 at = part(i, 0), more = part(i, 3);
  float seed = part(i, 6).z, scale = part(i, 6).w;
  vec3 q = turned(part(i, 1), p - at.xyz) / scale;
  float d = shape(int(more.x), q, part(i, 2), more.y, seed);
  if (more.z > 0. && d < more.z * 2.) d -= more.z * (noise(q * more.w + seed) * 2. - 1.);
  // a rough surface may be nearer than it seems
  return scale * d / (1. + 1.4 * more.z * more.w);
}

/** Plates and bowls are a part of a hollow ball. Its radius, height of the lip over its middle, thickness. */
float dish(vec3 p) {
  vec2 q = vec2(length(p.xz), p.y - vessel.x - vessel.z);
  vec2 lip = vec2(sqrt(vessel.x * vessel.x - vessel.y * vessel.y), vessel.y);
  float d = lip.y * q.x < lip.x * q.y ? length(q - lip) : abs(length(q) - vessel.x);
  return d - vessel.z;
}

/** The distance to what is nearest; found: the piece, -1 for the dish. */
float scene(vec3 p, out int found) {
  found = -1;
  float d = dish(p);
  vec3 outside = max(max(low - p, p - high), 0.);
  if (outside != vec3(0)) return min(d, length(outside) + .02);
  ivec3 c = min(ivec3((p - low) / cell), grid - 1);
  vec4 here = texelFetch(cells, ivec2(c.x + c.z * grid.x, c.y), 0);
  int first = int(here.x), last = first + int(here.y);
  if (here.z < d) { d = here.z; found = -2; }
  // what would reach through the side of a bowl is cut off there; the handle of a pan isn't
  float inside = length(p - vec3(0, vessel.x + vessel.z, 0)) - vessel.x;
  for (int k = first; k < last; k++) {
    vec4 at = texelFetch(lists, ivec2(k % ${ROW}, k / ${ROW}), 0);
    int i = int(at.w * .25);
    if (length(p - at.xyz) - at.w + float(i * 4) > d) continue;
    float e = piece(i, p);
    if (length(at.xz) < 1.) e = max(e, inside);
    if (e < d) { d = e; found = i; }
  }
  return d;
}

/** Follows a ray, as far as given, to where it meets something: -1 for the dish, -2 for nothing, -3 for the table. */
int follow(inout vec3 p, vec3 way, float far) {
  int found = -2;
  float gone = 0.;
  for (int i = 0; i < 110 && gone < far; i++) {
    float d = scene(p, found);
    if (d < .0012) return found;
    gone += d * .9;
    p += way * d * .9;
    if (p.y < 0.) { p -= way * (p.y / way.y); return -3; }
    if (way.y > 0. && p.y > high.y) return -2;
  }
  return gone < far ? found : -2;
}
`;

/**
 * The normal is a weighted sum of four distances, taken at the corners of a tetrahedron around the
 * point, where differences along three axes would take six. `pattern` works in the piece's own
 * axes with the scale divided out, so that it turns and grows with the piece. It finds t, from 0
 * for the first colour towards 1 for the second; a kind that no branch knows leaves t at 0. With
 * 'rim', 0.9 and 0.05, the colour changes between about 0.85 and 0.95 of the radius.
 */
const LOOKS = `
struct Skin { vec3 colour; float gloss; vec3 normal; };

vec3 dishColour(vec3 p) {
  vec2 q = vec2(length(p.xz), p.y - vessel.x - vessel.z);
  vec2 lip = vec2(sqrt(vessel.x * vessel.x - vessel.y * vessel.y), vessel.y);
  if (length(q - lip) < vessel.z * 1.25) return vessel_rim;
  if (length(q) > vessel.x) return vessel_outside;
  return vessel_inside * (1. - wooden * noise(vec3(p.x * 3., 0, p.z * 30.)));
}

/** What a piece looks like at one of its points; patterns are described beside their names in pieces.ts. */
vec3 pattern(int i, vec3 q, vec3 n) {
  vec4 s = part(i, 2), a = part(i, 4), b = part(i, 5), c = part(i, 6);
  int kind = int(b.w);
  float seed = c.z, t = 0.;
  vec3 first = a.rgb, second = b.rgb;
  float r = length(q.xz) / s.x;
  if (kind == 0) t = smoothstep(.35, .75, noise(q * c.x + seed));
  else if (kind == 1) t = smoothstep(c.x - c.y, c.x + c.y, r + .03 * noise(q * 20. + seed));
  else if (kind == 2) { // slice of a fruit with chambers
    float chamber = abs(sin(atan(q.z, q.x) * c.x * .5 + seed));
    float pulp = smoothstep(.2, .34, chamber) * smoothstep(.12, .22, r) * (1. - smoothstep(.74, .84, r));
    t = pulp * (.75 + .25 * noise(q * 60.));
  } else if (kind == 3) // stripes across x
    t = smoothstep(c.y, c.y + .18, sin(q.x * c.x + 2.4 * noise(q * 4. + seed) + q.z * q.z * 14. + seed));
  else if (kind == 4) // seeds in a ring
    t = smoothstep(.72, .9, sin(atan(q.z, q.x) * c.x + seed)) * smoothstep(c.y - .16, c.y - .06, r) * (1. - smoothstep(c.y + .06, c.y + .16, r));
  else if (kind == 5) // crumb and crust
    t = 1. - smoothstep(.55, .9, abs(n.y));
  else if (kind == 6) { // leaf with veins
    float vein = min(abs(q.z), abs(fract((abs(q.z) * .9 - q.x) * c.x) - .5) / c.x * .9 + .004);
    t = (1. - smoothstep(.004, .016, vein)) * .75 + .2 * noise(q * 12. + seed);
  } else if (kind == 7) // seared outside, pink within
    t = smoothstep(c.x - .12, c.x + .12, max(abs(q.y) / s.y, abs(q.z) / s.z) + .2 * (noise(q * 14. + seed) - .5));
  else if (kind == 8) // browned where it rose
    t = smoothstep(.3, .8, noise(q * c.x + seed) * .7 + .5 * noise(q * c.x * 3.1 + seed) - .2) * smoothstep(-.2, .7, n.y);
  return mix(first, second, t);
}

Skin skinOf(int found, vec3 p) {
  const vec2 e = vec2(1, -1) * .0012;
  if (found < 0) {
    vec3 n = normalize(e.xyy * dish(p + e.xyy) + e.yyx * dish(p + e.yyx) + e.yxy * dish(p + e.yxy) + e.xxx * dish(p + e.xxx));
    return Skin(dishColour(p), .5, n);
  }
  vec3 n = normalize(e.xyy * piece(found, p + e.xyy) + e.yyx * piece(found, p + e.yyx) + e.yxy * piece(found, p + e.yxy) + e.xxx * piece(found, p + e.xxx));
  vec4 turn = part(found, 1), at = part(found, 0);
  vec3 q = turned(turn, p - at.xyz) / part(found, 6).w;
  return Skin(pattern(found, q, turned(turn, n)), part(found, 4).w, n);
}
`;

/**
 * Rays to the eye are parallel and start level with the top of the grid. Where one ends, up to two
 * more begin: to a point of the lamp, and into the surroundings for the light they throw back.
 * They begin 0.005 off the surface, beyond the 0.0012 at which `follow` stops, or they would meet
 * it at once. The factor 0.999 keeps n + scattered from becoming zero. The spread depends on s and
 * not on the pixel, so neighbours share it. `exposed` keeps 0.72 and takes 1 to 0.90. The mean is
 * taken in linear light, before the final power.
 */
const PICTURE = `${HEAD}${SHAPES}${LOOKS}
const vec3 lamp = vec3(-.42, .9, -.22);
const vec3 lamp_light = vec3(1.045, 1., .93) * .66, sky_light = vec3(.915, 1., 1.135) * .34;

vec3 skyAt(vec3 way) { return sky_light * (.75 + .5 * max(way.y, 0.)) * (way.y < 0. ? .8 : 1.); }

/** Bright colours bend towards white late, so that they keep their hue. */
vec3 exposed(vec3 c) {
  vec3 over = max(c - .72, 0.);
  return min(c, .72) + .28 * (1. - exp(-over / .28));
}

void main() {
  vec3 sum = vec3(0), right = vec3(1, 0, 0), to_lamp = normalize(lamp);
  vec3 side = normalize(cross(to_lamp, vec3(0, 0, 1))), other = cross(side, to_lamp);
  for (float s = 0.; s < samples; s++) {
    // evenly spread whatever their number
    vec4 even = fract(.5 + (s + 1.) * vec4(.8566749, .7338919, .6287067, .5385973));
    vec2 more = fract(.5 + (s + 1.) * vec2(.7548777, .5698403));
    vec2 screen = (gl_FragCoord.xy + corner_px + even.xy - .5) * px;
    vec3 p = right * screen.x + up * screen.y;
    p += viewer * ((high.y - p.y) / viewer.y);
    int found = follow(p, -viewer, 9.);
    float wide = sqrt(even.z) * .42, turn = even.w * 6.2832;
    vec3 light = normalize(to_lamp + side * cos(turn) * wide + other * sin(turn) * wide);
    float z = more.x * 2. - 1.;
    vec3 scattered = vec3(sqrt(1. - z * z) * vec2(cos(more.y * 6.2832), sin(more.y * 6.2832)), z).xzy;
    bool table = found == -3;
    Skin skin;
    if (table) skin = Skin(ground, 0., vec3(0, 1, 0));
    else skin = skinOf(max(found, -1), p);
    vec3 n = skin.normal, from = p + n * .005, q = from;
    // light goes a little way into food, and comes out where the surface already turns away
    float lit = max(0., (dot(n, light) + .18) / 1.18);
    float open = 0.;
    if (lit > 0.) open = follow(q, light, 2.) == -2 ? 1. : 0.;
    vec3 way = normalize(n + scattered * .999);
    q = from;
    int met = follow(q, way, .6);
    vec3 around = skyAt(way);
    if (met == -3) around = ground * .55;
    else if (met == -1) around = vec3(.8) * .5;
    else if (met >= 0) around = part(met, 4).rgb * .42;
    vec3 c = skin.colour * (lamp_light * lit * open * 1.225 + around * 1.06);
    if (table) {
      // a gentle blue shadow, as under the figures of the exercises
      float dark = 1. - clamp(dot(c / ground, vec3(.3, .5, .2)), 0., 1.);
      vec2 at_edge = smoothstep(vec2(.5), vec2(.36), abs(gl_FragCoord.xy / size - .5));
      sum += ground * mix(vec3(1), vec3(.42, .58, .76), .75 * dark * at_edge.x * at_edge.y);
      continue;
    }
    // a window above the table shows in what is wet
    vec3 mirrored = reflect(-viewer, n);
    float window = smoothstep(.88, .98, dot(mirrored, normalize(vec3(-.62, .74, .1))));
    float edge = pow(1. - max(dot(n, viewer), 0.), 4.);
    c += skin.gloss * (window * .5 * mix(.25, 1., open) + edge * .25 * around);
    sum += exposed(c);
  }
  result = vec4(pow(sum / samples, vec3(1. / 2.2)), 1);
}`;

/**
 * Isn't put into the document: toDataURL reads it without its being shown.
 */
const glass = document.createElement('canvas');
/**
 * The buffer is preserved so that squares already drawn are still there when the whole canvas is
 * read. Antialiasing would add nothing, as the one triangle has no edge inside the picture and the
 * shader softens outlines by its own rays.
 */
const gl = glass.getContext('webgl2', { preserveDrawingBuffer: true, antialias: false });

/**
 * Compiles and links the fixed vertex shader with the given fragment shader. A mistake in the GLSL
 * shows up here, as an Error with the driver's log, and not as an empty picture.
 */
function program(fragments) {
  const made = gl.createProgram();
  for (const [type, source] of [
    [gl.VERTEX_SHADER, VERTICES],
    [gl.FRAGMENT_SHADER, fragments],
  ]) {
    const shader = gl.createShader(type);
    gl.shaderSource(shader, source);
    gl.compileShader(shader);
    if (!gl.getShaderParameter(shader, gl.COMPILE_STATUS)) throw Error(gl.getShaderInfoLog(shader));
    gl.attachShader(made, shader);
  }
  gl.linkProgram(made);
  if (!gl.getProgramParameter(made, gl.LINK_STATUS)) throw Error(gl.getProgramInfoLog(made));
  return made;
}

/**
 * The program of the dish being drawn. `place` looks names up in it at the time of the call, so it
 * has to be set before any uniform or table. A name that the GLSL compiler has dropped as unused
 * gives null, which the uniform calls ignore.
 */
let picture;
const place = name => gl.getUniformLocation(picture, name);
gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
// One triangle that covers the whole view, which reaches from -1 to 1: its long side runs from (3,
// -1) to (-1, 3), just through the corner (1, 1).
gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([-1, -1, 3, -1, -1, 3]), gl.STATIC_DRAW);
// Counts on `corner`, the only attribute, being at location 0. With a second attribute the
// locations would have to be set or asked for.
gl.enableVertexAttribArray(0);
gl.vertexAttribPointer(0, 2, gl.FLOAT, false, 0, 0);

/** Gives the shader a table of numbers. */
function setTable(name, unit, width, numbers) {
  // Rows that it takes, at four numbers a texel: 1500 vectors in rows of 1024 need 2.
  const height = Math.ceil(numbers.length / 4 / width);
  // WebGL refuses an array smaller than the rectangle, so the last row is filled up with zeros.
  const all = new Float32Array(width * height * 4);
  all.set(numbers);
  // The unit must be active before the texture is bound, as binding goes to the active one. The
  // sampler is then given the number of the unit, not the texture.
  gl.activeTexture(gl.TEXTURE0 + unit);
  gl.bindTexture(gl.TEXTURE_2D, gl.createTexture());
  gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA32F, width, height, 0, gl.RGBA, gl.FLOAT, all);
  // The default filter expects mipmaps, and without them the texture would count as incomplete and
  // read as black. Numbers of neighbouring pieces mustn't be blended either.
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.NEAREST);
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, gl.NEAREST);
  gl.uniform1i(place(name), unit);
}

/** Draws square by square, so that no single drawing takes the browser's patience. */
const SQUARE = 48;

/** The picture of a dish, a PNG as a data URL; the job is made by picture.ts. */
window.picture = async ({ size, view, grid, pieces, vessel, ground, samples }) => {
  // with only the forms that the dish has: in software each would cost its time even where it isn't asked for
  const forms = new Set(pieces.filter((_, i) => i % (4 * PIECE) === 12));
  // `forms` holds number 12 of every 28, the first of a piece's fourth vector, which is its form.
  // A dish of forms 1 and 6 gets the lines `#define FORM_1` and `#define FORM_6`. They stand after
  // `#version`, which GLSL wants first, and before the code that asks for them.
  picture = program(
    `#version 300 es\n${[...forms].map(form => `#define FORM_${form}\n`).join('')}${PICTURE}`,
  );
  // Uniforms go to the program in use, so this comes before all of them.
  gl.useProgram(picture);
  // The viewport doesn't follow the size of the canvas by itself, so both are set.
  glass.width = glass.height = size;
  gl.viewport(0, 0, size, size);
  // One row a piece, so that `part` finds vector k of piece i at (k, i). The order of the vectors
  // is that of numbersOf.
  setTable('pieces', 0, PIECE, pieces);
  // The grid's layers lie side by side: cell (x, y, z) is at column x + z * size[0], row y. Its
  // first number is where its list starts, the second how long that is. The third caps the
  // distance that a ray may go on from there, whatever the list says.
  setTable('cells', 1, grid.size[0] * grid.size[2], grid.cells);
  // An entry is the middle of a ball around a piece, and one number for both piece and radius:
  // 48.3 is piece 12, as 48.3 / 4 is 12 and a bit, with the radius 48.3 - 48 = 0.3. This holds as
  // long as radii stay below 4. A piece whose ball is farther than what was found already is
  // skipped unmeasured.
  setTable('lists', 2, ROW, grid.lists);
  gl.uniform3iv(place('grid'), grid.size);
  gl.uniform3fv(place('low'), grid.low);
  gl.uniform3fv(place('high'), grid.high);
  gl.uniform1f(place('cell'), grid.cell);
  // Width of a pixel in units of the dish: 2.2 over 440 pixels is 0.005.
  gl.uniform1f(place('px'), view.width / size);
  // Added to gl_FragCoord, which counts from the lower left. It puts x = 0 in the middle; a bottom
  // of -0.6 with width 2.2 and size 440 gives -120, so height 0 lies 120 pixels up.
  gl.uniform2f(place('corner_px'), -size / 2, (view.bottom / view.width) * size);
  gl.uniform3fv(place('up'), view.up);
  // The shader divides by its y to start rays at the top of the grid, so one can't look exactly
  // from the side.
  gl.uniform3fv(place('viewer'), view.viewer);
  // The middle of the ball is at radius + thickness, so that the foot just touches the table at y
  // = 0. The lip must be less than the radius from that middle, up or down, or the root in `dish`
  // has no value.
  gl.uniform3fv(place('vessel'), vessel.form);
  gl.uniform3fv(place('vessel_inside'), vessel.inside);
  gl.uniform3fv(place('vessel_outside'), vessel.outside);
  gl.uniform3fv(place('vessel_rim'), vessel.rim);
  gl.uniform1f(place('wooden'), vessel.wooden);
  gl.uniform3fv(place('ground'), ground);
  gl.uniform1f(place('size'), size);
  gl.uniform1f(place('samples'), samples);
  // The triangle covers the canvas at each drawing; the scissor is what keeps the work to one
  // square.
  gl.enable(gl.SCISSOR_TEST);
  for (let y = 0; y < size; y += SQUARE)
    for (let x = 0; x < size; x += SQUARE) {
      // Squares at the edge may reach past the canvas: with size 100 the last begins at 96 and
      // draws 4 pixels.
      gl.scissor(x, y, SQUARE, SQUARE);
      gl.drawArrays(gl.TRIANGLES, 0, 3);
      // The pixel itself isn't used. Reading it makes the browser wait until the square is done,
      // so that drawings don't pile up into one long job.
      gl.readPixels(x, y, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(4));
    }
  // A list with one picture; toDataURL makes a PNG if no type is said.
  return [glass.toDataURL()];
};
