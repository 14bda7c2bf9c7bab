/*
 * Strews small stamps over one piece of the map, choosing them by the distances and tones that the
 * terrain gives for a place. Draw runs the layers in a fixed order, and later ones lie on top.
 * Each layer hands a callback to Scatter, which walks a grid fixed to the map, or to Along, which
 * first moves the places onto an edge. Roll makes a Chance from the grid cell and the layer, so
 * neighbouring pieces come to the same decisions about a place they share.
 */
using SkiaSharp;

namespace BrindleCove.Painting.Ground;

/// <summary>Sets the little things down. Their places hang on the map alone, never on the piece being painted.</summary>
public sealed class GroundDetails(Terrain t)
{
    private readonly record struct Chance(uint Bits)
    {
        /// <summary>
        /// Gives a number from 0 up to but not including 1, the same each time for the same n.
        /// Decisions that should not hang together need different n; 1 and 2 go to the position and
        /// 11 to the kind of stamp.
        /// </summary>
        public float Part(int n) => ((Bits * (uint)(n * 2 + 1) * 2654435761u) >> 9 & 0xffff) / 65536f;

        /// <summary>
        /// As Part stays below 1 the index stays inside: .6 with five kinds gives 3. The array must
        /// not be empty.
        /// </summary>
        public Stamp Of(Stamp[] kinds) => kinds[(int)(Part(11) * kinds.Length)];
    }

    /// <summary>
    /// The products may overflow and wrap, which is part of the mixing, and i and j may be
    /// negative.
    /// </summary>
    private static Chance Roll(int i, int j, int layer)
    {
        uint h = (uint)(i * 73856093 ^ j * 19349663 ^ layer * 83492791);
        h ^= h >> 16;
        h *= 2246822519u;
        h ^= h >> 13;
        h *= 3266489917u;
        return new(h ^ h >> 16);
    }

    /// <summary>Visits places about 'gap' apart, row by row, scattered so that no rows can be seen.</summary>
    private void Scatter(SKRectI r, int layer, float gap, Action<float, float, Chance> at)
    {
        float high = gap * .62f;
        // Places outside the piece are visited too, since a stamp set there can reach into it.
        const int rim = 110;
        for (int j = (int)Math.Floor((r.Top - rim) / high); j <= (r.Bottom + rim) / high; j++)
        {
            for (int i = (int)Math.Floor((r.Left - rim) / gap); i <= (r.Right + rim) / gap; i++)
            {
                // The seed moves in steps of 64, so layer numbers must stay below 64 to keep the
                // seeds apart. Give a new layer a number of its own, or its places will coincide
                // in pattern with another's.
                var c = Roll(i, j, layer + t.Plan.Seed * 64);
                at((i + c.Part(1) * 1.5f) * gap, (j + c.Part(2) * 1.5f) * high, c);
            }
        }
    }

    /// <summary>The same along an edge: places near it slide onto it.</summary>
    private void Along(SKRectI r, Field edge, int layer, float gap, Action<float, float, Chance> at) => Scatter(r, layer, gap, (x, y, c) =>
        {
            float d = edge.At(x, y);
            if (Math.Abs(d) > gap * .5f)
            {
                return;
            }

            // On a distance field, going d against the uphill direction leads to the zero line,
            // from either side. Where the edge bends the first step misses a little, so a second
            // one corrects it.
            var up = edge.Uphill(x, y);
            x -= up.X * d;
            y -= up.Y * d;
            d = edge.At(x, y);
            up = edge.Uphill(x, y);
            at(x - up.X * d, y - up.Y * d, c);
        });

    public void Draw(SKCanvas c, SKRectI r)
    {
        c.Save();
        // From here on the layers draw in map pixels, and the corner of r falls on the canvas
        // origin.
        c.Translate(-r.Left, -r.Top);
        Sea(c, r);
        Sand(c, r);
        Meadow(c, r);
        Lanes(c, r);
        Creeks(c, r);
        Fords(c, r);
        Edges(c, r);
        c.Restore();
    }

    private void Sea(SKCanvas c, SKRectI r)
    {
        Scatter(r, 1, 132, (x, y, q) =>
        {
            float d = t.Land.At(x, y);
            // A tone of .5 raises the chance from .1 to .45, while a negative tone leaves it at
            // .1.
            if (d < -95 && q.Part(3) < .1f + Math.Max(0, t.Tone.At(x, y) * .7f))
            {
                q.Of(GroundStamps.Waves).Draw(c, x, y, .8f + q.Part(4) * .5f, q.Part(5) < .5f);
            }
        });
        Scatter(r, 16, 420, (x, y, q) =>
        {
            if (t.Land.At(x, y) is < -70 and > -330 && q.Part(3) < .2f && t.Creek.At(x, y) < -60)
            {
                q.Of(GroundStamps.Reefs).Draw(c, x, y, .55f + q.Part(4) * .95f, q.Part(5) < .5f);
            }
        });
        Along(r, t.Land, 2, 54, (x, y, q) =>
        {
            if (t.Creek.At(x, y) > -30 || q.Part(3) < .25f)
            {
                return;
            }

            var up = t.Land.Uphill(x, y);
            // Gives 0 when land lies straight up the picture. Angles beyond a quarter turn are
            // swung round by half a turn, so land straight below gives 0 as well and the crest is
            // not set upside down.
            float turn = MathF.Atan2(up.X, -up.Y);
            if (MathF.Abs(turn) > MathF.PI / 2)
            {
                turn -= MathF.PI * MathF.Sign(turn);
            }

            // Uphill points to the land, so subtracting it moves the crest 8 to 17 pixels out to
            // sea.
            float away = 8 + q.Part(6) * 9;
            q.Of(GroundStamps.Crests).Draw(c, x - up.X * away, y - up.Y * away, .42f + q.Part(4) * .4f, q.Part(5) < .5f, turn);
        });
    }

