namespace BrindleCove.Framework.Ui.Arranging;

/// <summary>Wants to keep a shape: as wide as its height asks for, and as high as its width.</summary>
public abstract class LayoutElementPreferredFitter : LayoutElement
{
    /// <summary>Width over height.</summary>
    public float AspectRatio = 1;

    /// <summary>None while there is no group that gives one.</summary>
    protected abstract float? GetCellHeight();

    protected override void MeasureHorizontal()
    {
        base.MeasureHorizontal();
        if (GetCellHeight() is not { } height) return;
        PreferredWidth = AspectRatio * height;
        PreferredHeight = ((RectTransform)Transform).Rect.Width / AspectRatio;
    }
}

/// <summary>An item of an <see cref="ItemAspectBoundGridLayout"/>.</summary>
public sealed class GridElementPreferredFitter : LayoutElementPreferredFitter
{
    protected override float? GetCellHeight() => Transform.Parent?.Object.Get<ItemAspectBoundGridLayout>()?.GetCellSize().Y;
}

/// <summary>An item of a row, as high as the row.</summary>
public sealed class HorizontalElementPreferredFitter : LayoutElementPreferredFitter
{
    protected override float? GetCellHeight() =>
        Transform.Parent is RectTransform parent && parent.Object.Get<Row>() != null ? parent.Rect.Height : null;
}
