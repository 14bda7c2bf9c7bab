/*
 * Assembles reward bars and the gifts that stand on them. Both bar builders take the slider from
 * MakeBar and then add a layer for the gift being looked into; the scrolling one also puts the bar
 * into a horizontal list with arrows. Gifts come from MakeStop, through the Stop template without
 * a parent or through RewardStop on a given one, and hold no rewards until their Init is called.
 */
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Game.Economy.Rewards.Peek;

namespace BrindleCove.Game.Economy.Rewards.Track;

/// <summary>Builds bars with gifts.</summary>
public static class TrackTemplates
{
    private const float BarHeight = 42;
    private const float StopSize = 88;

    /// <summary>The last gift stands on the end of the bar.</summary>
    private const float LastGiftRoom = 60;
    private const float ScrollHeight = 184;
    private const float ArrowScale = 0.6f;

    public static Template<RewardStop> Stop { get; } = new("RewardStop", b => b.MakeStop(null));

    /// <summary>
    /// Touches are off, so the mark does not catch taps or drags meant for what lies under it.
    /// </summary>
    public static Template<Image> Line { get; } = new("Line", b =>
    {
        var line = b.New<Image>("Line").Sized(4, 28);
        (line.Color, line.TakesTouches) = (Ink.OnWood.WithAlpha(0.45f), false);
        return line;
    });

    /// <summary>A bar whose gifts are all in sight.</summary>
    public static RewardBar RewardBar(this Builder b, Component parent, float width, float height = BarHeight)
    {
        var bar = b.MakeBar(parent, width, height);
        bar.FocusedRewardContainersRoot = b.Group(parent, "LookedInto").Filling();
        return bar;
    }

    /// <summary>The same for any number of gifts: those that find no room are scrolled to.</summary>
    public static RewardBar ScrollingRewardBar(this Builder b, Component parent, float width)
    {
        // The view is wider than the bar by the same 60 that pads its content. Half a gift is 44,
        // so one centred on the end of the bar fits with 16 to spare.
        var view = b.ScrollList(parent, width + LastGiftRoom, ScrollHeight, spacing: 0, horizontal: true);
        view.Content.Object.Get<Row>()!.Padding = new(0, 0, LastGiftRoom, 0);
        view.Object.Add<ScrollRectEnsureVisible>();
        var bar = b.MakeBar(view.Content, width, BarHeight);
        (bar.ScrollRect, bar.Arrows) = (view, b.ScrollArrows(view));
        bar.Arrows.NextButton.Transform.LocalScale = new(ArrowScale);
        // Free of what stands before the bar
        bar.Arrows.PreviousButton.CenteredAt(Align.MiddleLeft, 40, 0).Transform.LocalScale = new(-ArrowScale, ArrowScale, 1);
        // Hangs on the parent and not on the scrolled content, so it stays put while the bar
        // moves.
        bar.FocusedRewardContainersRoot = b.Group(parent, "LookedInto").Filling();
        return bar;
    }

    /// <summary>A single gift, for bars that show no other.</summary>
    public static RewardStop RewardStop(this Builder b, Component parent)
    {
        var stop = b.MakeStop(parent.Transform);
        stop.Peek.TargetText.Object.SetActive(false);
        return stop;
    }

    private static RewardBar MakeBar(this Builder b, Component parent, float width, float height)
    {
        var slider = b.GoalBar(parent, width, height);
        // The slider's own rect is the root for the gifts, so they move along when the bar is
        // scrolled.
        var bar = slider.Object.Add<RewardBar>();
        (bar.ProgressSlider, bar.RewardContainersRoot) = (slider, slider.Rect());
        return bar;
    }

    private static RewardStop MakeStop(this Builder b, Transform? parent)
    {
        var root = b.New<RewardStop>("RewardStop", parent).Sized(StopSize, StopSize);
        root.Glow = b.Glow(root, StopSize * 0.9f).CenteredAt(Align.MiddleCenter);
        root.Peek = b.PeekableReward(root, StopSize).At(Align.MiddleCenter);
        // The image that came with the peekable reward becomes the ring. This has to happen before
        // IconImage is replaced below, because the new icon is built on the ring. From then on,
        // whatever sets Peek.IconImage, as RewardStop.Init does, changes the gift and leaves the
        // wood alone.
        root.Ring = root.Peek.IconImage;
        root.Ring.Sprite = Pictures.Ui("round");
        root.Peek.IconImage = b.Icon(root.Ring, "gift", StopSize * 0.6f).CenteredAt(Align.MiddleCenter, 0, 3);
        root.Amount = b.Label(root.Ring, TextStyle.Amount.Sized(26).OneLine, "", StopSize, 32).CenteredAt(Align.LowerRight, -14, 12);
        root.Peek.CheckMark.Sprite = Pictures.Ui("check-disc");
        root.Peek.CheckMark.CenteredAt(Align.UpperRight, -8, -8);
        root.Peek.TargetText.CenteredAt(Align.LowerCenter, 0, -20);
        return root;
    }
}
