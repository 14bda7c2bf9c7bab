/*
 * Colours the ground of a map pixel by pixel from signed fields such as land, lawn, creek and
 * cliff edges. Paint cuts the wanted rectangle into tiles; open sea goes to Sea, while for other
 * tiles a Patch reads the fields with a rim around the tile. Flat then lays sea, sand, grass,
 * lanes and creek over one another, and the Face objects add cliffs on top. Depth comes from
 * reading a field some rows higher, so the rim must cover the farthest look. Patches on one thread
 * share arrays, so one tile must be finished before the next begins.
 */
using System.Numerics;
using SkiaSharp;
using static BrindleCove.Painting.Ground.Blend;

namespace BrindleCove.Painting.Ground;

/// <summary>Paints any part of a map's ground. Every pixel is worked out from its place alone, so pieces join without a seam.</summary>
public sealed class GroundPainter(Terrain land)
{
    /// <summary>Small enough for the rows of all fields to stay in the processor's cache.</summary>
    private const int Tile = 256;

    /// <summary>How far a pixel looks around: to its sides, and up where the ground is flat.</summary>
    private const int Side = 8,
        Back = 24;

    /// <summary>The same where a cliff may stand.</summary>
    private const int Above = 170,
        Below = 200;

    private static readonly Vector3 Sand = C(Palette.Sand[3]),
        PaleSand = C(Palette.Sand[4]),
        DarkSand = C(Palette.Sand[2]),
        WetSand = C("#dcaa6c"),
        SandLight = C("#fff3cf"),
        Shade = C(Palette.Shade),
        Earth = C("#a86c43"),
        EarthLine = C("#8a5a3c"),
        Grass = C(Palette.Grass[3]),
        GrassDark = C(Palette.Grass[1]),
        GrassShade = C("#4f9f3e"),
        GrassSun = C("#d4e860"),
        GrassRim = C(Palette.Grass[5]),
        Lane = C("#e2b97c"),
        LaneLight = C("#f0cf98"),
        LaneLine = C("#b98656"),
        Soil = C("#b9804f"),
        SoilDark = C("#96603c"),
        Wood = C("#2c7a45"),
        WoodDeep = C("#1f5f4c"),
        Stream = C("#2fb2d0"),
        StreamNear = C("#45c4d4"),
        StreamRim = C("#6fdcda"),
        Foam = C("#d4fff6");
    private static readonly Vector3[] rock = [.. new[] { "#5f4a55", "#866a68", "#ab8c7c", "#cdb09a", "#ead3b6", "#fdf0d8" }.Select(C)];

    /// <summary>
    /// Blends two neighbours of the six colours, which run from dark to light. The factor 4.999
    /// keeps i at 4 or less, so that i + 1 still exists at t = 1. For t = .5 the place is 2.4995,
    /// about halfway from rock[2] to rock[3].
    /// </summary>
    private static Vector3 Rock(float t)
    {
        t = Math.Clamp(t, 0, 1) * 4.999f;
        int i = (int)t;
        return Mix(rock[i], rock[i + 1], t - i);
    }

    /// <summary>One tile with a rim of neighbours, so that edges and shadows of things outside are known.</summary>
    private sealed class Patch
    {
        /// <summary>
        /// One list per thread, so tiles on different threads don't share arrays. It is null on a
        /// new thread until Take makes it.
        /// </summary>
        [ThreadStatic]
        private static List<float[]>? _pool; // used again for the next tile

        private readonly Terrain _t;
        private readonly SKRectI _around;
        private readonly int _above;
        /// <summary>
        /// Next place in the pool. It starts at 0 in a new Patch, which therefore overwrites the
        /// arrays of an older one on the same thread.
        /// </summary>
        private int _used;
        private float[]? _land,
            _lawn,
            _lane,
            _creek,
            _soil,
            _wood,
            _tone,
            _fine;

        public Patch(Terrain t, SKRectI r)
        {
            _t = t;
            // Cliffs are sought with the largest rim, as their foot may lie far below the tile.
            // The list is filled at once, before _around shrinks to the rim that is really needed.
            // The limit of -60 is the one beyond which Face.Paint changes nothing.
            _around = new(r.Left - Side, r.Top - Above, r.Right + Side, r.Bottom + Below);
            Cliffs = [.. t.Cliffs.Where(c => c.edge.Reaches(_around, -60))];
            _above = Cliffs.Count > 0 ? Above : Back;
            Under = Cliffs.Count > 0 ? Below : 0;
            _around = new(_around.Left, r.Top - _above, _around.Right, r.Bottom + Under);
            Wide = _around.Width;
        }

