/*
 * Places and draws the trees and bushes of the woods and the scenery named in the plan. The
 * constructor does the planning: it samples the terrain on two grids, tests how much room lies
 * above each spot, and stores the accepted plants in _trees, sorted by Y. Draw then only picks
 * those near one tile, so tiles can be drawn in any order. Grown stamps are shared by all
 * instances through Kinds.
 */
using SkiaSharp;

namespace BrindleCove.Painting.Ground;

/// <summary>
/// The backdrop between the zones: dense trees that are part of the ground and can't be cleared.
/// They never rise before walkable cells, so that the game may draw all its items over them.
/// </summary>
public sealed class Woods
{
    private readonly record struct Tree(Stamp Look, float X, float Y, float Scale, bool Mirror);

    private sealed record Kind(Stamp[] Tall, Stamp[] Low);

    private readonly List<Tree> _trees = [];

    /// <summary>
    /// AsOrdered keeps the stamps in the order of the seeds, which Kinds relies on when it picks
    /// single ones such as pine[0].
    /// </summary>
    private static Stamp[] Grow(Func<int, Picture> plant, SKColorFilter tint, params int[] seeds) =>
        [.. seeds.AsParallel().AsOrdered().Select(s => Stamp.Of(plant(s), tint))];

    /// <summary>A round bush without fruit, the filling of every wood.</summary>
    private static Picture Thicket(int seed, string[] ramp)
    {
        var p = new Picture(190, 130, 1, 1, seed) { Anchor = new(95, 112) };
        p.Shadow(new(98, 98), 72, 22);
        foreach (
            var (x, y, r, s) in new[]
            {
                (134d, 74d, 34d, -.2),
                (56, 76, 35, -.08),
                (96, 54, 40, -.05),
                (76, 88, 32, .02),
                (116, 90, 30, -.04),
            }
        )
        {
            p.Clump(new(x + p.Between(-6, 6), y + p.Between(-5, 5)), r, r * .8, ramp, 18, s, 1.1, .43);
        }

        p.Tuft(new(40, 110), 14, Palette.Grass);
        p.Tuft(new(142, 110), 13, Palette.Grass);
        return p;
    }

    /// <summary>
    /// Grown on first use and then kept. Grow finishes its array before it returns, so the filters
    /// can be disposed here. Repeated lists weight the draw: tall oak woods hold 3 + 3 oaks and 1
    /// pine, so about one tree in seven is a pine.
    /// </summary>
    private static readonly Lazy<Dictionary<string, Kind>> Kinds = new(() =>
    {
        using var far = Stamp.Tint(.84f, .93f, .97f);
        using var pale = Stamp.Tint(.9f, .95f, .96f);
        Stamp[] oak = Grow(s => Plants.Oak(s), far, 3, 8, 21),
            pine = Grow(s => Plants.Pine(s), far, 5, 12, 31),
            palm = Grow(s => Plants.Palm(s), pale, 2, 9, 17);
        Stamp[] bush = Grow(s => Thicket(s, Palette.Oak), far, 4, 15, 27),
            dark = Grow(s => Thicket(s, Palette.Pine), far, 6, 18),
            fern = Grow(s => Plants.Fern(s), pale, 4, 13);
        return new()
        {
            ["oak"] = new([.. oak, .. oak, pine[0]], [.. bush, .. bush, fern[0]]),
            ["pine"] = new([.. pine, .. pine, oak[0]], [.. dark, bush[0], fern[1]]),
            ["mixed"] = new([.. oak, .. pine], [.. bush, .. dark, .. fern]),
            ["palm"] = new([.. palm, .. palm, oak[1]], [.. bush, .. fern, .. fern]),
        };
    });

