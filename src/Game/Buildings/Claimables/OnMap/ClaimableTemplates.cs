using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Buildings.Claimables.Popup;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Buildings.Claimables.OnMap;

/// <summary>How wells and other givers look: on their island, the bubble over them, and the window that makes them give more.</summary>
public static class ClaimableTemplates
{
    public const string Giver = "MapItem.Giver";

    /// <summary>It gives until its limit, and rests for good then. Until then a basket stands before it, also between two gifts.</summary>
    public const string GivingDecoration = "MapItem.GivingDecoration";

    private const float TailHeight = 24;

    /// <summary>Of the paper that says when there is more, with a button to wait no longer or without one.</summary>
    internal const float RestPaper = 206;
    internal const float RestPaperWithoutButton = 112;

    /// <summary>Of the paper with a price in energy, alone or beside the full one.</summary>
    internal const float EnergyPaper = 224;
    internal const float EnergyPaperWithDiscount = 268;

    public static Template<ClaimableMapItemInteractionUI> Bubble { get; } = new("ClaimableBubble", MakeBubble);

    public static void Register()
    {
        Templates.AddKind(Giver, NewGiver<ClaimableMapItemBehaviour>);
        Templates.AddKind(GivingDecoration, (builder, row) =>
        {
            var item = NewGiver<DecorationClaimableMapItemBehaviour>(builder, row);
            item.GetMapItemBehaviour<DecorationClaimableMapItemBehaviour>()!.ReadyState = builder.AddBasket(item).Object;
            return item;
        });
        Templates.Add(PopupTemplateManager.Path + nameof(BoostClaimablePopup), MakeWindow);
    }

    private static MapItem NewGiver<T>(Builder b, AssetRow row) where T : ClaimableMapItemBehaviour
    {
        var item = b.NewRestorable(row);
        item.AddBehaviour<T>();
        return item;
    }

    private static ClaimableMapItemInteractionUI MakeBubble(Builder b)
    {
        var root = b.New<RectTransform>("ClaimableBubble").Sized(0, 0);
        var ui = root.Object.Add<ClaimableMapItemInteractionUI>();
        var touch = b.New<Image>("Touch", root).Sized(150, 150).At(Align.LowerCenter);
        touch.Color = Color.Clear;
        touch.Rect().Pivot = new(0.5f, 0);
        ui.Button = touch.Object.Add<Button>();

        ui.ClaimState = b.Standing(root, "price-bubble-item", "price-bubble-item-tail", 124, 114);
        ui.RewardIcon = b.Picture(ui.ClaimState, null, 80).CenteredAt(Align.MiddleCenter, 0, 3);
        ui.BoostInfo = b.Slice(root, "ribbon-small-gold", 210, 60, 0.7f).CenteredAt(Align.MiddleCenter, 0, 152).RectTransform;
        ui.BoostInfoText = b.Label(ui.BoostInfo, TextStyle.On(Ink.OnGold, 26).OneLine, "", 140, 36).CenteredAt(Align.MiddleCenter, 0, 4);

        ui.EnergyState = b.Standing(root, "bubble", "bubble-tail", EnergyPaper, 110);
        ui.EnergyAmountText =
            b.Label(ui.EnergyState, TextStyle.Number.Sized(44).OneLine, "", 96, 50).CenteredAt(Align.MiddleRight, -134, 4);
        b.Icon(ui.EnergyState, "energy", 72).CenteredAt(Align.MiddleRight, -48, 4);
        var discount = b.Group(ui.EnergyState, "Discount").Sized(60, 36).CenteredAt(Align.MiddleLeft, 52, 4);
        ui.DiscountEnergyArea = discount.Object;
        ui.DiscountEnergyAmountText =
            b.Label(discount, TextStyle.Number.Sized(28).Colored(Ink.Hint).OneLine, "", 60, 36).At(Align.MiddleCenter);
        b.New<Image>("Strike", discount).Sized(48, 4).At(Align.MiddleCenter).Color = Ink.Lacking;

        ui.ResourceItemRequirementBubble = b.Standing(root, "bubble", "bubble-tail", 224, 110);
        ui.RequirementIcon = b.Picture(ui.ResourceItemRequirementBubble, null, 76).CenteredAt(Align.MiddleLeft, 54, 4);
        ui.RequirementText = b.Label(ui.ResourceItemRequirementBubble, TextStyle.Number.Sized(38).OneLine, "", 110, 46)
            .CenteredAt(Align.MiddleRight, -68, 4);

        ui.CooldownState = b.Standing(root, "bubble", "bubble-tail", 346, RestPaper);
        ui.CooldownIcon = b.Picture(ui.CooldownState, null, 76).CenteredAt(Align.UpperLeft, 58, -56);
        ui.TimeText = b.Stay(ui.CooldownState, 232, 52, TimeFormat.On); // whoever gives isn't pressed
        ui.TimeText.Root.CenteredAt(Align.UpperRight, -132, -56);
        ui.SkipGemButton = b.GemButton<GemButton>(ui.CooldownState, 234, 82).Named("SkipGemButton").At(Align.LowerCenter, 0, 24);
        b.Verb(ui.SkipGemButton, "verb.now");
        return ui;
    }

