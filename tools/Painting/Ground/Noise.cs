/*
 * Value noise: hashes the four whole-number corners around a point and blends them, so the same
 * point always gets the same value.
 */
namespace BrindleCove.Painting.Ground;

public static class Noise
{
    public static double At(double x, double y)
    { // smooth, between -1 and 1
        static double H(long a, long b)
        {
            ulong h = (ulong)(a * 374761393 + b * 668265263) * 0x9E3779B97F4A7C15;
            h ^= h >> 29;
            h *= 0xBF58476D1CE4E5B9;
            // The top 24 bits over 2^23 give 0 to just under 2, less 1.
            return (h >> 40) / (double)(1 << 23) - 1;
        }
        long i = (long)Math.Floor(x),
            j = (long)Math.Floor(y);
        double u = x - i,
            v = y - j;
        u = u * u * (3 - 2 * u);
        v = v * v * (3 - 2 * v);
        return (H(i, j) * (1 - u) + H(i + 1, j) * u) * (1 - v) + (H(i, j + 1) * (1 - u) + H(i + 1, j + 1) * u) * v;
    }
}
