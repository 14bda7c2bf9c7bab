namespace BrindleCove.Framework.Ui.Animations;

/// <summary>Shows in a screen what lives on the map.</summary>
public static class BrcSkeletonUIHelper
{
    private static readonly Template<RigImage> Figure = new("Figure", b => b.New<RigImage>("Figure").Filling());

    /// <summary>A copy of the figure that fits into the rectangle.</summary>
    public static RigImage GenerateUIInstance(Rig worldSkeleton, RectTransform borders)
    {
        var figure = Figure.Create(borders);
        figure.BecomeLike(worldSkeleton);
        return figure;
    }
}
