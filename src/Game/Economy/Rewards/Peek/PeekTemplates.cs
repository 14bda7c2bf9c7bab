using BrindleCove.Game.Economy.Rewards.Popup;

namespace BrindleCove.Game.Economy.Rewards.Peek;

public static class PeekTemplates
{
    internal const float ElementSize = 96;
    internal const float Spacing = 8;

    internal static Template<RewardUIElement> Element { get; } = new("PeekedReward", b =>
    {
        var element = b.New<RewardUIElement>("PeekedReward").Sized(ElementSize, ElementSize);
        element.Parts = b.CountedGift(element, ElementSize);
        element.Parts.Root.At(Align.MiddleCenter);
        return element;
    });

    /// <summary>
    /// A chest into which the player can look. Its icon comes with <c>Init</c>. It leaves its parent while it is open: in a row it needs a
    /// place of its own, or the others would move up.
    /// </summary>
    public static PeekableRewardContainerItem PeekableReward(this Builder b, Component parent, float size = 96)
    {
        var item = b.Group(parent, "PeekableReward").Sized(size, size).Object.Add<PeekableRewardContainerItem>();
        item.IconButton = b.PictureButton<Button>(item, Pictures.Ui("reward-chest-closed"), size).At(Align.MiddleCenter);
        item.IconImage = item.IconButton.Object.Get<Image>()!;
        item.CheckMark = b.Icon(item, "check", size * 0.5f).CenteredAt(Align.LowerRight, -8, 8);
        item.LevelText = b.Label(item, TextStyle.Amount.Sized(26).OneLine, "", size, 34).CenteredAt(Align.UpperCenter);
        item.TargetText = b.Label(item, TextStyle.Number.Sized(24).OneLine, "", size, 32).CenteredAt(Align.LowerCenter, 0, -14);
        var bubble = b.Slice(item, "bubble", 200, 150);
        item.Container = bubble.RectTransform;
        item.LeftArrow = b.Tail(bubble, Align.MiddleLeft, 0);
        item.RightArrow = b.Tail(bubble, Align.MiddleRight, 0);
        item.RewardsArea = b.Row(bubble, Spacing).At(Align.MiddleCenter, 0, 4).Rect();
        return item;
    }
}
