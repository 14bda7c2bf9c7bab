/*
 * Builds the objects of a bubble in code, as a template from which ItemBubbles prepares a pool,
 * spawns and despawns. Build makes the root with its button, then lays an area for each kind of
 * price at the same place under it, and hands their parts to the component on the root. NewArea
 * gives each area its white face and tails through BubbleFace. What the prices amount to is not
 * known here; the labels and pictures for them are only placed and assigned.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Shop.Ads.Popup;

namespace BrindleCove.Game.Map.Bubbles;

/// <summary>White bubbles whose tail points at the item. Each kind of price has a bubble of its own shape.</summary>
public static class BubbleTemplates
{
    /// <summary>No larger than it takes to read and to hit them: they lie over what stands behind their item.</summary>
    private const float Height = 74;
    private const float IconSize = 46;

    public static Template<BasicMapItemInteractionUI> Bubble { get; } = new(nameof(BasicMapItemInteractionUI), Build);

    /// <summary>
    /// Static initialisers run from top to bottom, so this is still null while Bubble is being
    /// constructed. Build reads it, and so may run only after that.
    /// </summary>
    private static readonly Template<SpecialChestInteractionRewardItem> RewardItem = new("Reward", b =>
    {
        var amount = b.IconWithAmount(b.New<RectTransform>("Reward"), null, "", 104);
        // The component sits on the outer object, not on the amount inside it, and that same
        // object gets the size.
        var item = amount.Root.Parent!.Object.Add<SpecialChestInteractionRewardItem>();
        (item.RewardIcon, item.RewardAmountText) = (amount.Icon, amount.Text);
        ((RectTransform)amount.Root.Parent).Sized(120, 110);
        return item;
    });

    private static BasicMapItemInteractionUI Build(Builder b)
    {
        // Without a size the root is one point, the tip of the tail. An area 74 high starts 22
        // above it, or at -96 when it hangs below, so that its upper edge is at -22.
        var root = b.New<Canvas>("Bubble").Sized(0, 0); // it follows the map, and is drawn once
        var bubble = root.Object.Add<BasicMapItemInteractionUI>();
        (bubble.CanvasGroup, bubble.Button) = (root.Object.Add<CanvasGroup>(), root.Object.Add<VelButton>());
        AddEnergy(b, bubble);
        AddPictures(b, bubble);
        AddPrices(b, bubble);
        bubble.ResourceItemArea = NewGoods(b, bubble);
        bubble.SpecialChestArea = NewSpecialChest(b, bubble);
        return bubble;
    }

    private static void AddEnergy(Builder b, BasicMapItemInteractionUI bubble)
    {
        // The area has a CanvasGroup besides the root's, so the energy price can fade without the
        // rest.
        var area = NewArea(b, bubble, "Energy", 118);
        (bubble.EnergyArea, bubble.EnergySight) = (area.Object, area.Object.Add<CanvasGroup>());
        // Of the 118 across, the number takes 10 to 62 and the icon, centred at 86, takes 63 to
        // 109.
        bubble.EnergyAmountText = NewNumber(b, area, 52).At(Align.MiddleLeft, 10, 3);
        b.Icon(area, "energy", IconSize).CenteredAt(Align.MiddleRight, -32, 2);

        // The price without the player's advantages, struck out at the corner.
        var discount = b.Slice(area, "price-tag", 96, 46).CenteredAt(Align.UpperRight, 6, 8);
        bubble.DiscountEnergyArea = discount.Object;
        bubble.DiscountEnergyAmountText = b.Label(discount, TextStyle.Number.Sized(24), "", 60, 30).At(Align.MiddleCenter, 4, 2);
        // Made after the label, and so drawn over its number.
        b.Divider(discount, 56).CenteredAt(Align.MiddleCenter, 4, 2);
    }

    private static void AddPictures(Builder b, BasicMapItemInteractionUI bubble)
    {
        bubble.HandArea = NewHand(b, bubble, "Hand");
        // Kept as its face, which BubbleFace.Build has put on the area, so that it can be hung on
        // either side by itself.
        bubble.Invitation = NewHand(b, bubble, "Invitation").Get<BubbleFace>()!;
        var chest = NewArea(b, bubble, "Chest", 82);
        b.Icon(chest, "task-chest", 54).At(Align.MiddleCenter, 0, 2);
        bubble.ChestArea = chest.Object;
    }

    private static SceneObject NewHand(Builder b, BasicMapItemInteractionUI bubble, string name)
    {
        var area = NewArea(b, bubble, name, 82);
        b.Picture(area, Pictures.Ui("hand-tap"), 54).At(Align.MiddleCenter, 0, 2);
        return area.Object;
    }

    private static void AddPrices(Builder b, BasicMapItemInteractionUI bubble)
    {
        var gems = NewArea(b, bubble, "Gems", 118);
        bubble.GemArea = gems.Object;
        gems.Object.Add<AsksForGems>();
        bubble.GemAmountText = NewNumber(b, gems, 52).At(Align.MiddleLeft, 10, 3);
        b.Icon(gems, "gem", IconSize).CenteredAt(Align.MiddleRight, -32, 2);

        var film = NewArea(b, bubble, "Film", 190);
        bubble.AdArea = film.Object;
        b.Picture(film, FilmBuilders.Teller, IconSize).CenteredAt(Align.MiddleLeft, 38, 2);
        bubble.RewardedAdRewardIcon = b.Picture(film, null, IconSize).CenteredAt(Align.MiddleCenter, 8, 2);
        bubble.RewardedAdRewardCount = NewNumber(b, film, 64).At(Align.MiddleRight, -10, 3);
    }

    private static ResourceItemRequirementBubble NewGoods(Builder b, BasicMapItemInteractionUI bubble)
    {
        var area = NewArea(b, bubble, "Goods", 186);
        var goods = area.Object.Add<ResourceItemRequirementBubble>();
        goods.ResourceItemImage = b.Picture(area, null, 52).CenteredAt(Align.MiddleLeft, 38, 2);
        // The held amount ends at 64 + 56 = 120, where the needed one begins. HeldAmount writes
        // the slash into the second, so 3 and /5 read as 3/5.
        goods.ResourceItemInventoryAmountText = b.Label(area, TextStyle.Number.Aligned(Align.MiddleRight), "", 56, 44)
            .At(Align.MiddleLeft, 64, 3);
        goods.ResourceItemAmountText = b.Label(area, TextStyle.Number.Aligned(Align.MiddleLeft), "", 56, 44).At(Align.MiddleLeft, 120, 3);
        return goods;
    }

    private static SpecialChestInteractionUI NewSpecialChest(Builder b, BasicMapItemInteractionUI bubble)
    {
        // From the top, the heading takes 12 to 46, the rewards 48 to 158 and the button 168 to
        // 234.
        var area = NewArea(b, bubble, "SpecialChest", 300, 250);
        var chest = area.Object.Add<SpecialChestInteractionUI>();
        b.Text(area, TextStyle.Small.Sized(26).OneLine, "label.inside", 260, 34).At(Align.UpperCenter, 0, -12); // or it could be a price
        var rewards = b.Row(area, 12).At(Align.UpperCenter, 0, -48);
        (chest.MyRect, chest.RewardItem, chest.RewardsRoot) = (area, RewardItem, rewards.RectTransform);
        // Both colours lie in the same place, and are pictures only: the button that takes the
        // click is on the root.
        chest.FakeButtonGray = b.Slice(area, "button-grey", 180, 66, 0.7f).At(Align.LowerCenter, 0, 16).Object;
        chest.FakeButtonGreen = b.Slice(area, "button-green", 180, 66, 0.7f).At(Align.LowerCenter, 0, 16).Object;
        chest.OpenText = b.Text(area, TextStyle.Amount.OneLine, "verb.open", 160, 44).At(Align.LowerCenter, 0, 30).Object;
        chest.ResourceItemInventoryAmountText = b.Label(area, TextStyle.Amount.Aligned(Align.MiddleRight), "", 80, 44)
            .At(Align.LowerCenter, -42, 30);
        chest.ResourceItemNeededAmountText = b.Label(area, TextStyle.Amount.Aligned(Align.MiddleLeft), "", 80, 44)
            .At(Align.LowerCenter, 42, 30);
        return chest;
    }

    /// <summary>
    /// Contents must be added after this call: BubbleFace.Build finds the lower tail as the only
    /// child with an image, and would throw if there were a second.
    /// </summary>
    private static RectTransform NewArea(Builder b, Component parent, string name, float width, float height = Height) =>
        BubbleFace.Build(b, parent, width, height).Named(name);

    private static Label NewNumber(Builder b, Component parent, float width) =>
        b.Label(parent, TextStyle.Amount.Sized(36).OneLine, "", width, 48);
}
