/*
 * Paints an island's ground from the shore inwards, and then what grows on it. Paint lays patches,
 * sand or snow, the way, pebbles and footprints under a clip of the coast, and lifts the clip
 * before the grass, so that blades can hang over the edge. Near turns a height in the picture into
 * nearness, and sizes and gaps follow from it. Slabs leaves its outlines in _slabs, which Blades
 * and Overgrow read, so on a paved island Paint has to come before Overgrow. Bury heaps sand along
 * a line it is given and needs nothing from Paint.
 */
using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>The ground of an island in its first picture: never plain, fuller towards the viewer, and in no order.</summary>
public sealed class SceneGround(SKCanvas canvas, Func<string, Prop> art, SkyHour hour, IslandScene scene) : SceneLight(canvas, art, hour)
{
    /// <summary>Of a boot that has stood here.</summary>
    private const string Rim = "M-16 -7C-8 -11 8 -12 16 -7C22 -3 22 6 15 9C6 12 -8 10 -16 8C-21 5 -21 -4 -16 -7Z";
    private const string HeelAndSole = "M-16 -7C-11 -9 -7 -8 -6 -4L-6 4C-7 8 -12 9 -16 7C-20 4 -20 -4 -16 -7Z"
        + "M-2 -7C6 -11 16 -8 18 -3C20 3 16 8 10 8C4 8 0 6 -2 5Z";

    /// <summary>Grass on a beach grows at the foot of what is higher than this, out of the wind.</summary>
    private const float LowestShelter = 75;

    /// <summary>Outlines of the slabs of a paved way.</summary>
    private readonly List<string> _slabs = [];

    /// <summary>
    /// Floating things are left out, so they neither keep pebbles and blossoms away nor gather
    /// tufts around them.
    /// </summary>
    private readonly Thing[] _standing = [.. scene.Things.Select(Thing.Read).Where(thing => !thing.Floats)];
    private readonly Thing[] _party = [.. scene.Party.Select(Thing.Read)];
    private readonly Point[][] _tracks = [.. scene.Tracks.Select(IslandScene.Points)];

    private string Light => Hour.Glow[0][..7];

    private string Dark(double shade) => Palette.Mix(scene.Soil[^1], Hour.Shade, shade);

    public void Paint(SceneLand land)
    {
        Shore(land);
        Canvas.Save();
        using (var shape = land.CoastPath(0)) Canvas.ClipPath(shape, SKClipOperation.Intersect, true);
        Draw(p => Patches(p), 11, 10);
        if (scene.Ground is GroundKind.Beach) Draw(p => Ripples(p), 22);
        if (scene.Ground is GroundKind.Snow) Draw(p => Drifts(p), 23, 1.2f);
        if (scene.IsPaved) Draw(p => Slabs(p, land), 21);
        else if (land.HasWay) Draw(p => Way(p, land), 12);
        Draw(p => Pebbles(p, land), 14);
        Draw(p => Tracks(p), 15);
        Canvas.Restore();
        if (scene.Ground is GroundKind.Meadow) Draw(p => Blades(p, land), 13);
        else Draw(p => Tufts(p, land), 16);
        if (scene.Ground is GroundKind.Meadow) Draw(p => Blossoms(p, land), 17);
    }