        public int Wide { get; }

        /// <summary>So many rows are known below the tile.</summary>
        public int Under { get; }

        /// <summary>The cliffs that can be seen in this tile.</summary>
        public List<(Field edge, float height)> Cliffs { get; }

        public float[] Land => _land ??= Get(_t.Land);
        public float[] Lawn => _lawn ??= Get(_t.Lawn);
        public float[] Lane => _lane ??= Get(_t.Lane);
        public float[] Creek => _creek ??= Get(_t.Creek);
        public float[] Soil => _soil ??= Get(_t.Soil);
        public float[] Wood => _wood ??= Get(_t.Wood);
        public float[] Tone => _tone ??= Get(_t.Tone);
        public float[] Fine => _fine ??= Get(_t.Fine);

        /// <summary>
        /// Reads tile and rim together. The array may be longer than that area, because Take only
        /// replaces one that is too short.
        /// </summary>
        public float[] Get(Field f) => f.Pixels(_around, Take(_around.Width * _around.Height));

        /// <summary>Numbers for this tile alone. They hold what the last one left.</summary>
        public float[] Take(int size)
        {
            _pool ??= [];
            if (_used == _pool.Count)
            {
                _pool.Add([]);
            }

            if (_pool[_used].Length < size)
            {
                _pool[_used] = new float[size];
            }

            return _pool[_used++];
        }

        /// <summary>
        /// Turns a place in the tile into one in the arrays with a rim; x may start at -8 and y at
        /// -_above. In a flat tile 256 wide, (0, 0) is 24 * 272 + 8 = 6536. Subtracting Wide goes
        /// one row up.
        /// </summary>
        public int At(int x, int y) => (y + _above) * Wide + x + Side;
    }

