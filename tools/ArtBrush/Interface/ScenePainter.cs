/*
 * Paints an island's first picture from a scene's lists of places and things, from back to front.
 * Paint does the far and middle parts inside one layer that enriches the colours: sky, sea, ships,
 * land, woods, standing things, then air and lights. PaintNear and PaintParty are separate passes
 * outside that layer, so its colour change does not reach them. Place, Lay and the hour come from
 * the base class, and SceneGround does the land itself. The order of calls is the order of depth,
 * so moving one changes what covers what.
 */
using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>
/// The first picture of an island but for those who arrive there: the sun over the sea, its way on the water, and land that leads there.
/// </summary>
public sealed class ScenePainter(SKCanvas canvas, Func<string, Prop> art, SkyHour hour, IslandScene scene) : SceneLight(canvas, art, hour)
{
    /// <summary>A little more colour and contrast for the whole picture.</summary>
    private static readonly float[] Rich =
    [
        1.15f, -.05f, -.03f, 0, -.03f,
        -.03f, 1.12f, -.03f, 0, -.03f,
        -.03f, -.05f, 1.14f, 0, -.03f,
        0, 0, 0, 1, 0,
    ];

    public void Paint()
    {
        // The matrix works on the finished layer when it is restored. It leaves a middle grey of
        // .5 about as it is, while a grey of .1 sinks to about .08 and light tones rise.
        using var colours = new SKPaint { ColorFilter = SKColorFilter.CreateColorMatrix(Rich) };
        Canvas.SaveLayer(colours);
        new FarSky(Canvas, Hour).Paint();
        Sea();
        Mist();
        var ground = new SceneGround(Canvas, Art, Hour, scene);
        // Sorted by foot, so that a thing nearer to the viewer is drawn later and covers those
        // behind it.
        Thing[] things = [.. scene.Things.Select(Thing.Read).OrderBy(thing => thing.Foot.Y)];
        // Ships come before the land, so a coast in front of them hides part of the hull and of
        // its reflection.
        foreach (var ship in things.Where(thing => thing.Floats)) Place(ship);
        // Each land gets the same way, read anew from the scene.
        SceneLand[] lands = [.. scene.Lands.Select(land => new SceneLand(land, scene.Way, Hour.Horizon))];
        foreach (var land in lands) ground.Paint(land);
        foreach (var wood in scene.Woods) Wood(IslandScene.Words(wood));
        Aloft();
        if (scene.Ground == GroundKind.Meadow) Patches();
        // Pools of light are laid before the standing things, which therefore cover them.
        foreach (var pool in IslandScene.Read(scene.Pools)) Lamplight(new(pool[0], pool[1]), pool[2]);
        foreach (var thing in things.Where(thing => !thing.Floats))
        {
            Place(thing);
            // Grass goes over the foot of a thing just placed, and before the next one, which may
            // stand in front of it. It belongs to the last land, so a meadow with heavy things
            // needs at least one.
            if (thing.IsHeavy && scene.Ground == GroundKind.Meadow) ground.Overgrow(lands[^1], FootOf(thing));
            if (thing.IsHeavy && scene.Ground == GroundKind.Beach) ground.Bury(FootOf(thing), thing.Size);
        }

        Air();
        if (scene.Swarm != "") Fireflies(IslandScene.Points(scene.Swarm));
        // Lights come after Air, or its shade and the darkening at the bottom would dull them.
        foreach (var light in IslandScene.Read(scene.Lights)) Lantern(new(light[0], light[1]), light[2]);
        if (scene.Beam != "") Beam(IslandScene.Read(scene.Beam));
        Canvas.Restore();
    }

