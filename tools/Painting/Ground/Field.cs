/*
 * Keeps one number for the centre of each 8-pixel cell of a map area and answers for the places
 * between them. Of fills a field from a function, Part copies a piece out of a larger one, and
 * Mask draws one with values from 0 to 1. Distance then turns such a mask, in the same array, into
 * signed pixels by way of Blur and Far. At, Uphill, Reaches and Pixels just read, so Distance has
 * to be finished before they are used.
 */
using System.Buffers;
using SkiaSharp;

namespace BrindleCove.Painting.Ground;

/// <summary>A smooth value over the whole map, one number every 8 pixels. Most fields hold the distance to an edge, inside positive.</summary>
public sealed class Field(SKRectI area)
{
    public const int Step = 8;
    private readonly int _wide = area.Width / Step,
        _high = area.Height / Step;
    private readonly float[] _v = new float[area.Width / Step * (area.Height / Step)];

    /// <summary>
    /// The function is called from several threads at once, so it must not change shared state
    /// unguarded.
    /// </summary>
    public static Field Of(SKRectI area, Func<float, float, float> value)
    {
        var f = new Field(area);
        Parallel.For(0, f._high, j =>
        {
            for (int i = 0; i < f._wide; i++)
            {
                f._v[j * f._wide + i] = value(area.Left + (i + .5f) * Step, area.Top + (j + .5f) * Step);
            }
        });
        return f;
    }

    /// <summary>The area with its corners on whole steps.</summary>
    public static SKRectI OnSteps(SKRectI area) => new(area.Left & -Step, area.Top & -Step, area.Right & -Step, area.Bottom & -Step);

    /// <summary>The same values in a smaller area, whose corners lie on steps of this one.</summary>
    public Field Part(SKRectI part)
    {
        var f = new Field(part);
        // The part must lie inside this area. The copy counts in flat positions, so a row that
        // sticks out on the right would run on into the next row.
        int left = (part.Left - area.Left) / Step,
            top = (part.Top - area.Top) / Step;
        for (int j = 0; j < f._high; j++)
        {
            Array.Copy(_v, (top + j) * _wide + left, f._v, j * f._wide, f._wide);
        }

        return f;
    }

    /// <summary>What the canvas covers, read through a bending of space, so that no line stays straight.</summary>
    public static Field Mask(SKRectI area, (Field X, Field Y)? bend, Action<SKCanvas> draw)
    {
        using var s = SKSurface.Create(new SKImageInfo(area.Width / Step, area.Height / Step, SKColorType.Gray8));
        var c = s.Canvas;
        c.Clear(SKColors.Black);
        c.Scale(1f / Step);
        c.Translate(-area.Left, -area.Top);
        draw(c);
        using var shot = s.Snapshot();
        using var map = SKBitmap.FromImage(shot);
        var f = new Field(area);
        int row = map.RowBytes,
            one = map.BytesPerPixel;
        var px = map.GetPixelSpan().ToArray();
        Parallel.For(0, f._high, j =>
        {
            for (int i = 0; i < f._wide; i++)
            {
                int at = j * f._wide + i;
                // The bend is in pixels and the grid in steps: a bend of 12 reads 1.5 cells
                // further on. Both bend fields are read at this mask's index, so they must cover
                // the same area.
                float x = i + (bend?.X._v[at] ?? 0) / Step,
                    y = j + (bend?.Y._v[at] ?? 0) / Step;
                int a = (int)MathF.Floor(x),
                    b = (int)MathF.Floor(y);
                float u = x - a,
                    w = y - b;
                float P(int p, int q) => px[Math.Clamp(q, 0, f._high - 1) * row + Math.Clamp(p, 0, f._wide - 1) * one] / 255f;
                f._v[at] = (P(a, b) * (1 - u) + P(a + 1, b) * u) * (1 - w) + (P(a, b + 1) * (1 - u) + P(a + 1, b + 1) * u) * w;
            }
        });
        return f;
    }

    /// <summary>
    /// Turns this mask into the distance in pixels to the line where it is one half, after rounding its corners. It works in place:
    /// an island has dozens of masks, each of many megabytes.
    /// </summary>
    public Field Distance(float round)
    {
        Blur(round);
        var inner = Far(c => c < .5f);
        var outer = Far(c => c >= .5f);
        Parallel.For(0, _v.Length, i =>
        { // near the line the soft mask is exact, far away the measured distance
            // A blurred straight edge climbs by about 1 / (2.5 * round) a pixel at its middle, so
            // with round 20 a value of .6 means 5 pixels inside. Far measures between cell centres
            // and the line runs about midway, hence the half step: an inside cell beside an
            // outside one gets (1 - .5) * 8 = 4.
            float c = _v[i] - .5f,
                near = c * round * 2.5f,
                far = (c >= 0 ? inner[i] - .5f : .5f - outer[i]) * Step,
                t = Math.Clamp((Math.Abs(c) - .22f) / .2f, 0, 1);
            _v[i] = near + (far - near) * t * t * (3 - 2 * t);
        });
        ArrayPool<float>.Shared.Return(inner);
        ArrayPool<float>.Shared.Return(outer);
        Blur(Step * .8f);
        return this;
    }

