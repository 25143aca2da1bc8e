// Runs in the browser: draws the figure by marching a ray through its shapes for every pixel.
const MOST_SHAPES = 220;
/** Rays first go together, in blocks of so many pixels a side. */
const BLOCK = 8;

/**
 * The triangle's corners are passed on unchanged, so all the work is done for each pixel in the
 * fragment shaders. Both programs share these few lines.
 */
const VERTICES = `#version 300 es
in vec2 corner;
void main() { gl_Position = vec4(corner, 0, 1); }`;

// Four vectors a shape: a and its radius; b and its radius; the flattened axis and how much; belly, melt, colour, kind.
// The body's shapes lie first; those that only shade (from `touching` on) are too far off to form the surface here.
const SCENE = `#version 300 es
precision highp float;
precision highp int;
uniform vec4 shapes[${MOST_SHAPES * 4}];
uniform int touching, fleshy, all;
uniform vec3 right, up, viewer;
uniform vec2 corner_px;
uniform float px;
uniform vec2 depths;
out vec4 result;

float flesh(int i, vec3 p) {
  vec4 A = shapes[i], B = shapes[i + 1], N = shapes[i + 2], M = shapes[i + 3];
  vec3 along = B.xyz - A.xyz, from = p - A.xyz;
  float h = clamp(dot(from, along) / max(dot(along, along), 1e-8), 0., 1.);
  vec3 q = from - along * h;
  float radius = mix(A.w, B.w, h * h * (3. - 2. * h)) + M.x * 16. * h * h * (1. - h) * (1. - h);
  if (N.w == 1.) return length(q) - radius;
  float t = dot(q, N.xyz);
  vec3 q1 = q + N.xyz * (t * (N.w - 1.)), q2 = q + N.xyz * (t * (N.w * N.w - 1.));
  float l = length(q1);
  return l * (l - radius) / max(length(q2), 1e-5);
}

float gear(int i, vec3 p) {
  vec4 A = shapes[i], B = shapes[i + 1], N = shapes[i + 2], M = shapes[i + 3];
  int kind = int(M.w);
  if (kind == 1) {
    vec3 along = B.xyz - A.xyz;
    float size = length(along);
    along /= size;
    vec3 q = p - A.xyz;
    float y = dot(q, along);
    vec2 d = vec2(length(q - along * y) - A.w + B.w, abs(y - size * .5) - size * .5 + B.w);
    return min(max(d.x, d.y), 0.) + length(max(d, 0.)) - B.w;
  }
  if (kind == 2) {
    vec3 q = p - A.xyz, z = N.xyz, x = normalize(cross(vec3(0, 1, 0) + z.yzx * 1e-4, z)), y = cross(z, x);
    vec3 d = abs(vec3(dot(q, x), dot(q, y), dot(q, z))) - B.xyz + A.w;
    return length(max(d, 0.)) + min(max(d.x, max(d.y, d.z)), 0.) - A.w;
  }
  if (kind == 3) {
    vec3 q = p - A.xyz;
    float y = dot(q, N.xyz);
    return length(vec2(length(q - N.xyz * y) - A.w, y)) - B.w;
  }
  return flesh(i, p);
}

float body(vec3 p, int count) {
  float d = 1e3;
  for (int i = 0; i < count; i++) {
    float e = flesh(i * 4, p), k = shapes[i * 4 + 3].y, h = max(k - abs(d - e), 0.);
    d = min(d, e) - h * h * .25 / k;
  }
  return d;
}

float things(vec3 p) {
  float d = 1e3;
  for (int i = fleshy; i < all; i++) d = min(d, gear(i * 4, p));
  return d;
}

float surface(vec3 p) { return min(body(p, touching), things(p)); }
float surroundings(vec3 p) { return min(body(p, fleshy), things(p)); }
`;

