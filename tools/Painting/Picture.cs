/*
 * Builds one SVG picture as text. Shapes go into a body buffer, the gradients, blurs and clips
 * they refer to go into a second one, and saving wraps both in the svg element without changing
 * either. What is added later covers what came before, so callers draw from back to front. For
 * buildings, cells of the map become points, points become four-cornered faces, and faces are
 * filled with boards, shingles or stones. Anchor and flare must be set before such points are
 * taken, because a finished point is plain text in the body and does not move afterwards.
 */
using System.Text;

namespace BrindleCove.Painting;

/// <summary>One SVG picture and the brushes that fill it. The lowest corner of the item's cells is the anchor.</summary>
public sealed class Picture(double w, double h, int cellsX = 1, int cellsY = 1, int seed = 1)
{
    /// <summary>
    /// One sequence serves the whole picture. The same seed with the same order of calls gives the
    /// same drawing; a new call in the middle shifts the numbers for whatever is drawn after it.
    /// </summary>
    public readonly Random Chance = new(seed);
    /// <summary>
    /// In the picture's own pixels. Iso measures from here, so it has to be set before a building
    /// is drawn; Text writes the value that it holds at the time of saving.
    /// </summary>
    public Point Anchor = new(w / 2, h - 12);
    private readonly StringBuilder _defs = new(),
        _body = new();
    /// <summary>
    /// Gradients, blurs and clips count with the same number, so their ids differ within a picture.
    /// Two pictures both begin at 1 and share ids.
    /// </summary>
    private int _ids;

    /// <summary>
    /// At most one decimal, and none for whole numbers: 12.34 becomes 12.3 and 3 stays 3.
    /// </summary>
    private static string N(double x) => x.ToString("0.#");

    public double Between(double a, double b) => a + (b - a) * Chance.NextDouble();

    /// <summary>One decimal is enough; longer numbers only make the file heavy.</summary>
    public string Save(double x = 0, double y = 0, double wide = 0, double high = 0) =>
        System.Text.RegularExpressions.Regex.Replace(Text(x, y, wide > 0 ? wide : w, high > 0 ? high : h), @"\d+\.\d{3,}", m =>
            N(double.Parse(m.Value))
        );

    public double Width => w;
    public double Height => h;

    /// <summary>
    /// x, y, w and h choose the visible part and hide the constructor's w and h here. The anchor is
    /// written in the coordinates of the drawing, also when x and y move the view.
    /// </summary>
    private string Text(double x, double y, double w, double h) =>
        $"""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="{N(x)} {N(y)} {N(w)} {N(h)}" width="{N(w)}" height="{N(
                h
            )}" data-anchor="{Anchor}" data-cells="{cellsX} {cellsY}">
            <defs>{_defs}</defs>
            {_body}</svg>

            """;

    /// <summary>
    /// Text goes in unescaped and in order, so it must be well-formed SVG. The brushes end up here,
    /// and later text lies on top.
    /// </summary>
    public void Raw(string s) => _body.Append(s).Append('\n');

    public void Group(string attributes, Action draw)
    {
        // The opening tag must be in the body before draw runs and the closing one after it,
        // because draw appends to the same buffer. That also lets groups nest.
        Raw($"<g {attributes}>");
        draw();
        Raw("</g>");
    }

    public void Path(string d, string fill, string more = "") => Raw($"<path d=\"{d}\" fill=\"{fill}\"{(more == "" ? "" : " " + more)}/>");

