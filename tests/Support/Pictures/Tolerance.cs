namespace BrindleCove.Support.Pictures;

/// <summary>How far two pictures may differ and still look the same. Machines round differently.</summary>
/// <param name="Share">Of the pixels that may be off.</param>
/// <param name="Step">A pixel is off if one of its channels differs by more, of 255.</param>
public sealed record Tolerance(float Share, int Step)
{
    public static Tolerance Default { get; } = new(0.005f, 24);
}