/**
 * Serves two passes, chosen by `searching`. The first writes how far a whole block's rays get, the
 * second starts each pixel from there. A block of side s has a half diagonal of .707 s, so a beam
 * of .75 s holds all its rays, and stepping sqrt(d * d - beam * beam) keeps that beam inside the
 * empty ball of radius d. Depth grows towards the viewer while t grows away from it, hence t runs
 * from -depths.y to -depths.x.
 */
const FIGURE = `${SCENE}
uniform vec3 colours[12];
uniform float outline;
uniform int wall;
uniform bool searching;
uniform sampler2D found;
vec3 linear(vec3 c) { return pow(c, vec3(2.2)); }

/** The mean colour of the shapes around, so that a muscle's edge is soft, and darker in the groove between two. */
vec3 skin(vec3 p) {
  vec3 sum = vec3(0);
  float weights = 0., nearest = 1e3, next = 1e3, muscle = -1.;
  for (int i = 0; i < touching; i++) {
    float e = flesh(i * 4, p), weight = exp2(-e * 800.);
    vec4 M = shapes[i * 4 + 3];
    sum += weight * linear(colours[int(M.z)]);
    weights += weight;
    if (M.w == -1.) continue;
    if (e < nearest) {
      if (M.w != muscle) next = nearest;
      nearest = e;
      muscle = M.w;
    } else if (M.w != muscle && e < next) next = e;
  }
  float groove = 1. - smoothstep(0., .0045, next - nearest);
  return sum / weights * mix(vec3(1), vec3(.7, .78, .86), groove * .45);
}

/** The colour of what is held or stands around, by its number. */
int thing(vec3 p) {
  float nearest = 1e3;
  int colour = 0;
  for (int i = fleshy; i < all; i++) {
    float e = gear(i * 4, p);
    if (e < nearest) { nearest = e; colour = int(shapes[i * 4 + 3].z); }
  }
  return colour;
}

void main() {
  vec2 screen = (gl_FragCoord.xy + corner_px) * px;
  vec3 eye = right * screen.x + up * screen.y;
  float t = -depths.y, d = 1.;
  if (searching) {
    // as far as a beam as wide as this block of pixels gets without touching anything
    float beam = px * .75;
    for (int i = 0; i < 40 && t < -depths.x; i++) {
      d = surface(eye - viewer * t) * .95;
      if (d < beam * 1.05) break;
      t += sqrt(d * d - beam * beam);
    }
    result = vec4(t, 0, 0, 1);
    return;
  }
  bool hit = false;
  t = texelFetch(found, ivec2(gl_FragCoord.xy) / ${BLOCK}, 0).x;
  for (int i = 0; i < 70; i++) {
    d = surface(eye - viewer * t);
    if (d < .0006) { hit = true; break; }
    t += d * .95;
    if (t > -depths.x) break;
  }
  // a ray that runs out of steps beside the surface has hit it, else outlines get white dots
  if (!hit && (d > .004 || t > -depths.x)) { result = vec4(0); return; }
  vec3 p = eye - viewer * t, n = vec3(0);
  for (int i = 0; i < 4; i++) {
    vec3 e = .5773 * (2. * vec3((((i + 3) >> 1) & 1), ((i >> 1) & 1), (i & 1)) - 1.);
    n += e * surface(p + e * .0012);
  }
  n = normalize(n);
  bool held = things(p) < body(p, touching);
  int held_colour = held ? thing(p) : 0;
  vec3 colour = held ? linear(colours[held_colour]) : skin(p);

  float hidden = 0., weight = 1.;
  for (int i = 1; i <= 4; i++) {
    float h = .0042 * float(i * i) + .004;
    hidden += weight * (h - surroundings(p + n * h));
    weight *= .78;
  }
  float open = clamp(1. - 11. * hidden, 0., 1.);
  vec3 key = normalize(-.55 * right + .75 * up + .62 * viewer), fill = normalize(.8 * right + .1 * up + .6 * viewer);
  vec3 light = vec3(1., .985, .96) * max(0., dot(n, key) * .8 + .2) * .96
    + vec3(.78, .88, 1.) * max(0., dot(n, fill) * .5 + .5) * .27
    + vec3(.82, .92, 1.) * (n.y * .5 + .5) * .24;
  if (held && held_colour == wall) {
    // a wall is as light wherever it stands, and hands leave no smudges on it
    result = vec4(pow(colour * mix(vec3(1), light, .3), vec3(1. / 2.2)), 1.);
    return;
  }
  vec3 c = colour * light * mix(.36, 1., open);
  // hidden places keep their hue instead of turning grey
  c = mix(c * c / max(max(c.r, c.g), max(c.b, .001)), c, mix(.55, 1., open));
  c = mix(c, colour * vec3(.3, .42, .58), pow(1. - max(0., dot(n, viewer)), 2.6) * outline);
  c += (held ? .16 : .08) * pow(max(dot(n, normalize(key + viewer)), 0.), 38.) * open;
  result = vec4(pow(clamp(c, 0., 1.), vec3(1. / 2.2)), 1.);
}`;