    /// <summary>Shallow water, foam, and the rim of the land.</summary>
    private void Shore(SceneLand land)
    {
        var shallow = Palette.Mix(Hour.Sea[2], "#7ff0de", .6);
        Draw(p => p.Path(land.Coast(150), shallow, "opacity=\".55\""), 9, 16);
        var (wet, dry) = scene.Ground switch
        {
            GroundKind.Snow => ("#8fb4e4", "#dcecfc"),
            _ => (Palette.Mix("#d9a36c", Hour.Shade, .12), Palette.Mix("#ffdfa2", Light, .2)),
        };
        var isGreen = scene.Ground == GroundKind.Meadow;
        Draw(p =>
        {
            // Each outline covers the middle of the larger one before it, so only a rim of each
            // stays in sight: wet ground at 57 under dry at 50 leaves a rim of 7. In another order
            // the large ones would hide the small.
            p.Path(land.Coast(84, .16), "#ffffff", "opacity=\".5\"");
            p.Path(land.Coast(74, .1), Palette.Mix(shallow, Hour.Sea[3], .4), "opacity=\".7\"");
            p.Path(land.Coast(66, .12), Palette.Mix("#ffffff", Light, .2));
            p.Path(land.Coast(57, .05), wet);
            p.Path(land.Coast(50), dry);
            if (isGreen)
            {
                p.Path(land.Coast(7), Palette.Mix("#8a5a3c", scene.Soil[1], .45));
                p.Path(land.Coast(1), Palette.Mix(scene.Grass[2], scene.Soil[1], .4));
            }

            // On a meadow the soil stops at 0 and leaves the two edges above in view. Elsewhere it
            // runs out to 40, and 10 of the dry rim remain.
            p.Path(land.Coast(isGreen ? 0 : 40), p.Linear(new(0, Edge + 40), new(0, Height), scene.Soil));
        }, 10);
    }

    /// <summary>Light and shade that lie on the ground like cloth.</summary>
    private void Patches(Picture p)
    {
        for (var i = 0; i < 46; i++)
        {
            double y = p.Between(470, 1060), k = Near(y);
            var light = i % 2 == 0;
            var colour = light ? Palette.Mix(Palette.Mix(scene.Soil[0], Light, .4), scene.Soil[1], k) : Dark(.3);
            // The added 24 and 4 keep far patches from shrinking to nothing. Light ones fade
            // towards the viewer: the opacity is .38 where Near is .25, and about .1 where it is
            // 1.
            p.Path(p.Blob(new(p.Between(0, Width), y), (190 * k) + 24, (30 * k) + 4, 9, .3), colour, $"opacity=\"{(light ? .38 * (1.25 - k) : .26):0.##}\"");
        }
    }

    private void Way(Picture p, SceneLand land)
    {
        var isSnow = scene.Ground == GroundKind.Snow;
        var (edge, near, far) = isSnow ? ("#9fb6e4", "#c3d4f2", "#fff4ee") : ("#a8754c", "#dca468", "#ffe8b0");
        if (!isSnow) p.Path(land.Way(9), Palette.Mix(scene.Grass[2], scene.Soil[2], .5), "opacity=\".7\"");
        p.Path(land.Way(4), Palette.Mix(edge, scene.Soil[2], .3));
        (far, var middle, near) = (Palette.Mix(far, Light, .4), Palette.Mix(far, near, .5), Palette.Mix(near, Hour.Shade, .04));
        p.Path(land.Way(0), p.Linear(new(0, 520), new(0, Height), far, middle, near));
        if (isSnow) return;
        // The stones are strewn over a broad strip and the clip keeps those on the way. Each has a
        // darker blob a little lower, painted first, as its shadow.
        p.Clip(land.Way(-5), () =>
        {
            for (var i = 0; i < 420; i++)
            {
                double y = p.Between(500, Height), k = Near(y), r = p.Between(6, 20) * k;
                Point at = new(p.Between(200, 1720), y);
                p.Path(p.Blob(at + new Point(0, r * .22), r, r * .42, 8, .1), Palette.Mix("#b98656", Hour.Shade, .2));
                var stone = p.Linear(at - new Point(r, r), at + new Point(r, r), Palette.Mix("#fff6dc", Light, .3), "#dcb98c");
                p.Path(p.Blob(at, r, r * .4, 8, .1), stone);
            }
        });
    }