    /// <summary>
    /// A round cap is added unless 'more' names a linecap itself, since the same attribute twice
    /// would make the SVG invalid. Round caps reach half the width beyond both ends.
    /// </summary>
    public void Line(string d, string colour, double width, string more = "") =>
        Raw(
            $"<path d=\"{d}\" fill=\"none\" stroke=\"{colour}\" stroke-width=\"{N(width)}\" {(more.Contains("linecap") ? "" : "stroke-linecap=\"round\" ")}stroke-linejoin=\"round\"{(more == "" ? "" : " " + more)}/>"
        );

    /// <summary>
    /// Spreads the colours evenly: three get the offsets 0, 0.5 and 1. Math.Max keeps a single
    /// colour at 0 instead of dividing zero by zero. What follows '@' becomes the opacity of the
    /// stop.
    /// </summary>
    private string Stops(string[] c) =>
        string.Concat(
            c.Select(
                (x, i) =>
                    $"<stop offset=\"{i / (double)Math.Max(1, c.Length - 1):0.##}\" stop-color=\"{x.Split('@')[0]}\"{(x.Contains('@') ? $" stop-opacity=\"{x.Split('@')[1]}\"" : "")}/>"
            )
        );

    /// <summary>Gradients: colours may carry an opacity, "#ffffff@0.5".</summary>
    public string Linear(Point a, Point b, params string[] c)
    {
        var id = "g" + ++_ids;
        // userSpaceOnUse means that a and b are points of the picture and not fractions of the
        // filled shape. The result is a value for 'fill'.
        _defs.Append(
            $"<linearGradient id=\"{id}\" gradientUnits=\"userSpaceOnUse\" x1=\"{N(a.X)}\" y1=\"{N(a.Y)}\" x2=\"{N(b.X)}\" y2=\"{N(b.Y)}\">{Stops(c)}</linearGradient>"
        );
        return $"url(#{id})";
    }

    public string Radial(Point a, double r, params string[] c)
    {
        var id = "g" + ++_ids;
        _defs.Append(
            $"<radialGradient id=\"{id}\" gradientUnits=\"userSpaceOnUse\" cx=\"{N(a.X)}\" cy=\"{N(a.Y)}\" r=\"{N(r)}\">{Stops(c)}</radialGradient>"
        );
        return $"url(#{id})";
    }

    /// <summary>
    /// Returns a whole attribute for 'more', unlike the gradients, which return a value for 'fill'.
    /// </summary>
    public string Blur(double s)
    {
        var id = "b" + ++_ids;
        // The filter may paint half the size of the shape beyond each side; the smaller default
        // region of SVG would cut wide blurs off with a hard edge.
        _defs.Append(
            $"<filter id=\"{id}\" x=\"-50%\" y=\"-50%\" width=\"200%\" height=\"200%\"><feGaussianBlur stdDeviation=\"{N(s)}\"/></filter>"
        );
        return $"filter=\"url(#{id})\"";
    }

    public void Clip(string d, Action draw)
    {
        var id = "c" + ++_ids;
        // The outline is not painted itself. It limits what draw adds to the inside of d.
        _defs.Append($"<clipPath id=\"{id}\"><path d=\"{d}\"/></clipPath>");
        Group($"clip-path=\"url(#{id})\"", draw);
    }

    public static string Poly(params Point[] p) => "M" + string.Join("L", p) + "Z";

    /// <summary>A soft closed line through all points.</summary>
    public static string Soft(IReadOnlyList<Point> p, double tension = 1)
    {
        // Needs at least one point, as the path starts at p[0].
        var s = new StringBuilder("M" + p[0]);
        int n = p.Count;
        for (int i = 0; i < n; i++)
        {
            // The remainder wraps round the list, so the first and last points get neighbours and
            // the line closes without a corner.
            Point a = p[(i + n - 1) % n],
                b = p[i],
                c = p[(i + 1) % n],
                d = p[(i + 2) % n];
            // The curve from b to c leaves along the direction a to c and arrives along b to d, so
            // neighbouring pieces meet smoothly (a Catmull-Rom spline as Béziers). Tension 0 puts
            // the handles on the points and gives straight sides.
            s.Append($"C{b + (c - a) * (tension / 6)} {c - (d - b) * (tension / 6)} {c}");
        }
        return s + "Z";
    }

    /// <summary>
    /// Puts n points round an ellipse and moves each in or out by at most 'wobble': with .08 a
    /// radius of 100 varies from 92 to 108. Takes n random numbers.
    /// </summary>
    public string Blob(Point c, double rx, double ry, int n = 9, double wobble = .08) =>
        Soft([
            .. Enumerable
                .Range(0, n)
                .Select(i =>
                {
                    double a = i * Math.Tau / n,
                        k = 1 + Between(-wobble, wobble);
                    return c + new Point(Math.Cos(a) * rx * k, Math.Sin(a) * ry * k);
                }),
        ]);

    /// <summary>A fat leaf from its stalk to its tip.</summary>
    public static string Leaf(Point at, Point tip, double width, double bend = 0)
    {
        // Width sets how far the handles stand off, not the breadth of the leaf. With width 10 and
        // no bend, each side swells about 7.3 from the middle line, 3/8 of 9 + 10.5.
        Point d = tip - at,
            s = d.Unit.Left * width,
            m = at + d * .45 + d.Unit.Left * bend;
        // Goes out along one side of the rib and back along the other with mirrored handles, so
        // both ends are pointed. Bend shifts the two middle handles together.
        return $"M{at}C{at + d * .1 + s * .9} {m + s * 1.05} {tip}C{m - s * 1.05} {at + d * .1 - s * .9} {at}Z";
    }

    /// <summary>A ball of leaves lit from the upper left. 'shift' makes the whole ball lighter or darker.</summary>
    public void Clump(
        Point c,
        double rx,
        double ry,
        string[] ramp,
        double leaf = 15,
        double shift = 0,
        double density = 1,
        double fat = .36
    )
    {
        // The body under the leaves, a little smaller and lower than the ball, so that gaps
        // between leaves show shade and not the background. Palette.At clamps, so a strong shift
        // just ends at the darkest or lightest colour.
        Path(
            Blob(c + new Point(2, 3), rx * .93, ry * .93, 11, .05),
            Radial(
                c + new Point(-rx * .35, -ry * .45),
                rx * 1.5,
                Palette.At(ramp, .5 + shift),
                Palette.At(ramp, .25 + shift),
                Palette.At(ramp, .02 + shift)
            )
        );
        // Fewer but larger leaves for a larger 'leaf': rx 66, ry 26 and leaf 20 give 11.
        int rim = (int)((rx + ry) * 2.6 / leaf);
        for (int i = 0; i < rim; i++)
        { // dark leaves break the edge of the ball
            double a = i * Math.Tau / rim + Between(-.1, .1);
            // Leaves point outwards, drawn down by .3 as if by their weight and turned a little at
            // random. Those at the upper left get a lighter tone.
            Point u = Point.Polar(a, 1),
                at = c + new Point(u.X * rx * .86, u.Y * ry * .86),
                to = (u + new Point(0, .3) + Point.Polar(Between(0, 6.3), .3)).Unit;
            Path(
                Leaf(at - to * leaf * .4, at + to * leaf * Between(.75, 1.05), leaf * .46),
                Palette.At(ramp, .2 + shift - u.X * .1 - u.Y * .13)
            );
        }
        // Grows with the area of the ball and shrinks with the area of a leaf: rx 66, ry 26, leaf
        // 20 and density 1 give 32.
        int n = (int)(rx * ry / (leaf * leaf) * 7.5 * density);
        var leaves = new List<(double, string, string)>();
        for (int i = 0; i < n; i++)
        {
            // The root spreads the leaves evenly over the area, where a plain fraction would crowd
            // the middle. The step of 2.39996 radians is the golden angle, which keeps them from
            // lining up in spokes.
            double r = Math.Sqrt((i + .5) / n),
                a = i * 2.39996 + Between(-.3, .3);
            // Treats the place in the ellipse as a point on a half sphere: nz is 1 in the middle,
            // facing the viewer, and 0 at the edge.
            double nx = Math.Cos(a) * r,
                ny = Math.Sin(a) * r,
                nz = Math.Sqrt(Math.Max(0, 1 - r * r));
            // How far the surface faces a light from the upper left and front. y grows downwards,
            // so the negative factors favour left and up.
            double light = nx * -.48 + ny * -.66 + nz * .42;
            Point at = c + new Point(nx * rx * .9, ny * ry * .9),
                dir = (new Point(nx * 1.1, ny * .9 + .25) + Point.Polar(Between(0, 6.3), .22)).Unit;
            // Leaves near the middle point at the viewer and look up to a quarter shorter.
            double len = leaf * Between(.85, 1.2) * (1 - .25 * nz);
            leaves.Add(
                (
                    -r + Between(-.1, .1),
                    Leaf(at - dir * len * .45, at + dir * len * .7, len * fat, Between(-2, 2)),
                    Palette.At(ramp, .44 + light * .52 + shift + Between(-.07, .07))
                )
            );
        }
        // Outer leaves have the lowest keys and come first, so inner ones overlap them. The small
        // random part of the key breaks up visible rings.
        foreach (var (_, d, f) in leaves.OrderBy(l => l.Item1))
        {
            Path(d, f);
        }
    }

    /// <summary>The soft shadow on the ground; the composer draws all shadows before all items.</summary>
    public void Shadow(Point c, double rx, double ry, double strength = .42) => Group("id=\"shadow\"", () =>
        {
            // The wide part, moved to the lower right, away from the light. Opacity keeps two
            // decimals, as Save shortens numbers with three or more.
            Path(
                Blob(c + new Point(rx * .22, ry * .12), rx * 1.08, ry, 12, .05),
                Palette.Shade,
                $"opacity=\"{strength:0.##}\" {Blur(Math.Max(3, ry * .17))}"
            );
            // A smaller, tighter patch near the foot that deepens the shadow where the thing
            // touches the ground.
            Path(
                Blob(c + new Point(-rx * .04, 0), rx * .48, ry * .5, 10, .04),
                Palette.Shade,
                $"opacity=\"{strength * .7:0.##}\" {Blur(Math.Max(3, ry * .2))}"
            );
        });

    public void ShadowPath(string d, double blur, double strength = .36) =>
        Group("id=\"shadow\"", () => Path(d, Palette.Shade, $"opacity=\"{strength:0.##}\" {Blur(blur)}"));

    /// <summary>Blades of grass at the foot of things, so that nothing stands on a hard edge.</summary>
    public void Tuft(Point at, double size, string[] ramp, int n = 7, double spread = 1)
    {
        for (int i = 0; i < n; i++)
        {
            // Runs from -1 at the left blade to 1 at the right. A single blade stands in the
            // middle, which avoids dividing by n - 1 = 0.
            double k = n == 1 ? 0 : i / (n - 1d) * 2 - 1;
            // Tips spread wider than roots, so the blades fan out. Before the random factor, the
            // middle blade is 1.05 of the size high and the outermost .6.
            Point tip = at + new Point(k * size * .75 * spread, -size * (1.05 - .45 * k * k) * Between(.8, 1.1));
            Path(
                Leaf(at + new Point(k * size * .35 * spread, 0), tip, size * .13, k * 2),
                Palette.At(ramp, .55 - k * .18 + Between(-.08, .08))
            );
        }
    }

    /// <summary>
    /// A point over the ground: a cells back to the upper left (y on the map), b cells back to the upper right (x on the map), z pixels up.
    /// Flare leans walls outwards as they rise, which makes a building look like a toy.
    /// </summary>
    public Point Iso(double a, double b, double z = 0)
    {
        // One cell is 128 wide and 64 high on the picture: a = 1 goes 64 left and 32 up, b = 1
        // goes 64 right and 32 up.
        Point g = new((b - a) * 64, -(a + b) * 32);
        // Flare pushes x away from FlareX in proportion to the height: .002 at z = 100 makes
        // distances 1.2 times as wide. Heights are not changed, and at z = 0 nothing moves.
        return Anchor + new Point((g.X - FlareX) * (1 + z * Flare) + FlareX, g.Y - z);
    }

    /// <summary>
    /// The same point by the cells of the map and of data-cells: x to the upper right, y to the upper left.
    /// A FaceR runs along x and lies in the shade, a FaceL runs along y and is lit.
    /// </summary>
    public Point At(double x, double y, double z = 0) => Iso(y, x, z);

    /// <summary>
    /// Flare and FlareX act in Iso, on points; Sag and Swoop act in Quad, on faces, in pixels
    /// downwards. They hold for later calls until set again, so reset them between parts of a
    /// building.
    /// </summary>
    public double Flare,
        FlareX,
        Sag,
        Swoop;

    /// <summary>
    /// Corners go top left, top right, bottom right, bottom left, the order that Quad expects. A
    /// larger a lies further left, so a1 comes first.
    /// </summary>
    public Point[] FaceL(double a0, double a1, double b, double z0, double z1) =>
        [Iso(a1, b, z1), Iso(a0, b, z1), Iso(a0, b, z0), Iso(a1, b, z0)];

    /// <summary>
    /// Here a larger b lies further right, so b0 comes first.
    /// </summary>
    public Point[] FaceR(double b0, double b1, double a, double z0, double z1) =>
        [Iso(a, b0, z1), Iso(a, b1, z1), Iso(a, b1, z0), Iso(a, b0, z0)];

    /// <summary>
    /// A level face starting at its left corner: u follows b, and v comes forward from a1 to a0.
    /// </summary>
    public Point[] Top(double a0, double a1, double b0, double b1, double z) =>
        [Iso(a1, b0, z), Iso(a1, b1, z), Iso(a0, b1, z), Iso(a0, b0, z)];

    /// <summary>
    /// Places u (left to right) and v (top to bottom) on the face by mixing along both edges, then
    /// between them. Sag lowers the middle of the top edge by its full value and fades to nothing
    /// at the bottom; Swoop is full at v = .5 and nothing at both ends.
    /// </summary>
    public Point Quad(Point[] q, double u, double v) =>
        Point.Mix(Point.Mix(q[0], q[1], u), Point.Mix(q[3], q[2], u), v)
        + new Point(0, Sag * 4 * u * (1 - u) * (1 - v) + Swoop * 4 * v * (1 - v));

    private string Cell(Point[] q, double u0, double v0, double u1, double v1, double round)
    {
        Point[] p = [Quad(q, u0, v0), Quad(q, u1, v0), Quad(q, u1, v1), Quad(q, u0, v1)];
        var s = new StringBuilder();
        for (int i = 0; i < 4; i++)
        {
            Point a = p[i],
                l = p[(i + 3) % 4],
                r = p[(i + 1) % 4];
            // Less than half of the shorter side, so that the curves of two corners cannot meet:
            // on a side of 10 a rounding of 6 becomes 4.8.
            double k = Math.Min(round, Math.Min((l - a).Length, (r - a).Length) * .48);
            s.Append($"{(i == 0 ? "M" : "L")}{a + (l - a).Unit * k}Q{a} {a + (r - a).Unit * k}");
        }
        return s + "Z";
    }

    /// <summary>Boards on a four-cornered face (top left, top right, bottom right, bottom left). Upright boards unless 'lying'.</summary>
    public void Boards(Point[] q, int n, string[] ramp, double tone, bool lying = false, double wear = 1)
    {
        // Dark ground that shows through the joints.
        Path(Poly(q), Palette.At(ramp, tone - .38));
        // Swapping two corners turns the face, so that u runs down and v to the right, and the
        // same loop lays the boards across.
        Point[] t = lying ? [q[0], q[3], q[2], q[1]] : q;
        for (int i = 0; i < n; i++)
        {
            // Leaves 4 % of a board free on both sides: of 10 boards the first runs from .004 to
            // .096. The ends vary slightly with 'wear'.
            double a = (i + .04) / n,
                b = (i + .96) / n,
                lo = Between(0, .012) * wear,
                hi = 1 - Between(0, .012) * wear,
                k = tone + Between(-.07, .07);
            string d = Cell(t, a, lo, b, hi, 3);
            Path(d, Linear(Quad(t, .5, 0), Quad(t, .5, 1), Palette.At(ramp, k + .08), Palette.At(ramp, k), Palette.At(ramp, k - .08)));
            double e = lying ? a + .1 / n : a + .1 / n;
            Line($"M{Quad(t, e, .02)}L{Quad(t, e, .98)}", Palette.At(ramp, k + .2), 1.3, "opacity=\".8\"");
            for (int j = 0; j < 2; j++)
            {
                double u = a + (b - a) * Between(.3, .8),
                    v = Between(.05, .6);
                // Grain. The ranges keep it on its board and face: v ends at .95 at most, from .6
                // + .35.
                Line(
                    $"M{Quad(t, u, v)}Q{Quad(t, u + .06 / n, v + .12)} {Quad(t, u, v + Between(.15, .35))}",
                    Palette.At(ramp, k - .17),
                    1.2,
                    "opacity=\".7\""
                );
            }
        }
    }

    /// <summary>Rows of rounded shingles, the lowest first so that each row covers the one below.</summary>
    public void Shingles(Point[] q, int rows, int cols, string[] ramp, double tone, double round = 9)
    {
        Path(Poly(q), Palette.At(ramp, tone - .35));
        for (int r = rows - 1; r >= 0; r--)
        {
            // Odd rows move by half a shingle, so joints do not stand above each other.
            double off = r % 2 * .5;
            // Starts one before the face and goes one past it, so that shifted rows are filled up
            // to both edges.
            for (int i = -1; i < cols + 1; i++)
            {
                double a = (i + off) / cols,
                    b = (i + 1 + off) / cols;
                a = Math.Max(a, -.004);
                b = Math.Min(b, 1.004);
                // Drops slivers left by the clamping. With 10 columns an even row begins with a
                // strip of .004, below .012, while the half shingle of an odd row stays.
                if (b - a < .12 / cols)
                {
                    continue;
                }

                // Each row starts a quarter row early and ends about .12 late, so it covers the
                // head of the row below. The last one hangs over the lower edge: with 4 rows it
                // ends near 1.03.
                double top = Math.Max(0, (r - .25) / rows),
                    end = (r + 1.12 + Between(-.05, .05)) / rows,
                    k = tone + Between(-.08, .08) + (1 - r / (double)rows) * .08;
                Point A = Quad(q, a, top),
                    B = Quad(q, b, top),
                    C = Quad(q, b - .02 / cols, end),
                    D = Quad(q, a + .02 / cols, end);
                Point up = (A - D).Unit * round,
                    side = C - D;
                double rr = Math.Min(round, side.Length * .45);
                // Only the lower corners are rounded, as the row above hides the upper ones. The
                // limit in rr keeps the two curves apart on narrow shingles.
                string d = $"M{A}L{B}L{C + (B - C).Unit * rr}Q{C} {C - side.Unit * rr}L{D + side.Unit * rr}Q{D} {D + (A - D).Unit * rr}Z";
                Path(
                    d,
                    Linear(
                        Point.Mix(A, B, .5),
                        Point.Mix(C, D, .5),
                        Palette.At(ramp, k - .22),
                        Palette.At(ramp, k),
                        Palette.At(ramp, k + .12)
                    ),
                    $"stroke=\"{Palette.At(ramp, tone - .42)}\" stroke-width=\"1\""
                );
                Line(
                    $"M{D + (A - D).Unit * rr * .9 + side.Unit * 2}Q{D + side.Unit * 2.5 + (A - D).Unit * 2} {D + side.Unit * rr + (A - D).Unit * 2}L{C - side.Unit * rr + (B - C).Unit * 2}",
                    Palette.At(ramp, k + .3),
                    1.5,
                    "opacity=\".75\""
                );
            }
        }
    }

    /// <summary>Rounded stones in running bond.</summary>
    public void Masonry(Point[] q, int rows, double cols, string[] ramp, double tone)
    {
        Path(Poly(q), Palette.At(ramp, tone - .36));
        for (int r = 0; r < rows; r++)
        {
            // Odd rows begin half a stone outside the face, which shifts their joints.
            double u = r % 2 == 0 ? 0 : -.5 / cols;
            while (u < 1)
            {
                double wide = Between(.75, 1.3) / cols,
                    a = Math.Max(0, u),
                    b = Math.Min(1, u + wide);
                // Must come before the skip below, or a sliver would repeat the loop without
                // moving on. A stone is at least .75 / cols wide, so a row ends for positive cols.
                u += wide;
                if (b - a < .25 / cols)
                {
                    continue;
                }

                double k = tone + Between(-.1, .1),
                    g = .05 / cols,
                    v0 = (r + .06) / rows,
                    v1 = (r + .95) / rows;
                Path(
                    Cell(q, a + g, v0, b - g, v1, 6),
                    Linear(Quad(q, a, v0), Quad(q, b, v1), Palette.At(ramp, k + .16), Palette.At(ramp, k), Palette.At(ramp, k - .12))
                );
                Line(
                    $"M{Quad(q, a + g * 4, v0 + .12 / rows)}L{Quad(q, b - g * 6, v0 + .12 / rows)}",
                    Palette.At(ramp, k + .28),
                    1.5,
                    "opacity=\".7\""
                );
            }
        }
    }

    /// <summary>A beam or pole with a round light side.</summary>
    public void Beam(Point a, Point b, double width, string[] ramp, double tone = .5)
    {
        // Half the width, at a right angle to the beam. It is turned to the left, or upwards for a
        // level beam, so the light side does not depend on which end is a.
        Point n = (b - a).Unit.Left * (width / 2);
        if (n.X > 0 || (Math.Abs(n.X) < .01 && n.Y > 0))
        {
            n = n * -1;
        }

        // Four strokes from wide to narrow: an outline 1.2 beyond each side, the wood, the light
        // side and the shaded side.
        Line($"M{a}L{b}", Palette.At(ramp, tone - .42), width + 2.4);
        Line($"M{a}L{b}", Palette.At(ramp, tone), width);
        Line($"M{a + n * .45}L{b + n * .45}", Palette.At(ramp, tone + .24), width * .3);
        Line($"M{a - n * .6}L{b - n * .6}", Palette.At(ramp, tone - .2), width * .28, "opacity=\".8\"");
    }
}