/**
 * Follows each pixel's ray to the floor at y = 0, which needs a viewer that isn't level with it,
 * since it divides by viewer.y. From there it asks for the distance at seven heights, from .015 up
 * to .015 + .045 * 6 * 2.5 = .69 m, and lets higher ones count less. Only alpha carries the
 * shadow; drawShadow gives it its colour.
 */
const SHADOW = `${SCENE}
void main() {
  vec2 screen = (gl_FragCoord.xy + corner_px) * px;
  vec3 eye = right * screen.x + up * screen.y, floor = eye - viewer * (eye.y / viewer.y);
  float dark = 0.;
  for (int i = 0; i < 7; i++) {
    float h = .015 + .045 * float(i) * (1. + .25 * float(i)), d = surface(floor + vec3(0, h, 0));
    dark = max(dark, (1. - smoothstep(-.03, .03 + h * .5, d)) * exp(-h * 3.2));
  }
  // darkest where it touches the floor, else it seems to float
  float touching_floor = 1. - smoothstep(0., .05, surface(floor + vec3(0, .02, 0)));
  result = vec4(0, 0, 0, dark * .62 + touching_floor * .38);
}`;

/**
 * One canvas and one context serve every drawing. Each drawing resizes and overwrites it, so a
 * result must be copied with copyOf before the next one starts.
 */
const glass = document.createElement('canvas');
/**
 * The shaders write colours that aren't multiplied by alpha, so the canvas must be told, or
 * half-clear shadow would blend wrongly. The buffer is preserved so that the pixels are still
 * there when they are copied. Smooth edges come from a layer's `sharpness` instead of
 * antialiasing.
 */
const gl = glass.getContext('webgl2', {
  premultipliedAlpha: false,
  preserveDrawingBuffer: true,
  antialias: false,
});
// WebGL 2 can't draw into a float texture such as the one of searchTarget until this extension is
// switched on.
gl.getExtension('EXT_color_buffer_float');

