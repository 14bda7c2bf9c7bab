namespace BrindleCove.Engine.UI;

/// <summary>
/// A strip in the lower border of a nine-slice image that is shortened: what lies above moves down, as the face of a
/// button does when it is pressed into its lip.
/// </summary>
/// <param name="Bottom">Where the strip begins, from the lower edge of the sprite, in units.</param>
/// <param name="Top">Where it ends.</param>
/// <param name="Depth">How much is taken out of it.</param>
public readonly record struct SunkStrip(float Bottom, float Top, float Depth);
