namespace BrindleCove.Framework.Ui.Kit.Amounts;

/// <summary>The colours of a progress bar.</summary>
public enum BarLook
{
    /// <summary>Gold on wood, in windows and lists.</summary>
    Wood,

    /// <summary>Green in a white rim, over the map and the merge table.</summary>
    Map,
}

/// <summary>The parts of a progress bar. <paramref name="Mask"/> cuts off what isn't reached yet.</summary>
public sealed record BarParts(Image Track, RectMask Mask, Label Label)
{
    /// <summary>From 0 to 1, at once.</summary>
    public void Show(float share) => Mask.ShowShare(share);
}

/// <summary>Progress bars and what stands on them.</summary>
public static class BarBuilders
{
    /// <summary>A bar whose fill is cut by a mask. Its text is empty at first.</summary>
    public static BarParts Bar(this Builder b, Component parent, float width, float height = 42, BarLook look = BarLook.Wood)
    {
        var (track, fill, designed, margin) = look == BarLook.Wood
            ? ("bar-track", "bar-fill", 40f, 5f)
            : ("work-bar-track", "work-bar-fill", 36f, 7f);
        var scale = height / designed;
        var root = b.Slice(parent, track, width, height, scale).Named("Bar");
        root.TakesTouches = false;

        // The mask ends where the progress does; what it cuts keeps its length.
        var inner = b.Group(root, "Inner").Filling(new Insets(margin * scale));
        var mask = b.New<RectMask>("Mask", inner).Filling();
        var room = inner.Rect.Size;
        mask.CornerRadius = room.Y / 2;
        b.Slice(mask, fill, room.X, room.Y, room.Y / Pictures.Ui(fill).UnitHeight()).At(Align.MiddleLeft).TakesTouches = false;
        var label = b.Label(root, TextStyle.On(Ink.OnWood, height * 0.69f).OneLine, "", width - (height * 0.6f), height)
            .At(Align.MiddleCenter);
        label.FitFontSize = (height * 0.4f, height * 0.69f);
        return new(root, mask, label);
    }

    /// <summary>From 0 to 1, at once: the mask ends where the progress does.</summary>
    public static void ShowShare(this RectMask mask, float share) => mask.Rect().AnchorMax = new(Math.Clamp(share, 0, 1), 1);

    /// <summary>A ring round the middle of its parent that fills clockwise from the top. The answer is the part that fills.</summary>
    public static Image Ring(this Builder b, Component parent, float size)
    {
        b.Picture(parent, Pictures.Ui("progress-ring-track"), size).CenteredAt(Align.MiddleCenter);
        var fill = b.Picture(parent, Pictures.Ui("progress-ring-fill"), size).CenteredAt(Align.MiddleCenter);
        fill.Kind = ImageKind.Filled;
        return fill;
    }

    internal static float UnitHeight(this Sprite sprite) => sprite.Size.Y / sprite.PixelsPerUnit;
}