/**
 * Compiles and links one of the two programs. It throws with the driver's log, and as both are
 * made while the script loads, a mistake in a shader shows at once and not at the first picture.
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
  const places = {};
  return {
    made,
    place: name => {
      // Looking up a location is slow and happens for every square, so it is kept by name. A
      // uniform that the program doesn't use gives null, which WebGL ignores when it is set.
      places[name] ??= gl.getUniformLocation(made, name);
      return places[name];
    },
  };
}

const figure = program(FIGURE);
const shadow = program(SHADOW);
gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
// One triangle that is larger than the screen: its corners at 3 lie so far out that it covers the
// whole square from -1 to 1. It stays bound for both programs, and the scissor cuts out what is
// wanted.
gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([-1, -1, 3, -1, -1, 3]), gl.STATIC_DRAW);
gl.enableVertexAttribArray(0);
gl.vertexAttribPointer(0, 2, gl.FLOAT, false, 0, 0);

/** Starts a drawing of `width` x `height` pixels of `px` metres with its lower left corner at `x`, `y`. */
function begin({ made, place }, camera, { x, y, px, width, height }) {
  gl.viewport(0, 0, width, height);
  gl.clearColor(0, 0, 0, 0);
  // Clearing obeys the scissor test, so callers switch that on only after begin; otherwise just
  // one rectangle would be emptied.
  gl.clear(gl.COLOR_BUFFER_BIT);
  gl.useProgram(made);
  gl.uniform3fv(place('right'), camera.right);
  gl.uniform3fv(place('up'), camera.up);
  gl.uniform3fv(place('viewer'), camera.viewer);
  gl.uniform1f(place('px'), px);
  // The shaders add this to the pixel's position before they multiply by px. With x = -0.5 and px
  // = 0.001 it is -500, so the first pixel, whose centre is at 0.5, lies at -0.4995 m. A coarser
  // px gives a smaller number but the same corner.
  gl.uniform2f(place('corner_px'), x / px, y / px);
}

/**
 * Uploads the shapes to the program in use, so begin must come first. Their order is fixed,
 * because the shaders tell the three groups apart only by where each ends.
 */
function setShapes({ place }, touching, shading, gear) {
  const shapes = [...touching, ...shading, ...gear];
  // The uniform array has a fixed length. For the figure the limit holds for each square, for the
  // shadow for all its shapes together.
  if (shapes.length > MOST_SHAPES) throw Error(`${shapes.length} shapes are too many`);
  const numbers = new Float32Array(shapes.length * 16);
  shapes.forEach((shape, i) => {
    numbers.set(shape.numbers, i * 16);
  });
  // With 12 touching, 5 shading and 3 gear shapes the three ends are 12, 17 and 20. Numbers left
  // beyond the last end by an earlier square do no harm, as the loops stop there.
  gl.uniform1i(place('touching'), touching.length);
  gl.uniform1i(place('fleshy'), touching.length + shading.length);
  gl.uniform1i(place('all'), shapes.length);
  gl.uniform4fv(place('shapes'), numbers);
}

/** Draws square by square, each with only the shapes that reach it. */
function drawFigure(shapes, camera, view, { colours, wall, outline }) {
  const squares = squaresOf(shapes, view);
  const { place } = figure;
  // Both passes cover the same area in metres: `shrink` makes the pixels larger and their number
  // smaller. Squares are kept in full pixels and divided when they are cut out.
  const draw = (shrink, searching) => {
    begin(figure, camera, {
      ...view,
      px: view.px * shrink,
      width: Math.ceil(view.width / shrink),
      height: Math.ceil(view.height / shrink),
    });
    gl.uniform1i(place('searching'), searching);
    gl.enable(gl.SCISSOR_TEST);
    for (const { x, y, size, touching, shading, gear, depths } of squares) {
      // The search only asks for the surface, which shading shapes never form, so they are left
      // out of it.
      setShapes(figure, touching, searching ? [] : shading, gear);
      gl.uniform2f(place('depths'), ...depths);
      // Squares start at and measure multiples of BLOCK, so these stay whole numbers in the search
      // too: 24 pixels become 3.
      gl.scissor(x / shrink, y / shrink, size / shrink, size / shrink);
      gl.drawArrays(gl.TRIANGLES, 0, 3);
    }
    gl.disable(gl.SCISSOR_TEST);
  };
  glass.width = view.width;
  glass.height = view.height;
  // Rounded up so that pixels in a last, incomplete block find a value too: 130 pixels need 17
  // blocks. The new frame is left bound, so the next draw goes into it.
  const search = searchTarget(Math.ceil(view.width / BLOCK), Math.ceil(view.height / BLOCK));
  // A texture can't be read and drawn into in the same draw, so it is taken off its unit until the
  // search is done.
  gl.bindTexture(gl.TEXTURE_2D, null);
  draw(BLOCK, 1);
  gl.bindFramebuffer(gl.FRAMEBUFFER, null);
  // The sampler `found` is never set and so reads unit 0, where this puts the texture.
  gl.bindTexture(gl.TEXTURE_2D, search.texture);
  gl.useProgram(figure.made);
  // Only the second pass uses these three settings, as the search returns before it reads them.
  gl.uniform3fv(place('colours'), colours.flat());
  gl.uniform1f(place('outline'), outline);
  gl.uniform1i(place('wall'), wall);
  draw(1, 0);
  gl.deleteFramebuffer(search.frame);
  gl.deleteTexture(search.texture);
  return copyOf(glass);
}