    /// <summary>Sand that the wind has combed.</summary>
    private void Ripples(Picture p)
    {
        for (var i = 0; i < 420; i++)
        {
            // The square root crowds the ripples towards the viewer: a draw of .25 already gives y
            // 765, so only a quarter of them lie in the upper half.
            double y = 450 + (630 * Math.Sqrt(p.Between(0, 1))), k = Near(y), x = p.Between(-60, Width), wide = p.Between(40, 190) * k;
            var lit = p.Between(0, 1) < .55;
            // The wave runs out along the top edge and back along a slightly lower one, which
            // closes a thin sliver about 2.5 * k thick at its middle. Under stars the lit and the
            // dark ones share one low opacity.
            p.Path(
                $"M{x} {y}q{wide * .25} {-7 * k} {wide * .5} 0t{wide * .5} 0"
                + $"q{-wide * .25} {4 * k} {-wide * .5} {2.5 * k}t{-wide * .5} {-2.5 * k}Z",
                lit ? Palette.Mix("#fffaf0", Light, .4) : Dark(.25), $"opacity=\"{(Hour.Stars > 0 ? .14 : lit ? .6 : .34)}\"");
        }

        for (var i = 0; i < 900; i++)
        {
            // The extra .3 keeps the farthest grains large enough to be seen.
            double y = p.Between(480, Height), k = Near(y) + .3;
            var grain = p.Blob(new(p.Between(0, Width), y), p.Between(.8, 2.6) * k, p.Between(.6, 1.6) * k, 5, .1);
            p.Path(grain, i % 3 == 0 ? "#fffdf4" : Dark(.3), "opacity=\".6\"");
        }
    }

    /// <summary>Each has a bright crest and a blue shadow behind it.</summary>
    private void Drifts(Picture p)
    {
        for (var i = 0; i < 64; i++)
        {
            // Each drift lies 10 lower than the last, so nearer ones are painted over those behind
            // them. Drawn at random heights, far drifts would cut into near ones.
            double y = 448 + (i / 64d * 640), k = Near(y) + .08, x = p.Between(-100, Width);
            double wide = p.Between(150, 420) * k, high = p.Between(22, 52) * k;
            var (crest, side) = (Palette.Mix("#ffffff", Light, .4), Palette.Mix("#f2f6ff", scene.Soil[1], .5));
            p.Path(
                $"M{x - wide} {y}C{x - (wide * .5)} {y - high} {x - (wide * .1)} {y - (high * 1.25)} {x + (wide * .2)} {y - high}"
                + $"S{x + (wide * .8)} {y - (high * .2)} {x + wide} {y}Q{x} {y + (high * .5)} {x - wide} {y}Z",
                p.Linear(new(0, y - (high * 1.15)), new(0, y + (high * .3)), crest, side, scene.Soil[2], scene.Soil[1] + "@0"),
                "opacity=\".85\"");
        }

        for (var i = 0; i < 260; i++)
        {
            double y = p.Between(480, Height), r = p.Between(1, 3.4) * (Near(y) + .3);
            p.Path(p.Blob(new(p.Between(0, Width), y), r, r, 5, .1), "#ffffff");
        }
    }

    /// <summary>Old stone with grass between, seen as one sees a floor: each slab is what lies nearest to its own middle.</summary>
    private void Slabs(Picture p, SceneLand land)
    {
        using var way = land.WayPath(0);
        var middles = new List<Point>();
        // The middles are strewn on the floor itself, x across and z away from the viewer, and not
        // on the picture. Rows widen with z, from .125 at .5 to about .62 at 5, so far slabs don't
        // shrink to specks. The body sets wide before the loop adds it to z.
        for (var (z, wide) = (.5, 0d); z < 9; z += wide)
        {
            wide = .07 + (.11 * z);
            for (var x = -2.2 * (z + .4); x < 2.2 * (z + .4); x += wide * 1.5)
                middles.Add(new(x + (p.Between(-.4, .4) * wide), z + (p.Between(-.3, .3) * wide)));
        }

        foreach (var middle in middles.OrderByDescending(at => at.Y))
        {
            // The second limit keeps each corner at a depth of .2 or more, since OnView divides by
            // the depth. A middle at .5 gets a reach of .3, not .55.
            var reach = Math.Min(.4 + (.3 * middle.Y), middle.Y - .2);
            Point[] square = [new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)];
            List<Point> slab = [.. square.Select(corner => middle + (corner * reach))];
            // The slab starts as a square and loses, for each neighbour close enough, all that
            // lies past the line halfway between the two middles.
            foreach (var other in middles.Where(other => other != middle && (other - middle).Length < reach * 2))
                slab = Cut(slab, Point.Mix(middle, other, .5), other - middle);
            // Corners move 12% towards the middle, which leaves the joints where Blades can grow.
            // This is done on the floor, so the joints narrow with the distance too.
            Point[] corners = [.. slab.Select(at => OnView(Point.Mix(middle, at, .88)))];
            // A slab is laid whole or not at all, by its middle, so the sides of the way come out
            // uneven.
            if (corners.Length > 2 && way.Contains((float)OnView(middle).X, (float)OnView(middle).Y)) Slab(p, corners);
        }