    /// <summary>
    /// Blurs along the rows into a spare array, then along the columns back into _v. The first pass
    /// must be complete before the second, which reads the rows above and below. Sigma is in pixels
    /// and must be above 0, or the middle weight becomes 0 / 0.
    /// </summary>
    private void Blur(float sigma)
    {
        int r = Math.Max(1, (int)MathF.Ceiling(sigma * 2.6f / Step));
        var k = Enumerable.Range(-r, 2 * r + 1).Select(i => MathF.Exp(-i * i * (float)(Step * Step) / (2 * sigma * sigma))).ToArray();
        float sum = k.Sum();
        for (int i = 0; i < k.Length; i++)
        {
            k[i] /= sum;
        }

        var a = ArrayPool<float>.Shared.Rent(_v.Length);
        Parallel.For(0, _high, j =>
        {
            for (int i = 0; i < _wide; i++)
            {
                float s = 0;
                for (int d = -r; d <= r; d++)
                {
                    s += k[d + r] * _v[j * _wide + Math.Clamp(i + d, 0, _wide - 1)];
                }

                a[j * _wide + i] = s;
            }
        });
        Parallel.For(0, _high, j =>
        {
            for (int i = 0; i < _wide; i++)
            {
                float s = 0;
                for (int d = -r; d <= r; d++)
                {
                    s += k[d + r] * a[Math.Clamp(j + d, 0, _high - 1) * _wide + i];
                }

                _v[j * _wide + i] = s;
            }
        });
        ArrayPool<float>.Shared.Return(a);
    }

    /// <summary>Steps to the nearest place that fulfils the condition (lower envelope of parabolas, first along columns, then along rows).</summary>
    /// <returns>From the pool, and maybe longer than the field.</returns>
    private float[] Far(Func<float, bool> goal)
    {
        var d = ArrayPool<float>.Shared.Rent(_v.Length);
        for (int i = 0; i < _v.Length; i++)
        {
            // These are squared steps until the roots are taken. If no cell fulfils the condition,
            // 1e9 stays and comes out as about 31,600 steps.
            d[i] = goal(_v[i]) ? 0 : 1e9f;
        }

        // After the columns d holds the squared way up or down, to which the rows add the squared
        // way sideways. Each pass keeps to its own line, so lines can run in parallel.
        Parallel.For(0, _wide, i => Pass(d, i, _wide, _high));
        Parallel.For(0, _high, j => Pass(d, j * _wide, 1, _wide));
        for (int i = 0; i < _v.Length; i++)
        {
            d[i] = MathF.Sqrt(d[i]);
        }

        return d;
    }

    /// <summary>
    /// Replaces the value at each place q by the smallest (q - p)² + f[p] over the places p of the
    /// line. The array at lists the places whose parabolas form the lower envelope, from left to
    /// right, and from[k] tells where the k-th takes over.
    /// </summary>
    private static void Pass(float[] d, int start, int stride, int n)
    {
        var f = new float[n];
        for (int q = 0; q < n; q++)
        {
            f[q] = d[start + q * stride];
        }

        var at = new int[n];
        var from = new float[n + 1];
        int k = 0;
        from[0] = float.NegativeInfinity;
        from[1] = float.PositiveInfinity;
        for (int q = 1; q < n; q++)
        {
            float s;
            // Here s is where the parabola of q sinks below the last one kept: zeros at 0 and 4
            // cross at 16 / (2 * 4) = 2. If it does so before the last one even starts, that one
            // is nowhere the lowest and is dropped.
            while ((s = (f[q] + (float)q * q - f[at[k]] - (float)at[k] * at[k]) / (2f * (q - at[k]))) <= from[k] && k > 0)
            {
                k--;
            }

            if (s <= from[k])
            {
                at[k] = q;
                continue;
            }
            at[++k] = q;
            from[k] = s;
            from[k + 1] = float.PositiveInfinity;
        }
        k = 0;
        for (int q = 0; q < n; q++)
        {
            while (from[k + 1] < q)
            {
                k++;
            }

            float t = q - at[k];
            d[start + q * stride] = t * t + f[at[k]];
        }
    }

