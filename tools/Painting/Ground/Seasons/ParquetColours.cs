using System.Numerics;

namespace BrindleCove.Painting.Ground.Seasons;

/// <summary>The colours of a wooden floor under the open sky.</summary>
internal sealed record ParquetColours
{
    /// <summary>Wood from its shadows to its polish.</summary>
    public required Vector3[] Wood { get; init; }

    public required Vector3 Joint { get; init; }
    public required Vector3 Moss { get; init; }
    public required Vector3 MossLight { get; init; }
}
