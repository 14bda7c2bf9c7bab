using BrindleCove.Engine.Graphics;

namespace BrindleCove.Engine.UI;

/// <summary>A sprite, or a plain rectangle in its colour while there is none.</summary>
public class Image : Graphic
{
    public Sprite? Sprite { get; set; }
    public ImageKind Kind { get; set; }

    /// <summary>Whether a nine-slice image draws its middle.</summary>
    public bool FillCenter { get; set; } = true;

    /// <summary>Fits the sprite into the rectangle instead of stretching it.</summary>
    public bool KeepsAspect { get; set; }

    public float FillAmount { get; set; } = 1;
    public FillDirection FillDirection { get; set; }
}
