using BrindleCove.Framework.Ui.Tooltips;

namespace BrindleCove.Framework.Ui.Kit.People;

/// <summary>A short dark remark.</summary>
public sealed record RemarkParts(RectTransform Root, Label Text);

/// <summary>Bubbles and remarks.</summary>
public static class SpeechBuilders
{
    /// <summary>A white bubble with a tail, for somebody beside a window.</summary>
    /// <param name="tail">Where the tail hangs, as a share of the width.</param>
    public static RectTransform Bubble(this Builder b, Component parent, float width, float height, float tail = 0.44f)
    {
        var bubble = b.Slice(parent, "bubble", width, height);
        b.Tail(bubble, Align.LowerCenter, width * (tail - 0.5f));
        return bubble.RectTransform;
    }

    /// <summary>The tail of a white bubble, on the side where the one stands who speaks.</summary>
    /// <param name="shift">Along that side, from its middle.</param>
    public static Image Tail(this Builder b, Component bubble, Align side, float shift)
    {
        var tail = b.Picture(bubble, TailOn(side), 34);
        tail.HangOn(side, shift);
        return tail;
    }

    /// <summary>Puts a tail on another side of its bubble.</summary>
    /// <inheritdoc cref="Tail"/>
    public static void HangOn(this Image tail, Align side, float shift)
    {
        const float outside = 10.4f;
        var (x, y, turn) = side switch
        {
            Align.MiddleLeft => (-outside, shift, -90),
            Align.MiddleRight => (outside, shift, 90),
            Align.UpperCenter => (shift, outside, 180),
            _ => (shift, -6, 0), // below the paper lies its shadow
        };
        tail.Sprite = TailOn(side);
        tail.CenteredAt(side, x, y).Transform.LocalEulerAngles = new(0, 0, turn);
    }

    /// <summary>The paper is darker towards its lower edge.</summary>
    private static Sprite TailOn(Align side) => Pictures.Ui(side switch
    {
        Align.MiddleLeft or Align.MiddleRight => "bubble-tail-side",
        Align.UpperCenter => "bubble-tail-top",
        _ => "bubble-tail",
    });

    /// <summary>A dark remark that grows with its text.</summary>
    /// <param name="hasTail">Points at what it speaks of.</param>
    public static RemarkParts Remark(this Builder b, Component parent, bool hasTail = false)
    {
        var root = b.Slice(parent, "tooltip", 230, 82, 0.9f).Named("Remark");
        root.TakesTouches = false;
        var row = root.Object.Add<Row>();
        (row.Padding, row.SizesWidth, row.SizesHeight) = (new Insets(30, 18, 30, 26), true, true);
        row.ChildAlignment = Align.MiddleCenter;
        var fitter = root.Object.Add<ContentFitter>();
        (fitter.Horizontal, fitter.Vertical) = (true, true);

        var text = b.New<Label>("Text", root.Transform);
        (text.Style, text.TakesTouches) = (new TextStyle { Font = Fonts.Black, Size = 27, Wraps = false }, false);
        if (hasTail) b.Picture(root, Pictures.Ui("tooltip-tail"), 30).CenteredAt(Align.LowerCenter, 0, -4);
        return new(root.RectTransform, text);
    }

    /// <summary>A remark that comes when it is asked for, and goes by itself.</summary>
    public static TooltipComponent Tooltip(this Builder b, Component parent, bool hasTail = false)
    {
        var (root, text) = b.Remark(parent, hasTail);
        var group = root.Object.Add<CanvasGroup>();
        group.BlocksTouches = false;
        var tooltip = root.Object.Add<TooltipComponent>();
        (tooltip.CanvasGroup, tooltip.Text) = (group, text);
        return tooltip;
    }

    /// <summary>A white bubble with a headline and two texts below it, each left out when it is empty.</summary>
    /// <param name="b">Builds it.</param>
    /// <param name="parent">Over which it lies.</param>
    /// <param name="width">Of the paper.</param>
    public static BubbleInfoComponent InfoBubble(this Builder b, Component parent, float width)
    {
        var info = b.Group(parent, "InfoBubble").Sized(0, 0).Object.Add<BubbleInfoComponent>();
        info.CanvasGroup = info.Object.Add<CanvasGroup>();
        info.CanvasGroup.BlocksTouches = false; // until it is shown
        var bubble = b.Slice(info, "bubble", width, 160).At(Align.LowerCenter, 0, 30);
        var column = bubble.Object.Add<Column>();
        (column.Padding, column.Spacing, column.ChildAlignment) = (new Insets(30, 26, 30, 34), 6, Align.UpperCenter);
        bubble.Object.Add<ContentFitter>().Vertical = true;
        b.Tail(bubble, Align.LowerCenter, 0);
        info.BubbleBackgroundRect = bubble.RectTransform;
        info.NameText = b.Label(bubble, TextStyle.Heading);
        info.InfoText = b.Label(bubble, TextStyle.Body);
        info.SubInfoText = b.Label(bubble, TextStyle.Small);
        bubble.Transform.LocalScale = Vector3.Zero;
        return info;
    }

    /// <summary>A small flag that calls something new, the best, a bargain.</summary>
    public static Label Flag(this Builder b, Component parent, string key)
    {
        var flag = b.Picture(parent, Pictures.Ui("new-flag"), 70);
        var text = b.Label(flag, TextStyle.On(Ink.OnCoral, 26), "", 84, 36).At(Align.MiddleCenter, -10, 3).Write(key);
        text.Transform.LocalEulerAngles = new(0, 0, 5);
        return text;
    }

    /// <summary>A disc with a number, at the corner of a button.</summary>
    public static Label Badge(this Builder b, Component parent, string text, float size = 44)
    {
        var badge = b.Picture(parent, Pictures.Ui("badge"), size).CenteredAt(Align.UpperRight, -size * 0.35f, -size * 0.35f);
        return b.Label(badge, TextStyle.On(Ink.OnCounter, size * 0.55f), text, size, size).At(Align.MiddleCenter, 0, 2);
    }
}
