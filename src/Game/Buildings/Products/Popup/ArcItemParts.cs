using BrindleCove.Framework.Ui.Widgets;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>A round token that hangs over something on the map and can be dragged onto it.</summary>
/// <param name="Root">What the finger touches.</param>
/// <param name="Picture">Icon and its grey twin; it rises under the finger.</param>
/// <param name="Icon">What it is.</param>
/// <param name="GrayIcon">The same when it can't be had.</param>
/// <param name="Amount">How many the player has.</param>
/// <param name="Lock">A plate below, while it can't be had.</param>
/// <param name="LockText">On that plate.</param>
/// <param name="Tag">A plate on the side away from the arrow: what it does.</param>
/// <param name="Chosen">Light and a golden rim.</param>
/// <param name="Arrow">Points at the thing.</param>
public sealed record ArcItemParts(
    RectTransform Root, RectTransform Picture, Image Icon, Image GrayIcon, Label Amount, SceneObject Lock, Label LockText, Label Tag,
    SceneObject Chosen,
    RectTransform Arrow)
{
    public void ShowTag(string text)
    {
        Tag.Text = text;
        Tag.Transform.Parent!.Object.SetActive(text != "");
    }

    /// <summary>Coloured, or grey because there is none.</summary>
    public void ShowAvailable(bool isAvailable)
    {
        Icon.Object.SetActive(isAvailable);
        GrayIcon.Object.SetActive(!isAvailable);
        ShowChosen(isAvailable);
    }

    public void ShowChosen(bool isChosen)
    {
        Chosen.SetActive(isChosen);
        Arrow.Object.SetActive(isChosen);
    }

    /// <summary>Turns the arrow towards a place, given as that of the token is. The tag is seen on the other side.</summary>
    public void PointAt(Vector2 place)
    {
        var way = place - Root.AnchoredPosition;
        Turn(Arrow, way, Root.SizeDelta.Y);
        var plate = (RectTransform)Tag.Transform.Parent!;
        if (way.Y > 0) plate.CenteredAt(Align.LowerCenter, 0, -ArcBuilders.TagBelow);
        else plate.CenteredAt(Align.UpperCenter, 0, ArcBuilders.TagAbove);
    }

    /// <param name="arrow">Of a token.</param>
    /// <param name="way">Where it shall point.</param>
    /// <param name="size">Of the token.</param>
    internal static void Turn(RectTransform arrow, Vector2 way, float size)
    {
        way = Vector2.Normalize(way);
        arrow.AnchoredPosition = (way * ((size / 2) + ArcBuilders.ArrowGap)) + new Vector2(0, size / 2);
        arrow.LocalEulerAngles = new(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)) + 90);
    }

    /// <summary>Off while its copy is under the finger.</summary>
    public void ShowPicture(bool isShown)
    {
        Picture.Object.SetActive(isShown);
        Amount.Object.SetActive(isShown);
        ShowChosen(isShown);
    }
}

/// <summary>While it is shown, the ring round it is grey, too.</summary>
internal sealed class GreyTwin : Component
{
    public Image Ring { get; set; } = null!; // set by the builder

    protected override void OnEnable() => Ring.ShowGrey(opacity: 1);
    protected override void OnDisable() => Ring.ShowGrey(false);
}

/// <summary>What hangs over things on the map while the player decides what to do with them.</summary>
public static class ArcBuilders
{
    public const float ItemSize = 142;
    internal const float ArrowGap = 34;
    internal const float TagAbove = 4;

    /// <summary>The amount stays free.</summary>
    internal const float TagBelow = 28;
    private const float IconShare = 0.62f;
    private const float ArrowSize = 60;