/** A texture to draw depths into. */
function searchTarget(width, height) {
  const texture = gl.createTexture();
  gl.bindTexture(gl.TEXTURE_2D, texture);
  gl.texStorage2D(gl.TEXTURE_2D, 1, gl.R32F, width, height);
  // Float textures can't be filtered smoothly without a further extension, and the default filter
  // would make this one unreadable.
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.NEAREST);
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, gl.NEAREST);
  const frame = gl.createFramebuffer();
  gl.bindFramebuffer(gl.FRAMEBUFFER, frame);
  gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT0, gl.TEXTURE_2D, texture, 0);
  return { texture, frame };
}

/** The squares of the picture that something reaches, each with the shapes that matter in it. */
function squaresOf(shapes, view) {
  // About 3.5 cm a side in whole blocks, but at least three. At 0.001 m a pixel this is 4 blocks
  // or 32 pixels, at 0.002 it is 3 blocks or 24.
  const size = BLOCK * Math.max(3, Math.round(0.035 / view.px / BLOCK));
  const half = (size * view.px) / 2;
  const squares = [];
  for (let y = 0; y < view.height; y += size)
    for (let x = 0; x < view.width; x += size) {
      const centre = [view.x + x * view.px + half, view.y + y * view.px + half];
      // Shading looks at most .0042 * 16 + .004 = .071 m away from the surface, so what is farther
      // than 0.12 m from the square can be dropped.
      const near = shapes
        .map(shape => ({ shape, gap: gapTo(shape, centre, half) }))
        .filter(({ gap }) => gap < 0.12);
      // where shapes melt together the skin lies up to a quarter of their `melt` outside of both
      if (!near.some(({ gap }) => gap < 0.016)) continue;
      // A shape still bends the skin while it is within its `melt`, so leaving it out would show
      // as a seam between squares. The limit is at least 0.023, above the 0.016 that a kept square
      // needs, so with a number for each `melt` `here` isn't empty and the depths stay finite.
      const touches = ({ shape, gap }) => gap < Math.max(shape.melt, 0.02) + 0.003;
      // Filtering keeps the order of the shapes, which matters because each melts into those
      // before it.
      const only = test => near.filter(test).map(({ shape }) => shape);
      const here = near.filter(touches);
      squares.push({
        x,
        y,
        size,
        touching: only(part => part.shape.flesh && touches(part)),
        shading: only(part => part.shape.flesh && !touches(part)),
        gear: only(({ shape }) => !shape.flesh),
        depths: [
          Math.min(...here.map(({ shape }) => shape.depths[0])),
          Math.max(...here.map(({ shape }) => shape.depths[1])) + 0.02,
        ],
      });
    }
  return squares;
}

/** How far a shape is from a square on the screen, at least. */
function gapTo({ from, to, reach }, [x, y], half) {
  const way = [to[0] - from[0], to[1] - from[1]];
  const size = way[0] ** 2 + way[1] ** 2;
  // A shape seen end on, or a ball, has no length on the screen; t is then 0 instead of a division
  // by zero.
  const t = size && Math.min(1, Math.max(0, ((x - from[0]) * way[0] + (y - from[1]) * way[1]) / size));
  return Math.hypot(x - from[0] - way[0] * t, y - from[1] - way[1] * t) - reach - half * 1.415;
}

