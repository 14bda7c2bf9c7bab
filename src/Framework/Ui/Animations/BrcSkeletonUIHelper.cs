namespace BrindleCove.Framework.Ui.Animations;

/// <summary>Shows in a screen what lives on the map.</summary>
public static class BrcSkeletonUIHelper
{
    private static readonly Template<RigImage> Figure = new("Figure", b => b.New<RigImage>("Figure"));

    /// <summary>A copy of the figure that fits into the rectangle.</summary>
    public static RigImage GenerateUIInstance(Rig worldSkeleton, RectTransform borders)
    {
        var figure = Figure.Create(borders);
        FitUISkeletonIntoRect(figure, borders);
        figure.BecomeLike(worldSkeleton);
        return figure;
    }

    /// <summary>As large as the whole figure finds room, on the middle of the lower edge. Safe on none.</summary>
    public static void FitUISkeletonIntoRect(RigImage? uiSkeleton, RectTransform? borders)
    {
        if (!uiSkeleton.IsAlive() || !borders.IsAlive()) return;
        uiSkeleton.Transform.SetParent(borders, keepWorld: false);
        uiSkeleton.Filling(); // it stands there by itself
    }
}