    /// <summary>With everything hidden that it may show.</summary>
    public static ArcItemParts ArcItem(this Builder b, string name, float size = ItemSize)
    {
        var root = b.New<RectTransform>(name).Sized(size, size);
        var ring = b.Picture(root, Pictures.Ui("round"), size).CenteredAt(Align.MiddleCenter);
        ring.TakesTouches = true;
        var chosen = b.Group(root, "Chosen").Filling();
        b.Glow(chosen, size * 0.86f).CenteredAt(Align.MiddleCenter);
        b.Picture(chosen, Pictures.Ui("round"), size).CenteredAt(Align.MiddleCenter); // once more, over the light
        b.Picture(chosen, Pictures.Ui("progress-ring-fill"), size * 1.06f).CenteredAt(Align.MiddleCenter, 0, 2);

        var picture = b.Group(root, "Picture").Sized(size, size).CenteredAt(Align.MiddleCenter);
        var icon = b.Picture(picture, null, size * IconShare).CenteredAt(Align.MiddleCenter, 0, 4);
        var gray = b.Picture(picture, null, size * IconShare).CenteredAt(Align.MiddleCenter, 0, 4);
        gray.ShowGrey();
        gray.Object.Add<GreyTwin>().Ring = ring;
        gray.Object.SetActive(false);
        var amount = b.Label(root, TextStyle.Amount.OneLine, "", 90, 44).CenteredAt(Align.LowerRight, -20, 24);

        var padlock = b.Group(root, "Lock").Filling();
        var lockText = b.Plate(padlock, 138).CenteredAt(Align.LowerCenter, 0, 2);
        var tag = b.Plate(root, 110).CenteredAt(Align.UpperCenter, 0, TagAbove);
        padlock.Object.SetActive(false);
        tag.Object.SetActive(false);

        var arrow = b.Picture(root, Pictures.Ui("guide-arrow"), ArrowSize).CenteredAt(Align.LowerCenter, 0, -ArrowGap);
        chosen.Object.SetActive(false);
        arrow.Object.SetActive(false);
        return new(
            root, picture, icon, gray, amount, padlock.Object, lockText.Object.GetBelow<Label>(inactive: true)!,
            tag.Object.GetBelow<Label>(inactive: true)!,
            chosen.Object, arrow.RectTransform);
    }

    /// <summary>A small dark plate with a short word.</summary>
    public static Image Plate(this Builder b, Component parent, float width)
    {
        var plate = b.Slice(parent, "tooltip", width, 48, 0.5f);
        plate.TakesTouches = false;
        b.Label(plate, TextStyle.On(Ink.OnCounter, 25).OneLine, "", width - 16, 34).CenteredAt(Align.MiddleCenter, 0, 3);
        return plate;
    }

    /// <summary>Lets a token rise under the finger.</summary>
    public static SlidyItem Slidy(this ArcItemParts parts)
    {
        var slidy = parts.Root.Object.Add<SlidyItem>();
        (slidy.SlidyTransform, slidy.Icon) = (parts.Picture, parts.Icon.Object);
        return slidy;
    }

    /// <summary>Marks a part of a ring above a place, in whose middle things hang.</summary>
    /// <param name="b">Builds it.</param>
    /// <param name="parent">The place.</param>
    /// <param name="radius">How far they are from it.</param>
    public static CircularPositionProvider Arc(this Builder b, Component parent, float radius)
    {
        const float halfAngle = 67.5f; // four things stand 45 degrees apart
        const float thickness = 80;
        var arc = b.Group(parent, "Arc").Sized(0, 0).Object.Add<CircularPositionProvider>();
        arc.Transform.LocalEulerAngles = new(0, 0, 90);
        (arc.TopLeftPoint, arc.TopRightPoint) = (Point(halfAngle, -1), Point(halfAngle, 1));
        (arc.BottomLeftPoint, arc.BottomRightPoint) = (Point(-halfAngle, -1), Point(-halfAngle, 1));
        return arc;

        RectTransform Point(float fromTop, int side)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(fromTop));
            var distance = radius + (side * thickness / 2);
            return b.Group(parent, "Rim").Sized(0, 0).CenteredAt(Align.MiddleCenter, sin * distance, cos * distance);
        }
    }
}