/** What is higher up doesn't darken the floor. */
const SHADES_BELOW = 0.9;

/** The part of the screen, from below, where the floor is near enough to something to be shaded. */
function shadedRows(shapes, { up, viewer }) {
  const reach = 0.4;
  // A floor point at this depth along `viewer` has height 0, so its row times up[1] must cancel
  // depth times viewer[1]. With viewer[1] = 0.2, up[1] = 0.98 and a depth of 0.5 the row is about
  // -0.10. Seen from above, what is nearer lies lower, so the greatest depth gives the first row.
  const rowOf = depth => (-depth * viewer[1]) / up[1];
  return [
    rowOf(Math.max(...shapes.map(({ depths }) => depths[1])) + reach),
    rowOf(Math.min(...shapes.map(({ depths }) => depths[0])) - reach),
  ];
}

function drawShadow(shapes, camera, view) {
  // it is soft: more points than these show nothing more
  const coarse = Math.max(4, view.width / 132);
  const { x, y, px, width, height } = view;
  glass.width = Math.ceil(width / coarse);
  glass.height = Math.ceil(height / coarse);
  begin(shadow, camera, { x, y, px: px * coarse, width: glass.width, height: glass.height });
  const [lowest, highest] = shadedRows(shapes, camera).map(row => Math.round((row - y) / px / coarse));
  gl.enable(gl.SCISSOR_TEST);
  // The height is kept from going below zero, which WebGL would refuse.
  gl.scissor(0, lowest, glass.width, Math.max(0, highest - lowest));
  // The body's shapes all go in as touching, because the shadow asks only for the surface, which
  // passes over the shading group.
  setShapes(
    shadow,
    shapes.filter(shape => shape.flesh && shape.lowest < SHADES_BELOW),
    [],
    shapes.filter(shape => !shape.flesh && shape.lowest < SHADES_BELOW),
  );
  gl.drawArrays(gl.TRIANGLES, 0, 3);
  gl.disable(gl.SCISSOR_TEST);
  const drawn = copyOf(glass);
  const paint = drawn.getContext('2d');
  // Puts one colour wherever there is shadow and keeps the shadow's own alpha.
  paint.globalCompositeOperation = 'source-in';
  paint.fillStyle = '#3f6f96';
  paint.fillRect(0, 0, drawn.width, drawn.height);
  // From here only the alpha of what is painted counts. One fade runs across and one down, and
  // they multiply: 6% in from two edges at a corner, 0.5 * 0.5 leaves a quarter of the shadow.
  paint.globalCompositeOperation = 'destination-in';
  for (const end of [
    [drawn.width, 0],
    [0, drawn.height],
  ]) {
    const fade = paint.createLinearGradient(0, 0, ...end);
    for (const [at, colour] of [
      [0, 'transparent'],
      [0.12, 'black'],
      [0.88, 'black'],
      [1, 'transparent'],
    ])
      fade.addColorStop(at, colour);
    paint.fillStyle = fade;
    paint.fillRect(0, 0, drawn.width, drawn.height);
  }
  return drawn;
}

/**
 * Also scales, when given another size. A broken size such as 333.3 makes a canvas of 333 pixels
 * and loses less than one at the edge.
 */
function copyOf(canvas, width = canvas.width, height = canvas.height) {
  const copy = document.createElement('canvas');
  copy.width = width;
  copy.height = height;
  const paint = copy.getContext('2d');
  paint.imageSmoothingQuality = 'high';
  paint.drawImage(canvas, 0, 0, width, height);
  return copy;
}