    private void Sand(SKCanvas c, SKRectI r) => Scatter(r, 3, 44, (x, y, q) =>
        {
            float d = t.Land.At(x, y);
            if (d < 12 || t.Lawn.At(x, y) > -24 || t.Creek.At(x, y) > -20)
            {
                return;
            }

            // One number is cut into slices: .3 ripples, .5 grains, .03 pebbles, .012 finds, and
            // the rest stays bare. Within 44 pixels of the water the ripples' slice falls to the
            // grains. Dune grass uses Part(8), so it does not shift these shares.
            float k = q.Part(3);
            if (t.Lawn.At(x, y) > -70 && q.Part(8) < .12f)
            {
                q.Of(GroundStamps.Blades).Draw(c, x, y, .7f + q.Part(4) * .5f, q.Part(5) < .5f);
                return;
            } // dune grass
            if (d > 44 && k < .3f)
            {
                q.Of(GroundStamps.Ripples).Draw(c, x, y, .7f + q.Part(4) * .5f);
            }
            else if (k < .8f)
            {
                q.Of(GroundStamps.Grains[..3]).Draw(c, x, y);
            }
            else if (k < .83f)
            {
                q.Of(GroundStamps.Pebbles).Draw(c, x, y, .8f);
            }
            else if (k < .842f)
            {
                q.Of(GroundStamps.Finds).Draw(c, x, y, .8f + q.Part(4) * .4f, q.Part(5) < .5f);
            }
        });

    /// <summary>
    /// A rim of 20 asks for more than 20 pixels inside the lawn, 20 away from lanes and soil, and
    /// 26 from creeks.
    /// </summary>
    private bool Grass(float x, float y, float rim) =>
        t.Lawn.At(x, y) > rim && t.Lane.At(x, y) < -rim && t.Creek.At(x, y) < -rim - 6 && t.Soil.At(x, y) < -rim && !t.OnFace(x, y);

    private void Meadow(SKCanvas c, SKRectI r)
    {
        Scatter(r, 4, 31, (x, y, q) =>
        {
            // Clover below uses the same Fine value with the opposite sign, so it thins out where
            // tufts crowd: at .4 the chances are .82 here and .29 there.
            if (Grass(x, y, 8) && q.Part(3) < .62f + t.Fine.At(x, y) * .5f)
            {
                q.Of(GroundStamps.Tufts).Draw(c, x, y, .8f + q.Part(4) * .6f, q.Part(5) < .5f);
            }
        });
        Scatter(r, 5, 92, (x, y, q) =>
        {
            if (Grass(x, y, 14) && q.Part(3) < .45f - t.Fine.At(x, y) * .4f)
            {
                q.Of(GroundStamps.Clover).Draw(c, x, y);
            }
        });
        Scatter(r, 6, 58, (x, y, q) =>
        { // blossoms keep together in drifts of one or two colours
            // Two waves, bent by the tone, add up to between -2 and 2. The limit varies from .55
            // to 1.05 with the place, which frays the rims of the drifts.
            float drift = MathF.Sin(x / 310 + t.Tone.At(x, y) * 4) + MathF.Sin(y / 170 - t.Tone.At(x, y) * 3);
            if (drift < 1.05f - q.Part(3) * .5f || t.Wood.At(x, y) > -4 || !Grass(x, y, 20))
            {
                return;
            }

            // Reading the tone at half the coordinates makes it change half as fast, so neighbours
            // tend to share a colour. A tone of -.5 gives 8 % 6 = 2; one blossom in five takes 3
            // instead, and half of them add 6. The index reaches 11, so Blossoms needs twelve
            // entries.
            int colour = (int)(MathF.Abs(t.Tone.At(x * .5f, y * .5f)) * 17) % 6;
            GroundStamps
                .Blossoms[(colour + (q.Part(4) < .2f ? 1 : 0)) % 6 + (q.Part(6) < .5f ? 6 : 0)]
                .Draw(c, x, y, .85f + q.Part(7) * .35f, q.Part(5) < .5f);
        });
        Scatter(r, 7, 210, (x, y, q) =>
        {
            if (Grass(x, y, 18) && q.Part(3) < .3f)
            {
                q.Of(q.Part(4) < .4f ? GroundStamps.Pebbles : GroundStamps.Blades).Draw(c, x, y, .85f);
            }
        });
    }

