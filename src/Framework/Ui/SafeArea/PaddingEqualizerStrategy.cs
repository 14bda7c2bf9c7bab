namespace BrindleCove.Framework.Ui.SafeArea;

/// <summary>Between which sides the distance to the rim is made equal, so that what stands in the middle stays there.</summary>
public enum PaddingEqualizerStrategy
{
    None = 0,
    Horizontal = 1,
    Vertical = 2,
    BothAxes = 3,
}

internal static class PaddingEqualizer
{
    /// <summary>Takes the larger distance of each pair of sides for both.</summary>
    public static Rect Equalize(this Rect area, PaddingEqualizerStrategy strategy, Vector2 screen)
    {
        if (strategy is PaddingEqualizerStrategy.Horizontal or PaddingEqualizerStrategy.BothAxes)
        {
            var (left, right) = (area.X, screen.X - area.XMax);
            area = area with { X = Math.Max(left, right), Width = area.Width - Math.Abs(left - right) };
        }

        if (strategy is PaddingEqualizerStrategy.Vertical or PaddingEqualizerStrategy.BothAxes)
        {
            var (bottom, top) = (area.Y, screen.Y - area.YMax);
            area = area with { Y = Math.Max(bottom, top), Height = area.Height - Math.Abs(bottom - top) };
        }

        return area;
    }
}