    public float At(float x, float y)
    {
        // Numbers stand at cell centres, hence the half step: with the area starting at 0, x = 8
        // gives .5, midway between the centres 4 and 12. The clamp leaves room for the neighbour
        // at i + 1, so a field needs at least two cells each way.
        x = Math.Clamp((x - area.Left) / Step - .5f, 0, _wide - 1.001f);
        y = Math.Clamp((y - area.Top) / Step - .5f, 0, _high - 1.001f);
        int i = (int)x,
            j = (int)y,
            p = j * _wide + i;
        float u = x - i,
            w = y - j;
        return (_v[p] * (1 - u) + _v[p + 1] * u) * (1 - w) + (_v[p + _wide] * (1 - u) + _v[p + _wide + 1] * u) * w;
    }

    /// <summary>Whether anything in this part of the map lies above the level.</summary>
    public bool Reaches(SKRectI r, float level)
    {
        int Col(int x) => Math.Clamp((x - area.Left) / Step, 0, _wide - 1);
        int Row(int y) => Math.Clamp((y - area.Top) / Step, 0, _high - 1);
        for (int j = Row(r.Top); j <= Row(r.Bottom); j++)
        {
            for (int i = Col(r.Left); i <= Col(r.Right); i++)
            {
                if (_v[j * _wide + i] > level)
                {
                    return true;
                }
            }
        }

        return false;
    }

    /// <summary>The way from here towards higher values, one pixel long.</summary>
    public SKPoint Uphill(float x, float y)
    {
        // On flat ground both differences are 0, and the small addend makes the result a zero
        // vector instead of 0 / 0.
        float a = At(x + 8, y) - At(x - 8, y),
            b = At(x, y + 8) - At(x, y - 8),
            l = MathF.Sqrt(a * a + b * b) + 1e-4f;
        return new(a / l, b / l);
    }

    /// <summary>Every pixel of a part of the map, without any trace of the 8-pixel steps.</summary>
    public float[] Pixels(SKRectI r, float[]? reuse = null)
    {
        static void Weigh(float t, Span<float> w)
        {
            // Cubic B-spline weights, which add up to 1: at t = 0 they are 1/6, 4/6, 1/6 and 0.
            // The surface passes near the stored numbers, not through them, so it differs slightly
            // from At.
            w[0] = (1 - t) * (1 - t) * (1 - t) / 6;
            w[1] = (3 * t * t * t - 6 * t * t + 4) / 6;
            w[3] = t * t * t / 6;
            w[2] = 1 - w[0] - w[1] - w[3];
        }
        int size = r.Width * r.Height;
        // A buffer that is too short is replaced, so callers must use the returned array. A longer
        // one is kept, and then just its first 'size' numbers belong to r.
        var to = reuse?.Length >= size ? reuse : new float[size];
        var col = new int[r.Width];
        var wx = new float[r.Width * 4];
        Span<float> wy = stackalloc float[4];
        for (int x = 0; x < r.Width; x++)
        {
            float p = (r.Left + x + .5f - area.Left) / Step - .5f;
            int i = (int)MathF.Floor(p);
            col[x] = i;
            Weigh(p - i, wx.AsSpan(x * 4, 4));
        }
        // The leftmost pixel needs one cell before its own and the rightmost two after, which
        // makes the + 3 below.
        int first = col[0] - 1;
        var line = new float[col[^1] - first + 3];
        for (int y = 0; y < r.Height; y++)
        {
            float p = (r.Top + y + .5f - area.Top) / Step - .5f;
            int j = (int)MathF.Floor(p);
            Weigh(p - j, wy);
            Array.Clear(line);
            // The four rows are merged once for a whole line of pixels, which leaves four products
            // for each pixel instead of sixteen.
            for (int k = 0; k < 4; k++)
            {
                int row = Math.Clamp(j - 1 + k, 0, _high - 1) * _wide;
                for (int i = 0; i < line.Length; i++)
                {
                    line[i] += wy[k] * _v[row + Math.Clamp(first + i, 0, _wide - 1)];
                }
            }
            for (int x = 0, o = y * r.Width; x < r.Width; x++)
            {
                int i = col[x] - 1 - first,
                    w = x * 4;
                to[o + x] = line[i] * wx[w] + line[i + 1] * wx[w + 1] + line[i + 2] * wx[w + 2] + line[i + 3] * wx[w + 3];
            }
        }
        return to;
    }
}
