namespace BrindleCove.Framework.Ui.Arranging;

/// <summary>Where the fuller rows of a grid lie.</summary>
public enum GridSortType
{
    Default = 0,

    /// <summary>At the bottom.</summary>
    ReversePyramid = 1,
}
