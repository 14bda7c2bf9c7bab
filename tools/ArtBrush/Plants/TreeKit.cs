/*
 * Thin wrappers that paint many tufts or leaf clumps in one call, in argument order, so later
 * entries can cover earlier ones.
 */
namespace BrindleCove.ArtBrush.Plants;

/// <summary>Leaves of a crown and grass at the feet of trees.</summary>
public static class TreeKit
{
    public static void Feet(Picture p, params (double x, double y, double size)[] at)
    {
        foreach (var (x, y, s) in at)
        {
            // Exactly 13 still gets 5; only larger sizes get 7.
            p.Tuft(new(x, y), s, Palette.Grass, s > 13 ? 7 : 5);
        }
    }

    // ---- oaks
    public static void Leaves(Picture p, string[] ramp, double leaf, params (double x, double y, double r, double tone)[] balls)
    {
        foreach (var (x, y, r, s) in balls)
        {
            // The centre is nudged by up to 4 units on both axes, so given positions are
            // approximate.
            p.Clump(new(x + p.Between(-4, 4), y + p.Between(-4, 4)), r, r * .86, ramp, leaf, s, 1.15, .42);
        }
    }
}