    private void Lanes(SKCanvas c, SKRectI r)
    {
        Scatter(r, 8, 42, (x, y, q) =>
        {
            if (t.Lane.At(x, y) < 15 || t.Lawn.At(x, y) < 4 || t.OnFace(x, y))
            {
                return;
            }

            if (q.Part(3) < .5f)
            {
                q.Of(GroundStamps.Cobbles).Draw(c, x, y, .75f + q.Part(4) * .35f, q.Part(5) < .5f);
            }
            else
            {
                q.Of(GroundStamps.Grains[3..]).Draw(c, x, y);
            }
        });
        Scatter(r, 9, 40, (x, y, q) =>
        {
            if (t.Soil.At(x, y) > 20)
            {
                q.Of(q.Part(3) < .5f ? GroundStamps.Furrows : GroundStamps.Grains[3..]).Draw(c, x, y, .9f);
            }
        });
    }

    private void Creeks(SKCanvas c, SKRectI r)
    {
        Scatter(r, 10, 52, (x, y, q) =>
        {
            float w = t.Creek.At(x, y);
            if (w < 20 || t.Land.At(x, y) < 10 || t.OnFace(x, y))
            {
                return;
            }

            var up = t.Creek.Uphill(x, y);
            // Near a bank the current is turned to run along it; more than 60 pixels from it, it
            // lies level.
            float turn = w > 60 ? 0 : MathF.Atan2(up.X, -up.Y);
            if (MathF.Abs(turn) > MathF.PI / 2)
            {
                turn -= MathF.PI * MathF.Sign(turn);
            }

            if (q.Part(3) < .62f)
            {
                q.Of(GroundStamps.Currents).Draw(c, x, y, .7f + q.Part(4) * .5f, false, turn);
            }
        });
        Along(r, t.Creek, 11, 74, (x, y, q) =>
        {
            if (t.Land.At(x, y) < 70 || t.OnFace(x, y) || t.Clear.At(x, y) > 30)
            {
                return;
            }

            float k = q.Part(3);
            if (k < .3f)
            {
                q.Of(GroundStamps.Boulders).Draw(c, x, y, .6f + q.Part(4) * .5f, q.Part(5) < .5f);
            }
            else if (k < .55f)
            {
                q.Of(GroundStamps.Reeds).Draw(c, x, y + 3, .75f + q.Part(4) * .35f);
            }
        });
    }

    private void Fords(SKCanvas c, SKRectI r)
    {
        Scatter(r, 15, 40, (x, y, q) =>
        { // stepping stones where a path meets a creek
            if (t.Lane.At(x, y) > 14 && t.Creek.At(x, y) is > -4 and < 90 && !t.OnFace(x, y))
            {
                q.Of(GroundStamps.Steps).Draw(c, x, y, .9f + q.Part(4) * .4f, q.Part(5) < .5f);
            }
        });
    }

    private void Edges(SKCanvas c, SKRectI r)
    {
        Along(r, t.Lawn, 12, 34, (x, y, q) =>
        {
            if (q.Part(3) < .75f && t.Lane.At(x, y) < -4 && t.Creek.At(x, y) < -14)
            {
                q.Of(GroundStamps.Blades[..6]).Draw(c, x, y, .7f + q.Part(4) * .45f, q.Part(5) < .5f);
            }
        });
        Along(r, t.Lane, 13, 40, (x, y, q) =>
        {
            if (q.Part(3) < .5f && t.Lawn.At(x, y) > 6 && !t.OnFace(x, y))
            {
                q.Of(GroundStamps.Blades[..6]).Draw(c, x, y, .6f + q.Part(4) * .4f, q.Part(5) < .5f);
            }
        });
        foreach (var (edge, height) in t.Cliffs)
        {
            // Skips cliffs that do not come near the piece. The level fits Along, which with a gap
            // of 38 takes places up to 19 pixels outside the edge.
            if (edge.Reaches(SKRectI.Inflate(r, 60, 60), -20))
            {
                Along(r, edge, 14, 38, (x, y, q) =>
                {
                    // As y grows downwards, a negative Y means that the cliff rises up the picture
                    // and its foot faces the viewer.
                    if (edge.Uphill(x, y).Y > -.1f || t.Rise(height, x, y) < 14)
                    {
                        return; // only where the foot looks at us
                    }

                    if (t.Creek.At(x, y) > -4)
                    {
                        q.Of(GroundStamps.Spray).Draw(c, x, y + 2, .7f + q.Part(4) * .5f, q.Part(5) < .5f);
                        return;
                    }
                    // Between the spray and the dry foot a strip beside the creek stays empty.
                    if (t.Creek.At(x, y) > -30)
                    {
                        return;
                    }

                    if (q.Part(3) < .3f)
                    {
                        q.Of(GroundStamps.Boulders).Draw(c, x, y + 3, .7f + q.Part(4) * .5f, q.Part(5) < .5f);
                    }
                    else
                    {
                        q.Of(GroundStamps.Blades).Draw(c, x, y + 2, .9f + q.Part(4) * .5f, q.Part(5) < .5f);
                    }
                });
            }
        }
    }
}