        // Plain perspective: twice as deep is half as far below Edge and half as far from the
        // centre. Depth .5 lies 920 below Edge, depth 9 about 51.
        Point OnView(Point at) => new((Width / 2) + (at.X * 560 / at.Y), Edge + (460 / at.Y));
    }

    /// <summary>Worn, and sunk into the meadow.</summary>
    private void Slab(Picture p, Point[] corners)
    {
        var (left, right) = (corners.Min(at => at.X), corners.Max(at => at.X));
        var (top, low, shape) = (corners.Min(at => at.Y), corners.Max(at => at.Y), Rounded(corners));
        var (near, tone) = (Near(low), p.Between(0, .3));
        var colour = Palette.Mix(Palette.Mix(Palette.Stone[4], Light, .4), tone < .15 ? "#fff6dc" : Palette.Stone[2], tone);
        // This broad line goes under the stone, which then covers its inner half; what stays
        // outside is the rim of grass.
        p.Line(shape, Palette.Mix(scene.Grass[0], Hour.Shade, .3), 4 + (9 * near), "opacity=\".7\"");
        p.Path(shape, p.Linear(new(0, top), new(0, low), Palette.Mix(colour, Light, .5), colour, Palette.Mix(colour, Palette.Stone[2], .4)));
        p.Clip(shape, () =>
        {
            for (var i = 0; i < 12; i++)
            {
                Point at = new(p.Between(left, right), p.Between(top, low));
                var worn = i % 3 == 0 ? scene.Grass[3] : i % 3 == 1 ? "#fffaf0" : Palette.Stone[2];
                p.Path(p.Blob(at, p.Between(5, 30) * near, p.Between(2, 8) * near, 8, .25), worn, "opacity=\".3\"");
            }
        });
        p.Line(shape, Palette.Mix(Palette.Stone[1], Light, .2), .8 + (1.4 * near), "opacity=\".7\"");
        // Kept in picture coordinates, each outline closed, so that all of them can be joined into
        // one path with a contour for each slab.
        _slabs.Add(shape);
    }

    /// <summary>
    /// Each corner becomes a curve that begins 30% of the way to the corner before it and ends 30%
    /// of the way to the next, with the corner as its control point. The middle 40% of a side stays
    /// straight. The indices wrap, so the first and last corners meet.
    /// </summary>
    private static string Rounded(Point[] corners) => "M" + string.Join("L", corners.SelectMany((at, i) =>
    {
        var (before, after) = (corners[(i + corners.Length - 1) % corners.Length], corners[(i + 1) % corners.Length]);
        return new[] { $"{Point.Mix(at, before, .3)}Q{at} {Point.Mix(at, after, .3)}" };
    })) + "Z";

    /// <summary>What is left of it on this side of a line.</summary>
    private static List<Point> Cut(List<Point> shape, Point on, Point away)
    {
        var rest = new List<Point>();
        for (var i = 0; i < shape.Count; i++)
        {
            var (a, b) = (shape[i], shape[(i + 1) % shape.Count]);
            double from = Beyond(a), to = Beyond(b);
            // A corner exactly on the line is kept here, and the strict test below then adds no
            // second point for it.
            if (from <= 0) rest.Add(a);
            // The side crosses the line, so the crossing becomes a corner. With from -1 and to 3
            // the share is -1 / -4, a quarter of the way from a to b.
            if (from * to < 0) rest.Add(Point.Mix(a, b, from / (from - to)));
        }

        return rest;

        // Negative on the side that is kept, zero on the line, positive towards the neighbour.
        double Beyond(Point at) => ((at.X - on.X) * away.X) + ((at.Y - on.Y) * away.Y);
    }

    /// <summary>The sea leaves them in a line along the beach, and feet push them to the sides of a way.</summary>
    private void Pebbles(Picture p, SceneLand land)
    {
        if (scene.Ground == GroundKind.Snow || scene.IsPaved) return;
        using var line = scene.Ground == GroundKind.Beach ? land.CoastPath(-64) : land.WayPath(7);
        using var edge = new SKPathMeasure(line);
        for (var d = 0f; d < edge.Length; d += (float)p.Between(3, 16))
        {
            // Two sines of different length make the pebbles come in runs with gaps between. At d
            // = 0 they add up to about .91, which is above .35, so the line begins with a run.
            if (Math.Sin(d / 83) + Math.Sin((d / 31) + 2) < .35 || !edge.GetPosition(d, out var on)) continue;
            var k = Near(on.Y);
            var at = new Point(on.X + (p.Between(-22, 22) * k), on.Y + (p.Between(-12, 12) * k));
            var r = p.Between(4, 12) * k;
            // Pebbles under one unit are dropped, which thins them out in the distance.
            if (r < 1 || !IsFree(at)) continue;
            p.Path(p.Blob(at + new Point(r * .1, r * .3), r * 1.1, r * .5, 8, .1), Hour.Shade, "opacity=\".3\"");
            var lit = Palette.Mix("#fff6ea", Light, .3);
            p.Path(p.Blob(at, r, r * .56, 8, .14), p.Linear(at - new Point(0, r), at + new Point(0, r), lit, Palette.Stone[3], Palette.Stone[2]));
        }
    }

    /// <summary>One foot after the other, and larger towards the viewer.</summary>
    private void Tracks(Picture p)
    {
        var isFaint = scene.Ground == GroundKind.Beach && Hour.Stars > 0;
        foreach (var track in scene.Tracks)
        {
            using var line = SKPath.ParseSvgPathData("M" + string.Join("L", IslandScene.Points(track)));
            using var way = new SKPathMeasure(line);
            var side = 1;
            for (var d = 0f; d < way.Length;)
            {
                if (!way.GetPositionAndTangent(d, out var at, out var along)) break;
                // The .06 keeps the stride above zero even where Near is 0: d still moves on by
                // about 2.8, and the loop ends.
                var k = Near(at.Y) + .06;
                // The foot is set off at a right angle to the track, less in height than in width
                // because the ground is seen at a slant.
                var place = new Point(at.X - (along.Y * side * 17 * k), at.Y + (along.X * side * 11 * k));
                // The 1.6 makes up for the later flattening by .62, so the boot still points along
                // the track. At 45 degrees the turn is 58, and flattening brings it back to about
                // 45.
                var (turn, deep) = (Math.Atan2(along.Y * 1.6, along.X) * 180 / Math.PI, Dark(.42));
                p.Group($"transform=\"translate({place}) scale(1 .62) rotate({turn:0.#}) scale({k * 1.5:0.###})\"", () =>
                {
                    p.Path(Rim, Palette.Mix("#ffffff", Light, .4), $"opacity=\"{(isFaint ? .3 : .75)}\" transform=\"translate(0 3)\"");
                    p.Path(HeelAndSole, deep, $"opacity=\"{(isFaint ? .45 : .7)}\"");
                });
                side = -side;
                d += (float)(46 * k);
            }
        }
    }

    /// <summary>
    /// From back to front, longer and darker towards the viewer. It stands in swathes and leaves bare places, none grows on the way, and
    /// long blades hang over all edges.
    /// </summary>
    private void Blades(Picture p, SceneLand land)
    {
        // On a paved island the lane is the slabs themselves and not the whole way, so grass also
        // comes up in the joints.
        using var lane = scene.IsPaved ? SKPath.ParseSvgPathData(string.Concat(_slabs)) : land.WayPath(3);
        using var meadow = land.CoastPath(-4);
        for (var y = 462d; y < 1150; y += .5 + (Near(y) * 1.5))
        {
            var k = LengthOfBlades(y);
            // Far rows get more tufts, as theirs are small: about 23 where k is .12, and 6 where
            // it is 1.57. The random start varies the count.
            for (var i = p.Between(0, 1); i < 11 / (.35 + k); i++)
            {
                var at = new Point(p.Between(-40, Width + 40), y);
                var swathe = Swathe(at, 0);
                // Near the viewer fewer places are bare. Where Near is 1, a swathe value of 0 or
                // more always grows; where it is 0, that takes .5.
                if (p.Between(-.9, .5) > Swathe(at, 2.4) + (Near(y) * .5)) continue;
                // The lane is tested 3 higher than the foot, so no tuft starts right below its
                // edge and grows up over it; the edge pass below sets its own there.
                if (!meadow.Contains((float)at.X, (float)y) || lane.Contains((float)at.X, (float)(y - 3))) continue;
                Tuft(p, at, k * p.Between(.5, 1.15) * (1.1 + (swathe * .35)), (int)p.Between(2, 7), swathe * .17);
            }
        }

        foreach (var (edge, step, high) in new[] { (lane, scene.IsPaved ? 19f : 9, scene.IsPaved ? .7 : 1), (meadow, 10f, 1) })
        {
            using var way = new SKPathMeasure(edge);
            do
            {
                for (var d = 0f; d < way.Length && way.GetPosition(d, out var at);)
                {
                    // d moves on before the test that skips a place, or the loop would stay there
                    // for ever.
                    d += step * (float)(p.Between(.4, 1.5) * Math.Clamp(LengthOfBlades(at.Y), .2, 1)); // or they would be dots far off
                    if (at.Y > 1100 || Near(at.Y) <= .05) continue;
                    Tuft(p, new(at.X, at.Y + 1), LengthOfBlades(at.Y) * high * p.Between(.6, 1.1), 3, .02 + (.3 * (1 - Near(at.Y))));
                }
            }
            while (way.NextContour());
        }

        // from -1 to 1, in waves that lie on the ground and so grow flatter with the distance
        double Swathe(Point at, double turn)
        {
            // Near is turned into a depth, from 6.25 at Near 0 to about .86 at 1, and the waves
            // run along that. The weights 1, .8 and .6 add up to the 2.4 it is divided by.
            var far = 1 / (Near(at.Y) + .16);
            var aside = (at.X - (Width / 2)) / 520 * far;
            return (Math.Sin((aside * 1.9) + (far * 2.3) + turn) + (.8 * Math.Sin((aside * 3.1) - (far * 3.7) + (turn * 2)))
                + (.6 * Math.Sin((aside * 5.3) + (far * 6.1) - turn))) / 2.4;
        }
    }

    /// <summary>It stands before the foot of whatever has stood there for a while, but for where one walks in.</summary>
    public void Overgrow(SceneLand land, Point[] foot) => Draw(p =>
    {
        using var lane = scene.IsPaved ? SKPath.ParseSvgPathData(string.Concat(_slabs)) : land.WayPath(3);
        for (var i = 0; i < foot.Length; i++)
        {
            var at = foot[i];
            if (lane.Contains((float)at.X, (float)at.Y) || p.Between(0, 1) < .3) continue;
            // The small step down puts the tuft in front of the foot and not behind it, and the
            // negative last value makes it a little darker.
            Tuft(p, at + new Point(0, p.Between(1, 5) * Near(at.Y)), LengthOfBlades(at.Y) * p.Between(.5, .95), (int)p.Between(2, 5), -.04);
        }
    }, (int)foot[0].X);

    /// <summary>The wind has heaped sand against whatever lies there, most at its lowest corner.</summary>
    public void Bury(Point[] foot, double size)
    {
        // Every twelfth point and the last one are enough for a soft outline. The foot needs two
        // points or more, since Crest divides by their number less one.
        Point[] line = [.. foot.Where((_, i) => i % 12 == 0 || i == foot.Length - 1)];
        var low = line.Max(at => at.Y);
        // A low, dark layer reaches 24 * size down. The heap painted over it reaches only 8 *
        // size, so the rest shows as its shadow.
        Draw(p => p.Path(Heap(.1, 24), Sand(low, .3)), 31, 7);
        Draw(p =>
        {
            p.Path(Heap(1, 8), p.Linear(new(0, low - (120 * size)), new(0, low + (10 * size)), Sand(low, .12), Sand(low, .3)));
            p.Line("M" + string.Join("L", Crest(1)), Palette.Mix(Sand(low, 0), Light, .5), 2.4, "opacity=\".8\"");
        }, 32);

        // The crest runs one way and the lower edge comes back reversed, so that together they go
        // once around the heap.
        string Heap(double high, double deep) =>
            Picture.Soft([.. Crest(high), .. line.Select(at => at + new Point(0, deep * size)).Reverse()], .9);

        IEnumerable<Point> Crest(double high) => line.Select((at, i) =>
        {
            var (t, deep) = (i / (line.Length - 1d), Math.Exp(-(low - at.Y) / (34 * size)));
            var wave = .6 + (.4 * Math.Sin((t * 15) + 1) * Math.Cos(t * 5));
            // The height is a wave plus up to 26 more at the lowest point, which falls to about a
            // third 34 * size higher up. The last factor tapers the ends: .36 at the start, 1 from
            // about t = .07 to .89, and 0 at the end.
            return at - new Point(0, ((19 * wave) + (26 * deep)) * Math.Min(1, 9 * Math.Min(t + .04, 1 - t)) * size * high);
        });

        // The tone is taken from the soil at the same height, 0 at Edge and 1 at Height, so the
        // heap matches the ground around it.
        string Sand(double y, double shade) => Palette.Mix(Palette.At(scene.Soil, (y - Edge) / (Height - Edge)), Hour.Shade, shade);
    }

    /// <summary>
    /// From .12 where Near is 0, through about .73 at .5, to 1.57 at 1.
    /// </summary>
    private double LengthOfBlades(double y) => .12 + (1.45 * Math.Pow(Near(y), 1.25));

    private void Tuft(Picture p, Point at, double k, int blades, double lighter)
    {
        // Tufts darken below y 800 and away from the sun. At y 940 and 750 to the side of it that
        // is .21 + .1, so with lighter at 0 an upright blade has a tone near .55.
        var dark = (Math.Clamp((at.Y - 800) / 280, 0, 1) * .42) + (Math.Min(1, Math.Abs(at.X - Hour.Sun.X) / 1500) * .2) - lighter;
        var wind = p.Between(-6, 8);
        for (var b = 0; b < blades; b++)
        {
            // One number sets the blade's foot, lean, bend and tone, so outer blades lean outwards
            // and are darker. The wind is drawn once, and the whole tuft bends with it.
            var aside = p.Between(-1, 1);
            Point foot = at + new Point(aside * 10 * k, p.Between(-3, 3) * k);
            var tip = foot + new Point(((aside * 13) + wind) * k, -p.Between(12, 32) * k);
            var tone = .86 - dark - (Math.Abs(aside) * .16) + p.Between(-.08, .08);
            p.Path(Picture.Leaf(foot, tip, (3.1 * k) + .5, aside * 2), Palette.At(scene.Grass, tone));
        }
    }

    /// <summary>Where little grows it keeps to whatever stands there.</summary>
    private void Tufts(Picture p, SceneLand land)
    {
        using var ground = land.CoastPath(-20);
        if (scene.Ground != GroundKind.Beach) return;
        foreach (var thing in _standing.Where(thing => thing.Name.StartsWith("world/", StringComparison.Ordinal)))
        {
            var (prop, near) = (Art(thing.Name), Near(thing.Foot.Y));
            // The prop's own height counts here, before the thing's size is applied.
            if (prop.Height < LowestShelter) continue;
            foreach (var side in new[] { -1, 1 })
            {
                // The limit is drawn anew each round, so low counts are likelier: the second tuft
                // comes three times in four, and there are never more than four.
                for (var i = 0; i < p.Between(0, 4); i++)
                {
                    var aside = prop.Width * thing.Size * p.Between(.22, .46);
                    Grow(thing.Foot + new Point(side * Math.Min(aside, 120), p.Between(-14, 8) * near), p.Between(14, 28), (int)p.Between(4, 8));
                }
            }
        }

        void Grow(Point at, double size, int blades)
        {
            // IsTrodden and not IsFree, because these tufts belong at the foot of a thing, inside
            // the very patch that IsFree keeps clear.
            if (ground.Contains((float)at.X, (float)at.Y) && !IsTrodden(at)) p.Tuft(at, size * (.1 + Near(at.Y)), scene.Grass, blades);
        }
    }

    /// <summary>They stand in drifts, and leave the way and whoever stands there alone.</summary>
    private void Blossoms(Picture p, SceneLand land)
    {
        using var lane = land.WayPath(12);
        using var ground = land.CoastPath(-14);
        string[] colours = ["#ffffff", "#fff6dc", Palette.Mix("#ffffff", scene.Grass[5], .4), "#ffd7e0"];
        for (var heap = 0; heap < 26; heap++)
        {
            double y = 480 + (590 * Math.Sqrt(p.Between(0, 1))), x = p.Between(0, Width), k = .12 + (Near(y) * .95);
            var colour = colours[heap % colours.Length];
            for (var i = 0; i < p.Between(7, 20); i++)
            {
                var (turn, far) = (p.Between(0, Math.Tau), p.Between(0, 1));
                // An even draw of the distance crowds the blossoms around the middle of the heap.
                // The spread is 130 by 30, a circle seen lying on the ground.
                var at = new Point(x + (Math.Cos(turn) * far * 130 * k), y + (Math.Sin(turn) * far * 30 * k));
                // The foot of the stem is tested, not the head, so a blossom may lean into view
                // over the way's edge.
                if (!ground.Contains((float)at.X, (float)at.Y) || lane.Contains((float)at.X, (float)at.Y) || !IsFree(at)) continue;
                var r = p.Between(3, 5.2) * k * (1.15 - (far * .4));
                var head = at - new Point(0, 10 * k);
                p.Line($"M{at}L{head}", scene.Grass[1], 1.3 * k);
                for (var leaf = 0; leaf < 5; leaf++)
                    p.Path(p.Blob(head + Point.Polar(leaf * Math.Tau / 5, r), r * .78, r * .62, 6, .05), colour);
                // Painted after the petals, to cover the place where they meet.
                p.Path(p.Blob(head, r * .6, r * .5, 6, 0), "#ffc233");
            }
        }
    }

    /// <summary>Nothing lies or stands there.</summary>
    private bool IsFree(Point at) => !IsTrodden(at)
        && !_standing.Any(thing => IsUnder(at, thing.Foot - new Point(0, 14 * thing.Size), Art(thing.Name).Width * thing.Size * .42, .34));

    /// <summary>By the party or those who came before.</summary>
    private bool IsTrodden(Point at) => _party.Any(person => IsUnder(at, person.Foot, 54 * person.Size, .3))
        || _tracks.Any(steps => steps.Zip(steps[1..]).Any(step => IsBeside(at, step.First, step.Second)));

    /// <summary>
    /// Scales the ellipse to a circle of radius 1 and measures in that. A wide of 84 and a flat of
    /// .34 reach 84 to each side, but only about 29 up and down.
    /// </summary>
    private static bool IsUnder(Point at, Point middle, double wide, double flat) =>
        new Point((at.X - middle.X) / wide, (at.Y - middle.Y) / (wide * flat)).Length < 1;

    private bool IsBeside(Point at, Point from, Point to)
    {
        var way = to - from;
        // The nearest point of the step, held between its ends. From (0, 0) to (100, 0), a place
        // at (130, 0) gives 1.3, held to 1, and so lies 30 away.
        var share = Math.Clamp((((at.X - from.X) * way.X) + ((at.Y - from.Y) * way.Y)) / ((way.X * way.X) + (way.Y * way.Y)), 0, 1);
        return (at - Point.Mix(from, to, share)).Length < 20 + (46 * Near(at.Y));
    }
}