    /// <summary>What stands right before the viewer.</summary>
    public void PaintNear()
    {
        // These keep the order of the scene's list and are not sorted by foot as in Paint: a later
        // one covers an earlier one.
        Thing[] things = [.. scene.Near.Select(Thing.Read)];
        using (var behind = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(16, 16), Color = SKColors.White.WithAlpha(190) })
        using (var dark = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Colour(Hour.Shade), SKBlendMode.SrcIn) })
        {
            // or their darkest leaves would look like the ground, and one would seem to see it through them
            Canvas.SaveLayer(behind);
            foreach (var thing in things) Silhouette(thing, dark);
            // DstIn keeps the dark shapes only as far as the gradient is opaque: with the horizon
            // at 420 they are gone above it and whole from 680 down.
            Fill(Down(Edge, Edge + 260, (0, "#ffffff@0"), (1, "#ffffff")), SKBlendMode.DstIn); // nothing darkens the sky
            Canvas.Restore();
        }

        // The layer holds only the near things. Modulate over the full frame then darkens them and
        // leaves its empty parts empty.
        Canvas.SaveLayer();
        foreach (var thing in things) Place(thing, isNear: true);
        // By day white changes nothing at 500, and a fifth of the shade is mixed in by the bottom;
        // by night the tint is blue and much stronger.
        using var dusk = Hour.IsMoon ? Down(500, Height, (0, "#b0b4e0"), (1, "#4a5490"))
            : Down(500, Height, (0, "#ffffff"), (1, Palette.Mix("#ffffff", Hour.Shade, .2)));
        using var shade = new SKPaint { BlendMode = SKBlendMode.Modulate, Shader = dusk };
        Canvas.DrawRect(Box(0, 0, Width, Height), shade);
        Canvas.Restore();
    }

    /// <summary>The party as the game will show it, for a sketch.</summary>
    public void PaintParty()
    {
        foreach (var thing in scene.Party.Select(Thing.Read)) Place(thing);
    }

    private void Sea()
    {
        var deep = Palette.Mix(Hour.Sea[4], Hour.Shade, .3);
        (double, string)[] colours =
            [(0, Hour.Sea[0]), (.05, Hour.Sea[1]), (.15, Hour.Sea[2]), (.32, Hour.Sea[3]), (.6, Hour.Sea[4]), (1, deep)];
        using (var water = new SKPaint { Shader = Down(Edge, Height, colours) })
            Canvas.DrawRect(Box(0, Edge, Width, Height - Edge), water);
        var (white, gold) = (Hour.Glitter[0], Hour.Glitter[1]);
        Glow(new(Hour.Sun.X, Edge + 16), 520, SKBlendMode.SrcATop, white + "@0.7", gold + "@0.25", gold + "@0");
        Lay(new(Hour.Sun.X, Edge + 90), 210, 190, white + "@0.5", gold + "@0.24", gold + "@0");
        Draw(p =>
        {
            // Rows of waves lie about 2.3 apart at the horizon and about 16 at the bottom, in step
            // with the size of the waves.
            for (var y = Edge + 3; y < Height; y += 2.2 + ((y - Edge) * .021))
            {
                double near = Near(y), wide = 16 + (near * 190), high = .8 + (near * 9);
                // Halfway down, near is .5, so a wave is about 111 wide and a row gets (int)(1920
                // / 111 * 1.15) = 19 of them.
                var count = (int)(Width / wide * 1.15);
                for (var i = 0; i < count; i++)
                {
                    double x = p.Between(-60, Width), k = p.Between(.5, 1.3);
                    var off = Math.Abs(x + (wide / 2) - Hour.Sun.X) / (66 + (near * 300));
                    // Within .3 of the lane's half width a wave is always gold, beyond 1.3 never,
                    // and between them by chance, which frays the edge. At near = .5 that is 65
                    // and 281 pixels from the sun's column.
                    var isGold = off < p.Between(.3, 1.3);
                    var colour = isGold ? Palette.Mix(white, gold, p.Between(0, .8))
                        : p.Between(0, 1) < .5 ? Palette.Mix(Hour.Sea[0], Palette.Mix(Hour.Sea[2], "#7fe4dc", .5), Math.Min(1, near * 3.4))
                        : Palette.Mix(Hour.Sea[1], deep, Math.Min(1, near * 3.4));
                    // Two curves, there and back: the upper one swells more than the lower, which
                    // makes a flat lens.
                    p.Path($"M{x} {y}q{wide * k * .5} {-high * k} {wide * k} 0q{-wide * k * .5} {high * k * .35} {-wide * k} 0Z", colour,
                        $"opacity=\"{(isGold ? .95 - (near * .25) : .36):0.##}\"");
                }
            }

            // the way of the sun towards the viewer
            for (var i = 0; i < 1100; i++)
            {
                // The square crowds the glints towards the horizon: half of them fall within the
                // first 105 of the 420 pixels.
                double t = p.Between(0, 1), y = Edge + 3 + (t * t * 420), near = Near(y);
                double wide = (12 + (near * 130)) * p.Between(.35, 1.2), high = 1 + (near * 7);
                // The sum of two random numbers is most often near 0, so the glints are densest
                // right under the sun.
                var x = Hour.Sun.X + ((p.Between(-1, 1) + p.Between(-1, 1)) * (46 + (near * 330))) - (wide / 2);
                p.Path($"M{x} {y}q{wide * .5} {-high} {wide} 0q{-wide * .5} {high * .4} {-wide} 0Z",
                    Palette.Mix(white, gold, p.Between(0, .7)), $"opacity=\"{p.Between(.5, 1):0.##}\"");
            }
        }, 5);
    }

    private void Mist()
    {
        var light = Hour.Glow[0][..7];
        using var mist = new SKPaint { Shader = Down(Edge - 26, Edge + 30, (0, light + "@0"), (.5, light + "@0.6"), (1, light + "@0")) };
        Canvas.DrawRect(Box(0, Edge - 26, Width, 56), mist);
    }

    /// <summary>Trees far off: three rows, the farthest nearly lost in the air.</summary>
    private void Wood(string[] part)
    {
        // Four numbers come first, and at least one tree name has to follow, since one is picked
        // by chance from the fifth part on.
        double from = double.Parse(part[0]), to = double.Parse(part[1]), foot = double.Parse(part[2]), size = double.Parse(part[3]);
        for (var row = 0; row < 3; row++)
        {
            // The rows stand 60, 30 and 0 times the size above the foot, the farthest first, so
            // that nearer trees cover it.
            var y = foot - ((2 - row) * 30 * size);
            // At size 1 a tree right at an end has .55 of its height, one 150 further in .8, and
            // from 270 on all of it. An end at or beyond the picture's border does not count, as
            // the wood goes on there.
            for (var x = from + R(0, 60 * size); x < to; x += R(90, 210) * size)
            {
                // towards its ends a wood grows lower
                var low = Math.Min(1, .55 + (Math.Min(from <= 0 ? 999 : x - from, to >= Width ? 999 : to - x) / (600 * size)));
                var tree = "world/" + part[4 + (int)R(0, part.Length - 4)];
                Place(new(tree, new(x, y + (R(-8, 8) * size)), size * low * R(.8, 1.1), R(0, 1) < .5, false));
            }
        }
    }

    /// <summary>Gulls, and what glints in the low sun. Both stay behind whatever stands there.</summary>
    private void Aloft()
    {
        var light = Hour.Glow[0][..7];
        Draw(p =>
        {
            foreach (var bird in IslandScene.Read(scene.Birds)) Gull(p, bird[0], bird[1], bird[2]);
            // By night there are no glints, only gulls.
            for (var i = 0; i < (Hour.IsMoon ? 0 : 16); i++)
            {
                // A random share of a random reach puts more glints close to the sun than far from
                // it.
                Point at = new(Hour.Sun.X + (p.Between(-1, 1) * p.Between(80, 900)), p.Between(Edge + 20, 760));
                var r = p.Between(1.2, 3.4);
                p.Path(p.Blob(at, r * 2.4, r * 2.4, 7, 0), p.Radial(at, r * 2.4, "#fffbe0@0.95", light + "@0.5", light + "@0"));
            }
        }, (int)Hour.Sun.X); // in each picture elsewhere
    }

    private void Lantern(Point at, double reach)
    {
        Glow(at, reach, SKBlendMode.Screen, "#ffd870@0.8", "#ffb040@0.32", "#ff9a30@0.1", "#ff9a30@0");
        // A small white core, a sixth of the reach or so, over the wide glow; Screen can only
        // lighten what is there.
        Glow(at, reach * .16, SKBlendMode.Screen, "#ffffff", "#fff3b0@0.9", "#ffd860@0");
    }

    /// <summary>It grows wider and fainter, and its middle is brightest.</summary>
    private void Beam(double[][] places)
    {
        // The first place is the lamp, and the second is the far end with the full width of the
        // beam as its third number.
        Point lamp = new(places[0][0], places[0][1]), end = new(places[1][0], places[1][1]);
        var aside = (end - lamp).Unit.Left;
        // Five cones lie over each other, from the full width down to a fifth. The middle is under
        // all of them and the rim under one, hence the bright middle. At a width of 400 their
        // halves are 200, 160, 120, 80 and 40.
        foreach (var (share, strength) in new[] { (1d, .15), (.8, .13), (.6, .13), (.4, .13), (.2, .16) })
        {
            using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(9, 9) };
            Canvas.SaveLayer(soft);
            var half = aside * (places[1][2] * share / 2);
            // The corners go round the cone in order, so its sides do not cross; at the lamp each
            // cone is 14 wide.
            using var cone = SKPath.ParseSvgPathData(Picture.Poly(lamp - (aside * 7), end - half, end + half, lamp + (aside * 7)));
            using var light = new SKPaint
            {
                IsAntialias = true,
                Shader = Round(lamp, (end - lamp).Length, $"#fff6c4@{strength * 2.8:0.00}", $"#fff0ac@{strength:0.00}", "#ffeaa0@0"),
            };
            Canvas.DrawPath(cone, light);
            Canvas.Restore();
        }

        Lantern(lamp, 210);
        Lantern(lamp, 130);
    }

    /// <summary>A warm pool on the ground.</summary>
    private void Lamplight(Point middle, double reach)
    {
        Canvas.Save();
        Canvas.Translate((float)middle.X, (float)middle.Y);
        // Flattened to .44 of its width, so that the round glow seems to lie on the ground.
        Canvas.Scale((float)reach, (float)reach * .44f);
        // ColorDodge brings out the colours of the ground but leaves black black; the Screen after
        // it lifts the dark parts too.
        Glow(default, 1, SKBlendMode.ColorDodge, "#ffb84a@0.5", "#f5a838@0.44", "#d88a28@0.26", "#b87020@0");
        Glow(default, 1, SKBlendMode.Screen, "#ffb828@0.5", "#f5a820@0.32", "#e09420@0.14", "#e09420@0");
        Canvas.Restore();
    }

    /// <summary>They have just been let out. The farther they are, the smaller, and the wider apart.</summary>
    private void Fireflies(Point[] way)
    {
        const int swarm = 170;
        Glow(way[0], 300, SKBlendMode.Screen, "#ffd070@0.5", "#ffa838@0.22", "#ff9a30@0.08", "#ff9a30@0");
        // A faint trail on the same cubic curve that Along computes, so the swarm stays on it. The
        // way needs four points: start, two controls and end.
        Draw(p => p.Line($"M{way[0]}C{way[1]} {way[2]} {way[3]}", "#ffd860", 34, "opacity=\".22\""), 24, 22);
        Draw(p =>
        {
            for (var i = 0; i < swarm; i++)
            {
                // Each firefly has its own slice of the way, so there are no large gaps. At t = .5
                // the swarm is 79 wide and a firefly has .85 of its size, against 34 and 1.1 at
                // the start.
                double t = Math.Pow((i + p.Between(0, 1)) / swarm, 1.1), wide = 34 + (90 * t), near = 1.1 - (.5 * t);
                var at = Along(way, t) + new Point((p.Between(-1, 1) + p.Between(-1, 1)) * wide * .5, p.Between(-1, 1) * wide * .5);
                // One in six is much larger than the others.
                Firefly(p, at, near * (i % 6 == 0 ? p.Between(6.5, 10) : p.Between(2.2, 4.8)));
            }
        }, 23);
    }

    private static Point Along(Point[] way, double share)
    {
        // Mixing the points pairwise three times gives the point on the cubic curve: share 0 is
        // the first point, 1 the last.
        Point a = Point.Mix(way[0], way[1], share), b = Point.Mix(way[1], way[2], share), c = Point.Mix(way[2], way[3], share);
        return Point.Mix(Point.Mix(a, b, share), Point.Mix(b, c, share), share);
    }

    private static void Firefly(Picture p, Point at, double r)
    {
        // The halo is four times as wide as the body and is drawn first, so the bright body stays
        // on top.
        p.Path(p.Blob(at, r * 4, r * 4, 9, 0), p.Radial(at, r * 4, "#ffe680@0.75", "#ffc940@0.25", "#ffb030@0"));
        p.Path(p.Blob(at, r, r, 9, 0), p.Radial(at, r, "#ffffff", "#fffbd0", "#ffe070@0.9"));
    }

    /// <summary>The sun lies in patches on the ground.</summary>
    private void Patches()
    {
        var light = Hour.Glow[0][..7];
        using var soft = new SKPaint { BlendMode = SKBlendMode.Screen, ImageFilter = SKImageFilter.CreateBlur(7, 4) };
        Canvas.SaveLayer(soft);
        Draw(p =>
        {
            for (var i = 0; i < 46; i++)
            {
                // The root moves patches towards the viewer: half of them lie below 800, in a
                // range from 560 to 900. Their size shrinks with distance through k.
                double y = 560 + (340 * Math.Sqrt(p.Between(0, 1))), k = Near(y);
                var x = Hour.Sun.X + (p.Between(-1, 1) * p.Between(100, 900));
                var patch = p.Blob(new(x, y), p.Between(50, 170) * k, p.Between(12, 34) * k, 8, .3);
                p.Path(patch, Palette.Mix(light, scene.Soil[1], .8), $"opacity=\"{p.Between(.08, .2):0.##}\"");
            }
        }, 18);
        Canvas.Restore();
    }

    private void Air()
    {
        if (!Hour.IsMoon) // or it would veil what is near
            Glow(Hour.Sun, 700, SKBlendMode.Screen, Hour.Glow[1][..7] + "@0.26", Hour.Glow[1][..7] + "@0.1", Hour.Glow[1][..7] + "@0");
        // Shade gathers only far from the middle, to a fifth at 1500 pixels.
        Fill(Round(new(Hour.Sun.X, 520), 1500, Hour.Shade + "@0", Hour.Shade + "@0", Hour.Shade + "@0.2"));
        // a calm ground for the island's name: darker, but as warm as it was
        var calm = Palette.Mix("#ffffff", scene.Ground == GroundKind.Snow ? Hour.Shade : Palette.Mix(Hour.Shade, Palette.Sand[0], .7), .42);
        // White multiplies to no change, so the darkening begins at 800 and is full at the bottom
        // edge.
        Fill(Down(800, Height, (0, "#ffffff"), (1, calm)), SKBlendMode.Modulate);
    }
}
