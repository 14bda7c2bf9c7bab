using SkiaSharp;

namespace BrindleCove.ContentTools.Pictures;

/// <summary>
/// Something that can be seen in the picture of a whole map. Every class that implements it takes part; it needs a constructor
/// without parameters.
/// </summary>
public interface IMapPictureLayer
{
    /// <summary>Lower ones lie under higher ones.</summary>
    int Order { get; }

    /// <summary>It is drawn only for those who ask for it in this way, as "--fog". None: always.</summary>
    string? Option { get; }

    /// <param name="canvas">Counts pixels at full zoom from the lowest corner of cell (0, 0); GroundPlan.At tells where a cell is.</param>
    void Draw(DrawnIsland island, SKCanvas canvas);
}