    /// <summary>
    /// Takes r in map pixels; its upper left corner becomes (0, 0) of the bitmap, which the caller
    /// owns. The last tiles are cut short: a width of 600 gives 256, 256 and 88.
    /// </summary>
    public SKBitmap Paint(SKRectI r)
    {
        var map = new SKBitmap(new SKImageInfo(r.Width, r.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        for (int top = r.Top; top < r.Bottom; top += Tile)
        {
            for (int left = r.Left; left < r.Right; left += Tile)
            {
                var tile = new SKRectI(left, top, Math.Min(left + Tile, r.Right), Math.Min(top + Tile, r.Bottom));
                var pixels = new TilePixels(map, left - r.Left, top - r.Top);
                if (Sea.IsOpen(land, tile))
                {
                    Sea.Paint(land, tile, pixels);
                }
                else
                {
                    Paint(tile, pixels);
                }
            }
        }

        return map;
    }

    /// <summary>
    /// The faces come before the pixel loop because they scan whole columns. Each paints over the
    /// result of the one before, so the order of the cliffs matters.
    /// </summary>
    private void Paint(SKRectI r, TilePixels pixels)
    {
        var p = new Patch(land, r);
        Face[] faces = [.. p.Cliffs.Select(c => new Face(p.Get(c.edge), p, r, land, c.height))];
        for (int y = 0; y < r.Height; y++)
        {
            for (int x = 0; x < r.Width; x++)
            {
                int i = p.At(x, y);
                var c = Flat(p, i);
                foreach (var f in faces)
                {
                    c = f.Paint(c, x, y, i);
                }

                pixels.Set(x, y, c);
            }
        }
    }

    /// <summary>
    /// d is positive on land and negative in the sea. Between -1 and 8 both sea and shore are
    /// worked out, and Edge(d) sets how much of each shows. The creek comes last, so that it cuts
    /// through lawn and lanes.
    /// </summary>
    private static Vector3 Flat(Patch p, int i)
    {
        float d = p.Land[i],
            tone = p.Tone[i],
            fine = p.Fine[i];
        float mouth = Rise(-44, 16, p.Creek[i]);
        var c = d < 8 ? Sea.Colour(-d, tone, fine, 1 - mouth) : Sand;
        if (d > -1)
        {
            c = Mix(c, Shore(p, i, d, tone, fine), Edge(d));
        }

        if (d > 0)
        {
            c = Lawn(p, i, c, tone, fine);
            c = Worn(p, i, c, tone, fine);
        }
        return p.Creek[i] > -16 ? Water(p, i, c, d, fine) : c;
    }

    private static Vector3 Shore(Patch p, int i, float d, float tone, float fine)
    {
        var c = Mix(
            Mix(Sand, DarkSand, .5f * Rise(0, .8f, fine * .6f + tone * .5f)),
            PaleSand,
            .7f * Rise(0, .8f, -fine * .5f - tone * .5f)
        );
        // The noise moves the wet strip and the light line together: with fine = .5 the wet sand
        // fades out between 10 and 38, and the line lies around 35.
        c = Mix(c, WetSand, .8f * (1 - Rise(10, 32 + fine * 12, d)));
        return Mix(c, SandLight, .55f * Edge(2.6f - Math.Abs(d - 30 - fine * 10)) * Rise(-.5f, .3f, fine));
    }

    /// <summary>Grass lies on the sand like a thick carpet: shadow, earth edge, lit rim.</summary>
    private static Vector3 Lawn(Patch p, int i, Vector3 c, float tone, float fine)
    {
        // The rows above tell whether grass hangs over this pixel. If the lawn ends at row 100,
        // row 104 still finds it 4 rows up and gets dark grass; the rows below that, down to 111,
        // find it 11 rows up and show earth.
        float g = p.Lawn[i],
            w4 = p.Lawn[i - 4 * p.Wide],
            w10 = p.Lawn[i - 11 * p.Wide];
        if (g < 1)
        {
            c = Mix(c, Shade, .36f * Rise(-9, 9, p.Lawn[i - 17 * p.Wide - 5]));
            if (w10 > -3)
            {
                c = Mix(c, EarthLine, Edge(w10 + 1.6f));
                c = Mix(c, Mix(Earth, EarthLine, Rise(-.1f, .5f, fine) * .5f), Edge(w10));
            }
            c = Mix(c, GrassDark, Edge(w4 + 1.5f));
        }
        if (g <= -1)
        {
            return c;
        }

        var top = Mix(Grass, GrassShade, .62f * Rise(.02f, .75f, tone) + .14f * Rise(0, .6f, fine));
        top = Mix(top, GrassSun, .5f * Rise(.02f, .75f, -tone) + .1f * Rise(0, .6f, -fine));
        float dark = Rise(-34, 46, p.Wood[i]);
        top = Mix(top, Mix(Wood, WoodDeep, Rise(20, 120, p.Wood[i])), dark * .9f);
        return Mix(c, Mix(top, GrassRim, .85f * Edge(3.6f - g)), Edge(g));
    }

    /// <summary>Lanes and beds are worn into the grass; on sand they are only a trace.</summary>
    private static Vector3 Worn(Patch p, int i, Vector3 c, float tone, float fine)
    {
        float w = p.Lane[i] + fine * 4,
            s = p.Soil[i] + fine * 5,
            green = Rise(-2, 12, p.Lawn[i]);
        if (w > -6)
        {
            c = Mix(c, GrassDark, .8f * green * Edge(w + 4.6f) * Rise(0, 4, p.Lawn[i]));
            c = Mix(c, LaneLine, green * Edge(w + 1.6f));
            var way = Mix(Lane, LaneLight, .55f * Rise(6, 40, w) + .3f * Rise(0, .7f, -fine));
            float worn = Rise(-2, 12, p.Lawn[i]);
            // On full lawn the weight is Edge(w), a clear rim; on bare sand it is at most .5 and
            // grows slowly up to w = 30. The look 6 rows up finds the upper rim and darkens the
            // strip below it, which makes the lane look sunken.
            c = Mix(
                c,
                Mix(way, EarthLine, .42f * worn * (1 - Rise(0, 11, p.Lane[i - 6 * p.Wide] + fine * 4))),
                Edge(w) * worn + (1 - worn) * .5f * Rise(0, 30, w)
            );
        }
        if (s > -6)
        {
            c = Mix(c, GrassDark, .8f * Edge(s + 4.6f));
            c = Mix(c, EarthLine, Edge(s + 1.6f));
            c = Mix(
                c,
                Mix(Mix(Soil, SoilDark, .5f * Rise(0, .7f, fine)), EarthLine, .5f * (1 - Rise(0, 12, p.Soil[i - 6 * p.Wide]))),
                Edge(s)
            );
        }
        return c;
    }

    /// <summary>A creek lies lower than its banks: the far bank shows its earth, the near one hides the rim of the water. At the mouth it widens and melts into the sea.</summary>
    private static Vector3 Water(Patch p, int i, Vector3 c, float d, float fine)
    {
        // widen adds up to 20 near the sea and is gone at d = 130. inland takes the banks away
        // towards the mouth. far is the creek 12 rows higher: where it is outside, the earth of
        // the far bank covers the water.
        float inland = Rise(-10, 46, d),
            widen = 20 * (1 - Rise(0, 130, d)),
            w = p.Creek[i] + fine * 4 + widen,
            far = p.Creek[i - 12 * p.Wide] + fine * 4 + widen;
        c = Mix(c, GrassDark, inland * .9f * Edge(w + 10));
        c = Mix(c, Earth, inland * Edge(w + 7));
        c = Mix(c, DarkSand, inland * Edge(w + 5));
        var water = Mix(StreamRim, StreamNear, Rise(7, 15, far));
        water = Mix(water, Stream, Rise(13, 40, far));
        water = Mix(water, Foam, inland * Edge(3.5f - far + fine * 3));
        water = Mix(water, StreamRim, .8f * (1 - Rise(2, 9, w)));
        water = Mix(water, Mix(Earth, EarthLine, Rise(-6, 0, far)), inland * (1 - Edge(far)));
        water = Mix(Sea.Near, water, .35f + .65f * Rise(-30, 150, d));
        // Inland, Edge(w) is the smaller value and gives the water a sharp side. Out at sea inland
        // is 0, so the side fades over 46 pixels, and the first factor ends the stream at d = -90.
        return Mix(c, water, Rise(-90, 10, d) * Math.Min(Edge(w), inland + Rise(0, 46, w)));
    }

    /// <summary>The upright side of one high area. Columns are read from below, so that each pixel knows how high over the foot it lies.</summary>
    private sealed class Face
    {
        private readonly float[] _edge;
        /// <summary>
        /// Height of a tile pixel over its foot, 0 outside the edge; not the row count of the same
        /// name in Patch.
        /// </summary>
        private readonly float[] _above;
        private readonly float[] _rise;
        private readonly Patch _p;
        private readonly SKRectI _r;

        public Face(float[] edge, Patch p, SKRectI r, Terrain land, float height)
        {
            (this._edge, this._p, this._r) = (edge, p, r);
            _above = p.Take(r.Width * r.Height);
            _rise = p.Take(r.Width * r.Height);
            for (int x = 0; x < r.Width; x++)
            {
                float foot = r.Height + p.Under,
                    top = 0,
                    last = 0;
                for (int y = r.Height + p.Under - 1; y >= 0; y--)
                {
                    float e = edge[p.At(x, y)];
                    // Coming from below, this is the first row inside. The foot is put where the
                    // edge crosses 0 between the two rows: y = 100, e = 3 and last = -1 give
                    // 100.75. A second area higher in the column sets foot and top anew.
                    if (e > 0 && last <= 0)
                    {
                        foot = y + e / (e - last);
                        top = land.Rise(height, r.Left + x, r.Top + foot);
                    }
                    // Must come before the jump, so that rows below the tile count too.
                    last = e;
                    if (y >= r.Height)
                    {
                        continue;
                    }

                    // Outside pixels are written as well, since the pooled array holds old
                    // numbers.
                    _above[y * r.Width + x] = e > 0 ? foot - y : 0;
                    _rise[y * r.Width + x] = top;
                }
            }
        }

        public Vector3 Paint(Vector3 c, int x, int y, int i)
        {
            float e = _edge[i];
            if (e < -60)
            {
                return c;
            }

            if (e <= 0)
            { // the ground before the foot lies in shade, the one behind the top has a thin dark line
                float cast = _edge[i - 22 * _p.Wide - 8];
                return Mix(c, Shade, .34f * Rise(-14, 16, cast) * Rise(10, 80, -_p.Lane[i]));
            }
            int n = y * _r.Width + x;
            float t = _above[n],
                h = _rise[n];
            // How far the grass hangs over the top: -2 to 14 pixels. It depends on the map's x, so
            // it runs on across tiles.
            float lip =
                6 + 5 * MathF.Sin((_r.Left + x) * .19f) * MathF.Sin((_r.Left + x) * .071f + 1) + 3 * MathF.Sin((_r.Left + x) * .53f);
            if (h < 3 || t > h + 1)
            {
                return Mix(Mix(c, Grass, .1f * Rise(2, -12, _p.Lane[i])), GrassRim, h > 3 ? .8f * Edge(h + 4.5f - t) : 0);
            }

            var stone = Stone(x, y, i, t, h);
            // Reads the creek at the top of the cliff, h - t rows up: 40 rows for t = 20 and h =
            // 60. If water runs there, it falls here. The clamp to 169 keeps the look within the
            // 170 rows above the tile.
            float fall = _p.Creek[Math.Max(0, i - (int)Math.Clamp(h - t, 0, Above - 1) * _p.Wide)];
            if (fall > -6)
            {
                stone = Mix(stone, Falls(_r.Left + x, _r.Top + y, t, h, fall), Edge(fall + 3));
            }
            else
            {
                stone = Mix(stone, Mix(GrassDark, Grass, Rise(lip, 0, h - t) * .8f), Edge(lip - (h - t)));
            }

            return Mix(c, stone, Edge(e) * Edge(h - t + 1));
        }

        /// <summary>Broken rock: tall blocks with a lit plane on the left, a dark one on the right and a bright upper edge.</summary>
        private Vector3 Stone(int x, int y, int i, float t, float h)
        {
            // The foot straight below, limited so that foot + 7 stays in the array. The edge 7
            // pixels to either side shows how the wall turns, and side moves the blocks and their
            // light to suit.
            int foot = Math.Min(i + (int)t * _p.Wide, _p.At(_r.Width, _r.Height + _p.Under - 1) - 9);
            float side = Math.Clamp((_edge[foot + 7] - _edge[foot - 7]) / 14, -1, 1);
            float rough = _p.Fine[i],
                gx = (_r.Left + x) / 50f + rough * .12f,
                gy = (t + side * 20) / 66f + rough * .1f;
            int cx = (int)MathF.Floor(gx),
                cy = (int)MathF.Floor(gy);
            float best = 9,
                second = 9,
                bx = 0,
                by = 0;
            int who = 0;
            for (int b = cy - 1; b <= cy + 1; b++)
            {
                for (int a = cx - 1; a <= cx + 1; a++)
                {
                    // One number per cell: the low byte moves the block's centre sideways, the
                    // next one up or down, the third gives its tone. Odd rows are shifted by .35,
                    // so that upright joints don't line up.
                    int k = Hash(a, b);
                    float px = a + .5f + ((k & 255) / 255f - .5f) * .8f + (b & 1) * .35f,
                        py = b + .5f + ((k >> 8 & 255) / 255f - .5f) * .8f,
                        dx = gx - px,
                        dy = gy - py,
                        q = dx * dx * 1.25f + dy * dy;
                    if (q < best)
                    {
                        second = best;
                        best = q;
                        (bx, by, who) = (dx, dy, k);
                    }
                    else if (q < second)
                    {
                        second = q;
                    }
                }
            }

            // gap is 0 where two centres are equally near, which is the joint between blocks. The
            // last term of tone darkens the lower part and ends at t = 60 for h = 100.
            float gap = MathF.Sqrt(second) - MathF.Sqrt(best),
                own = (who >> 16 & 255) / 255f - .5f,
                tone = .5f + side * .2f + own * .16f - .2f * (1 - Rise(0, h * .6f, t));
            float crease = bx + by * .35f * (own > 0 ? 1 : -1) - own * .3f;
            tone += by * .14f - .15f * Edge(crease * 50) + .05f * Edge(-crease * 50); // where the two planes meet
            // The light band needs a gap between .1 and .26 and lies on the upper left only;
            // smaller gaps darken into the joint below.
            var c = Mix(Rock(tone), Rock(tone + .3f), Rise(.1f, .16f, gap) * (1 - Rise(.2f, .26f, gap)) * Rise(.02f, .24f, by - bx * .5f));
            return Mix(Rock(tone - .3f), c, Rise(.035f, .1f, gap));
        }

        private static Vector3 Falls(int x, int y, float t, float h, float inside)
        {
            float streak = MathF.Sin(x * .31f) * .5f + MathF.Sin(x * .17f + 2 + t * .01f) * .5f;
            var c = Mix(StreamNear, Foam, Rise(-.2f, .8f, streak));
            c = Mix(c, White, Rise(h * .35f, 0, t) * .85f + Rise(.55f, .9f, streak) * .6f);
            return Mix(c, White, 1 - Rise(0, 5, inside + 3));
        }

        /// <summary>
        /// A cell gives the same number in any tile, so blocks stay whole across borders. The
        /// products must wrap on overflow, as C# does by default. 24 bits remain, the three bytes
        /// that Stone reads.
        /// </summary>
        private static int Hash(int a, int b)
        {
            uint h = (uint)(a * 73856093 ^ b * 19349663) * 2654435761u;
            h ^= h >> 15;
            h *= 2246822519u;
            return (int)(h ^ h >> 13) & 0xffffff;
        }
    }
}
