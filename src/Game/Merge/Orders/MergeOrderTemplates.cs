/*
 * Builds the slip of an order and the parts that go on it: the asks in two sizes, and the rewards.
 * A build function creates the objects, places them and stores them in the component's properties.
 * These are declared non-null, so a part forgotten here fails later, when Init in
 * MergeOrderRequirement or MergeOrderReward uses it. Sprites and texts that depend on the order
 * start null or empty.
 */
using BrindleCove.Game.Merge.Looks;
using BrindleCove.Game.Merge.Table;
using BrindleCove.MergeGame.Lesson;

namespace BrindleCove.Game.Merge.Orders;

/// <summary>How orders look. Places on a slip are counted from its upper left corner.</summary>
public static class MergeOrderTemplates
{
    /// <summary>A slip has room for no more.</summary>
    internal const int MostAsks = 3;

    private const float Width = 414;
    private const float Height = 236;

    /// <summary>Who asks, by the place of the order in the row.</summary>
    public static IReadOnlyList<string> Customers { get; } = ["tobo", "pella", "fenn", "iris", "roon", "dot", "miro", "arlen"];

    public static Template<MergeOrderItem> Slip { get; } = new("Order", b =>
    {
        var item = b.New<Canvas>("Order").Sized(Width, Height).Object.Add<MergeOrderItem>();

        // It hangs on its rope, and swings there.
        item.At(Align.UpperLeft).Rect().Pivot = new(0.5f, 1);
        b.Picture(item, MergeBoardLooks.Picture("rope"), 36).Put(212, 34);
        var light = b.Glow(item, 270).Put(Width / 2, 130);
        // At 544 by 386 the glow is larger than the slip's 414 by 236, so it shows round the
        // paper.
        light.Sized(Width + 130, Height + 150);
        item.Light = light.Object;
        item.Paper = b.New<Image>("Paper", item.Transform).Filling();
        (item.Paper.Sprite, item.Paper.Kind, item.Paper.BorderScale) = (MergeBoardLooks.Picture("order-card"), ImageKind.NineSlice, 1.5f);

        item.PaperButton = item.Paper.Object.Add<TableButton>();

        // Who asks leans out of the paper.
        var window = b.New<RectMask>("Person", item.Transform).Sized(196, 275).At(Align.UpperLeft, -30, 60);
        // No sprite yet, as who asks depends on the order. The picture hangs under the mask, which
        // cuts off what passes 196 by 275.
        item.CharacterIcon = b.Picture(window, null, 206).Put(110, 184);
        item.LayoutRoot = b.Group(item, "Asks").Sized(260, 110).Put(278, 100);
        item.RewardRoot = b.Group(item, "Pays").Sized(260, 50).Put(278, 180);
        item.CompleteButton = b.Button<TableButton>(item, ButtonColor.Green, "merge.order.complete", 236, 76).Put(278, 240)
            .Named(CompleteOrderStep.Button);
        item.CheatButton = b.RoundButton<TableButton>(item, "gift", 72).Put(36, 36).Named("CheatButton");
        return item;
    });

    /// <summary>
    /// Two of these take 2 × 98 + 12 = 208 of the 260 that the Asks group is wide. Three would take
    /// 318, so they need SmallAsk: 3 × 74 + 2 × 5 = 232.
    /// </summary>
    public static Template<MergeOrderRequirement> Ask { get; } = MakeAsk(98, gap: 12);

    /// <summary>For slips that ask for three things.</summary>
    public static Template<MergeOrderRequirement> SmallAsk { get; } = MakeAsk(74, gap: 5);

    public static Template<MergeOrderReward> Reward { get; } = new("Pay", b =>
    {
        var reward = b.New<MergeOrderReward>("Pay").Sized(90, 46);
        reward.Icon = b.Picture(reward, null, 42).CenteredAt(Align.MiddleLeft, 20, 0);
        reward.AmountText = b.Label(reward, TextStyle.Number.Sized(25).Aligned(Align.MiddleLeft).OneLine, "", 80, 40)
            .At(Align.MiddleLeft, 43, -1);
        reward.AmountText.FitFontSize = null;
        return reward;
    });

    private static Template<MergeOrderRequirement> MakeAsk(float size, float gap) => new("Ask", b =>
    {
        var ask = b.New<MergeOrderRequirement>("Ask").Sized(size, size);
        ask.Gap = gap;
        ask.Background = b.Inset(ask, size, size, 0.55f).At(Align.MiddleCenter);
        ask.HintButton = ask.Background.Object.Add<TableButton>();
        ask.ItemIcon = b.Picture(ask, null, size * 0.78f).CenteredAt(Align.MiddleCenter, 0, 3);
        ask.TickIcon = b.Icon(ask, "check", size * 0.38f).CenteredAt(Align.MiddleCenter, size * 0.38f, size * 0.34f);
        // Lens and tick nearly share a place, which works because MergeOrderRequirement shows one
        // and hides the other.
        ask.Lens = b.Picture(ask, Pictures.Ui("round"), size * 0.4f).CenteredAt(Align.MiddleCenter, size * 0.42f, size * 0.36f);
        b.Icon(ask.Lens, "search", size * 0.25f).CenteredAt(Align.MiddleCenter, 0, 1);
        // Half the label's width of 80 is taken off to keep its right end at 0.46 of the size from
        // the middle: about 45 for an ask of 98, whose edge is at 49.
        ask.AmountText = b.Label(ask, TextStyle.Amount.Sized(24).Aligned(Align.MiddleRight).OneLine, "", 80, 30)
            .CenteredAt(Align.MiddleCenter, (size * 0.46f) - 40, -size * 0.42f);
        return ask;
    });
}
