namespace BrindleCove.Framework.Ui.Kit;

/// <summary>The colours of a progress bar.</summary>
public enum BarLook
{
    /// <summary>Gold on wood, in windows and lists.</summary>
    Wood,

    /// <summary>Green in a white rim, over the map.</summary>
    Map,
}

/// <summary>The parts of a progress bar. <paramref name="Mask"/> cuts off what isn't reached yet.</summary>
public sealed record BarParts(Image Track, RectMask Mask, Label Label)
{
    /// <summary>From 0 to 1, for bars that no component of their own drives.</summary>
    public void Show(float share) => Mask.Rect().AnchorMax = new(Math.Clamp(share, 0, 1), 1);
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
        var label = b.Label(root, TextStyle.On(Ink.OnWood, height * 0.69f).OneLine, "", width - 16, height).At(Align.MiddleCenter);
        label.FitFontSize = (height * 0.4f, height * 0.69f);
        return new(root, mask, label);
    }

    /// <summary>A gift that stands on a bar, at a share of its length.</summary>
    public static Image Milestone(this Builder b, BarParts bar, float share, Sprite gift, string text, float size = 76)
    {
        var disc = b.Picture(bar.Track, Pictures.Ui("round"), size).CenteredAt(Align.MiddleLeft, bar.Track.Rect().Rect.Width * share, 0);
        b.Picture(disc, gift, size * 0.6f).CenteredAt(Align.MiddleCenter, 0, 3);
        b.Label(disc, TextStyle.On(Ink.OnWood, 24), text, 120, 30).At(Align.LowerCenter, 0, -16);
        return disc;
    }

    /// <summary>A ring that fills clockwise from the top, with a picture inside. The answer is the part that fills.</summary>
    public static Image Ring(this Builder b, Component parent, Sprite picture, float size, float pictureSize)
    {
        var disc = b.Picture(parent, Pictures.Ui("round"), size * 0.81f);
        b.Picture(disc, picture, pictureSize).CenteredAt(Align.MiddleCenter, 0, 3);
        b.Picture(disc, Pictures.Ui("progress-ring-track"), size).CenteredAt(Align.MiddleCenter);
        var fill = b.Picture(disc, Pictures.Ui("progress-ring-fill"), size).CenteredAt(Align.MiddleCenter);
        fill.Kind = ImageKind.Filled;
        fill.FillDirection = FillDirection.Clockwise;
        return fill;
    }

    internal static float UnitHeight(this Sprite sprite) => sprite.Size.Y / sprite.PixelsPerUnit;
}