/** White edges part an arrow from what it crosses. One that goes round a thin limb has none, or they would cut it off. */
function drawArrow(paint, { points, width }, { from = 0, to = points.length - 1, has_edges = true } = {}) {
  const line = new Path2D();
  for (const p of points.slice(from, to + 1)) line.lineTo(...p);
  // Only a piece that reaches the last point gets a head. For others the path is empty, and
  // stroking or filling it draws nothing.
  const head = to === points.length - 1 ? headOf(points, width * 2.1) : new Path2D();
  const stroke = (path, colour, wide) => {
    paint.strokeStyle = colour;
    paint.lineWidth = wide;
    paint.stroke(path);
  };
  paint.lineCap = paint.lineJoin = 'round';
  if (has_edges) {
    // White goes first and wider, so that orange covers its middle: at a width of 6 the line is 12
    // white under 6 orange, which leaves 3 on each side.
    stroke(line, 'white', width * 2);
    stroke(head, 'white', width);
  }
  stroke(line, '#ff8c0a', width);
  stroke(head, '#ff8c0a', width * 0.4);
  paint.fillStyle = '#ff8c0a';
  paint.fill(head);
}

function headOf(points, size) {
  const end = points.at(-1);
  // Taking the direction from two points back evens out a bend at the very end. An arrow therefore
  // needs at least three points.
  const before = points.at(-3);
  const angle = Math.atan2(end[1] - before[1], end[0] - before[0]);
  // The tip lies 1.25 sizes past the last point. The other corners, turned by 2.2 radians, fall
  // about 0.59 sizes behind it and 0.81 to the side, so the head covers the end of the line.
  const corner = (turn, far) => [
    end[0] + Math.cos(angle + turn) * size * far,
    end[1] + Math.sin(angle + turn) * size * far,
  ];
  const head = new Path2D();
  for (const p of [corner(0, 1.25), corner(2.2, 1), corner(-2.2, 1)]) head.lineTo(...p);
  head.closePath();
  return head;
}

/** Draws a picture (see picture.ts) onto a new canvas. */
function drawPicture({ width, height, view, camera, paints, ground, layers, floor, arrow }) {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const paint = canvas.getContext('2d');
  paint.imageSmoothingQuality = 'high';
  paint.fillStyle = ground;
  paint.fillRect(0, 0, width, height);
  // The same area with more and smaller pixels: a sharpness of 2 turns 400 pixels into 800 of half
  // the size. Scaling them back to the picture's size smooths the edges.
  const finer = sharpness => ({
    ...view,
    px: view.px / sharpness,
    width: Math.round(width * sharpness),
    height: Math.round(height * sharpness),
  });
  if (floor) {
    paint.globalAlpha = 0.68;
    paint.drawImage(drawShadow(layers.at(-1).shapes, camera, finer(1)), 0, 0, width, height);
  }
  paint.globalAlpha = 1;
  // An arrow with `before` is first drawn whole, under the figure. The pieces listed there are
  // drawn again after the layers, so the arrow seems to pass behind the body and come out in
  // front.
  if (arrow?.before) drawArrow(paint, arrow, { has_edges: false });
  // Later layers cover earlier ones, and the floor's shadow is made from the last.
  for (const { shapes, alpha, sharpness } of layers) {
    paint.globalAlpha = alpha;
    paint.drawImage(drawFigure(shapes, camera, finer(sharpness), paints), 0, 0, width, height);
  }
  paint.globalAlpha = 1;
  if (arrow?.before)
    for (const [from, to] of arrow.before) drawArrow(paint, arrow, { from, to, has_edges: false });
  else if (arrow) drawArrow(paint, arrow);
  return canvas;
}

/** Draws a picture once and gives each of its `files` as a data URL: a type, a quality and how much smaller it is. */
window.picture = job => {
  // The shapes are marched through only once; each file is scaled from this same canvas.
  const drawn = drawPicture(job);
  return job.files.map(({ type, quality, shrink = 1 }) =>
    copyOf(drawn, drawn.width / shrink, drawn.height / shrink).toDataURL(type, quality),
  );
};