    /// <summary>Its tail still ends where it did.</summary>
    internal static void MakeHigh(this RectTransform bubble, float height)
    {
        bubble.SetSize(new(bubble.Rect.Width, height));
        bubble.AnchoredPosition = new(0, TailHeight + (height / 2));
    }

    /// <summary>A bubble whose tail ends where it stands.</summary>
    private static RectTransform Standing(this Builder b, Component root, string piece, string tail, float width, float height)
    {
        var bubble = b.Slice(root, piece, width, height).CenteredAt(Align.MiddleCenter, 0, TailHeight + (height / 2));
        bubble.TakesTouches = false;
        b.Picture(bubble, Pictures.Ui(tail), 36).CenteredAt(Align.LowerCenter, 0, -7).Transform.MoveToBack();
        return bubble.RectTransform;
    }

    private static BoostClaimablePopup MakeWindow(Builder b)
    {
        var popup = b.Popup<BoostClaimablePopup>(640, 0);
        popup.BuildingName = popup.Frame().Title;
        var now = b.Inset(popup.Body, 548, 108);
        popup.InfoIcon = b.Picture(now, null, 76).CenteredAt(Align.MiddleLeft, 70, 0);
        popup.InfoExchangeText = b.Label(now, TextStyle.Number.Sized(44).Aligned(Align.MiddleLeft).OneLine, "", 120, 50)
            .At(Align.MiddleLeft, 122, 0);
        popup.BoostedInfoExchangeText =
            b.Label(now, TextStyle.Number.Sized(44).Colored(Ink.Enough).Aligned(Align.MiddleLeft).OneLine, "", 120, 50)
                .At(Align.MiddleLeft, 122, 0);
        popup.AlsoNow = b.CountedGift(now, 76);
        popup.AlsoNow.Root.CenteredAt(Align.MiddleLeft, 258, 4);
        b.Icon(now, "clock", 56).CenteredAt(Align.MiddleRight, -216, 0);
        popup.InfoTimeText = b.Label(now, TextStyle.Number.Aligned(Align.MiddleLeft).OneLine, "", 170, 44).At(Align.MiddleRight, -12, 0);

        popup.BoostInfoText = b.Label(popup.Body, TextStyle.Body);
        popup.RemainingBoostText = b.Label(popup.Body, TextStyle.Heading);
        b.AddExchange(popup);
        popup.UseBoostButton = b.Button(popup.Footer, ButtonColor.Green, "claimable.boost.button", 360).Named("UseBoostButton");
        popup.BoostedButton = b.Button(popup.Footer, ButtonColor.Grey, "claimable.boost.active", 300);
        popup.AcceptButton = popup.UseBoostButton;
        return popup;
    }

    private static void AddExchange(this Builder b, BoostClaimablePopup popup)
    {
        var area = b.Column(popup.Body, 14);
        popup.BoostArea = area.RectTransform;
        var row = b.Group(area).Sized(548, 168);
        var before = b.RewardItem(row, null, "", 150, 160);
        before.Root.CenteredAt(Align.MiddleLeft, 112, 0);
        (popup.BeforeBoostIcon, popup.BeforeBoostExchangeText) = (before.Icon, before.Text);
        b.Icon(row, "arrow-right", 78).CenteredAt(Align.MiddleCenter);
        var better = b.ChosenCard(row, 168, 168).CenteredAt(Align.MiddleRight, -112, 0);
        b.Glow(better, 80).CenteredAt(Align.MiddleCenter, 0, 10);
        popup.AfterBoostIcon = b.Picture(better, null, 108).CenteredAt(Align.MiddleCenter, 0, 10);
        popup.AfterBoostExchangeText = b.Label(better, TextStyle.Amount.Sized(42).Aligned(Align.MiddleRight).OneLine, "", 120, 46)
            .At(Align.LowerRight, -20, 16);
        popup.AlsoAfterBoost = b.CountedGift(better, 84);
        popup.AlsoAfterBoost.Root.CenteredAt(Align.UpperRight, -8, -24);
        popup.RequirementItem = b.RequiredItem(area, 548, 92);
    }
}