    public Woods(Terrain t, Func<string, Stamp> art)
    {
        var plan = t.Plan;
        var rnd = new Random(plan.Seed * 31);
        var woods = plan.Of("wood").Select(s => (path: s.Path(true), s.Word)).ToArray();
        const float gapX = 104,
            gapY = 52;
        // The first pass sets only tall trees; the second fills in on a finer grid with bushes,
        // and with more tall trees where the wood is no deeper than 60.
        foreach (bool under in new[] { false, true })
        {
            for (float y = t.Area.Top; y < t.Area.Bottom; y += under ? 38 : gapY)
            {
                for (float x = t.Area.Left; x < t.Area.Right; x += under ? 76 : gapX)
                {
                    // All random numbers are drawn before any test, so a rejected spot doesn't
                    // shift the ones after it.
                    float px = x + (float)rnd.NextDouble() * gapX * 1.3f,
                        py = y + (float)rnd.NextDouble() * gapY * 1.3f,
                        pick = (float)rnd.NextDouble(),
                        size = (float)rnd.NextDouble();
                    bool mirror = rnd.Next(2) == 0;
                    float inside = t.Wood.At(px, py);
                    if (inside < 4 || t.OnFace(px, py))
                    {
                        continue;
                    }

                    // The last matching wood wins. The bent edge may reach past every outline, and
                    // then the default tuple has a null word, which becomes mixed, as an empty one
                    // does.
                    string word = woods.LastOrDefault(w => w.path.Contains(px, py)).Word ?? "mixed";
                    var kind = Kinds.Value[word == "" ? "mixed" : word];
                    float room = Room(t, px, py),
                        side = -t.Clear.At(px, py);
                    bool tall = inside > 17 && room > 150 && side > 52;
                    if (under ? tall && inside > 60 : !tall)
                    {
                        continue;
                    }

                    if (room < 50)
                    {
                        continue;
                    }

                    var all = tall ? kind.Tall : kind.Low;
                    var look = all[(int)(pick * all.Length)];
                    // Limits the plant to the room above it plus 40: with room 60 and a look that
                    // rises 130, .84 is cut to 100 / 130 = .77.
                    float scale = Math.Min((tall ? .78f : .72f) + size * .24f, Math.Max(room + 40, 80) / look.Rise);
                    _trees.Add(new(look, px, py, scale, mirror));
                }
            }
        }

        foreach (var s in plan.Of("scenery"))
        {
            foreach (var q in s.Points)
            {
                var p = GroundPlan.At(q.X, q.Y);
                while (t.OnFace(p.X, p.Y + 12))
                {
                    p.Y -= 12; // nothing grows on the upright side of a cliff
                }

                // The sign of the size carries the mirroring, and 0 means full size.
                _trees.Add(new(art(s.Word), p.X, p.Y, s.Size == 0 ? 1 : Math.Abs(s.Size), s.Size < 0));
            }
        }

        // Lower plants stand nearer and must be drawn last.
        _trees.Sort((a, b) => a.Y.CompareTo(b.Y));
    }

    /// <summary>Pixels upwards to the next thing that must stay in sight: a cell where something may stand, or a cliff.</summary>
    private static float Room(Terrain t, float x, float y)
    {
        for (float up = 20; up < 380; up += 20)
        {
            if (t.Clear.At(x, y - up) > -12)
            {
                return up;
            }
            else if (t.OnFace(x, y - up))
            {
                // Near a creek the plant must stop 30 short of the cliff, elsewhere it may cover
                // 30 more: a face found at 100 gives 70 or 130.
                return t.Creek.At(x, y - up) > -30 ? up - 30 : up + 30;
            }
        }

        return 400;
    }

    public void Draw(SKCanvas c, SKRectI r)
    {
        // Plants reach upwards from their foot, so those up to 420 below the tile count, but only
        // 60 above it.
        var here = _trees.Where(q => q.X > r.Left - 260 && q.X < r.Right + 260 && q.Y > r.Top - 60 && q.Y < r.Bottom + 420).ToArray();
        c.Save();
        c.Translate(-r.Left, -r.Top);
        // All shadows go first, so none falls across a plant already drawn.
        foreach (var q in here)
        {
            q.Look.DrawShadow(c, q.X, q.Y, q.Scale, q.Mirror);
        }

        foreach (var q in here)
        {
            q.Look.Draw(c, q.X, q.Y, q.Scale, q.Mirror);
        }

        c.Restore();
    }
}
