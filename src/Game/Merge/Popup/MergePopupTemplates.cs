/*
 * Builds the windows for a chain, the energy shop and the help, with the cards that go into the
 * first two. Register files the windows under the popup path and their class names, while the
 * cards are templates that are created when a window is filled. ShopCard and Amount are shared by
 * the film and the packs, and AddOdda by the chain and the shop. Texts that depend on data start
 * empty and are set by the components.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Merge.Looks;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Shop.Ads.Popup;

namespace BrindleCove.Game.Merge.Popup;

/// <summary>How the windows of the merge table look. Odda looks over the rim of most of them.</summary>
public static class MergePopupTemplates
{
    internal const float CardWidth = 172;

    private const float CardHeight = 212;

    /// <summary>One energy, three, and a heap: places and sizes.</summary>
    private static readonly Vector3[][] Piles =
    [
        [new(0, 0, 140)],
        [new(-52, -24, 112), new(52, -24, 112), new(0, 34, 124)],
        [new(0, 62, 88), new(-46, 22, 92), new(46, 22, 92), new(-84, -34, 98), new(84, -34, 98), new(0, -30, 116)],
    ];

    internal static Template<MergeItemChainElementUI> ChainElement { get; } = new("ChainElement", b =>
    {
        var element = b.New<MergeItemChainElementUI>("ChainElement").Sized(CardWidth, CardHeight);
        element.DefaultBg = b.Card(element, CardWidth, CardHeight).At(Align.MiddleCenter);
        // Larger by 6 on each side than the plain card, whose place it takes when the thing is
        // chosen.
        element.SelectedBg = b.ChosenCard(element, CardWidth + 12, CardHeight + 12).At(Align.MiddleCenter);
        b.Glow(element.SelectedBg, 92).CenteredAt(Align.MiddleCenter);
        element.Icon = b.Picture(element, null, 156).CenteredAt(Align.MiddleCenter);
        element.UnknownIcon = b.Label(element, TextStyle.On(Ink.OnWood, 96), "?", 120, 120).CenteredAt(Align.MiddleCenter).Object;
        // Its middle lies 17 past the card's right edge, which is half of the 34 that
        // MergeItemChainPopup leaves between cards.
        element.Arrow = b.Icon(element, "arrow-right", 50).CenteredAt(Align.MiddleRight, 17, 0).Object;
        return element;
    });

    internal static Template<MergeShopAdItem> Film { get; } = new("MergeShopAdItem", b =>
    {
        var item = b.ShopCard<MergeShopAdItem>(Piles[0], out var card, out _);
        item.AmountText = b.Amount(card);
        item.WatchButton = b.FilmButton<RewardedAdButton>(card, 272, 84).CenteredAt(Align.LowerCenter, 0, 16);
        return item;
    });

    /// <summary>
    /// One template for each pile, in the same order, so a new entry in Piles also adds a pack
    /// here.
    /// </summary>
    internal static IReadOnlyList<Template<MergeShopItem>> Packs { get; } =
        [.. Piles.Select(pile => new Template<MergeShopItem>("MergeShopItem", b =>
    {
        var item = b.ShopCard<MergeShopItem>(pile, out var card, out var heap);
        (item.Pile, item.MergeText) = (heap, b.Amount(card));
        item.PurchaseButton = b.GemButton<GemButton>(card, 240, 84).CenteredAt(Align.LowerCenter, 0, 16);
        b.Verb(item.PurchaseButton, "verb.buy");
        return item;
    }))];

    public static void Register()
    {
        // MergeItemChainPopupData passes the same class name to its base, so renaming the class
        // keeps both in step.
        Templates.Add(PopupTemplateManager.Path + nameof(MergeItemChainPopup), b =>
        {
            // 900 is also the narrowest width that MergeItemChainPopup allows; it sets the final
            // width when it starts.
            var popup = b.Popup<MergeItemChainPopup>(900, 400, footer: false).At(Align.MiddleCenter, 0, -88);
            popup.ChainItemsRoot = b.Group(popup.Frame().Window, "Chain").Filling(new Insets(0, 36, 0, 0));
            popup.Description = b.Label(b.AddOdda(popup, "odda-talk", 190, 640), TextStyle.Body.Sized(34), "", 580, 84)
                .At(Align.MiddleCenter, 0, 4);
            return popup;
        });
        Templates.Add(PopupTemplateManager.Path + nameof(MergeShopPopup), b =>
        {
            var popup = b.Popup<MergeShopPopup>(1110, 500, "merge.shop.title", footer: false).At(Align.MiddleCenter, 0, -80);
            popup.ItemRoot = b.Group(popup.Frame().Window, "Packs").Filling(new Insets(0, 14, 0, 0));
            var bubble = b.AddOdda(popup, "odda-happy", 195, 560);
            // Hint and clock share a bubble of 560: the hint runs from 24 to 304 and the clock
            // from 312 to 532, so neither can grow by more than 8 towards the other.
            popup.Hint = b.Text(bubble, TextStyle.Body.Sized(29), "merge.shop.hint", 280, 84).At(Align.MiddleLeft, 24, 4);
            popup.Clock = b.Clock(bubble, 220, 50);
            popup.Clock.Root.At(Align.MiddleRight, -28, 4);
            return popup;
        });
        Templates.Add(PopupTemplateManager.Path + nameof(MergeInfoPopup), b =>
        {
            var popup = b.Popup<MergeInfoPopup>(1500, 660, "merge.help.title", footer: false).At(Align.MiddleCenter, 0, -26);
            for (var i = 0; i < HelpPictures.Count; i++) HelpPictures.AddCard(b, popup.Frame().Window, i);
            return popup;
        });
    }

    /// <summary>She stands behind the window. The answer is what she says in.</summary>
    /// <param name="b">The tree that is built.</param>
    /// <param name="popup">Over whose rim she looks.</param>
    /// <param name="mood">Her portrait.</param>
    /// <param name="x">From the left end of the rim.</param>
    /// <param name="width">Of what she says.</param>
    private static RectTransform AddOdda(this Builder b, BasePopup popup, string mood, float x, float width)
    {
        var behind = b.New<Canvas>("Odda", popup.Frame().Window).Filling();
        // Puts her behind the rest of the window, so that its rim covers her lower part.
        behind.Transform.MoveToBack();
        b.Picture(behind, Pictures.FindPortrait(mood), 420).CenteredAt(Align.UpperLeft, x, 168);
        // Adding half the width keeps the bubble's left end at x + 113, however wide it is. With x
        // 190 and width 640 the middle is at 623 and the left end at 303.
        var bubble = b.Slice(behind, "bubble", width, 104).CenteredAt(Align.UpperLeft, x + 113 + (width / 2), 240);
        b.Tail(bubble, Align.MiddleLeft, 0);
        return bubble.RectTransform;
    }

    /// <summary>
    /// The card and the heap are handed out because callers still put the amount and a button on
    /// the card, and MergeShopItem keeps the heap as the place from which bought energy flies.
    /// </summary>
    private static T ShopCard<T>(this Builder b, Vector3[] pile, out Image card, out RectTransform heap) where T : Component
    {
        var item = b.New<T>(typeof(T).Name).Sized(300, 330);
        card = b.Slice(item, "shop-card", 300, 330).At(Align.MiddleCenter);
        heap = b.Group(card, "Pile").Sized(0, 0).CenteredAt(Align.MiddleCenter, 0, 62);
        b.Glow(heap, 110).CenteredAt(Align.MiddleCenter);
        // X and Y are offsets from the middle of the heap and Z is the size, all shrunk to 0.86: a
        // size of 140 becomes about 120. Later entries lie over earlier ones.
        foreach (var place in pile)
            b.Icon(heap, "merge-energy", place.Z * 0.86f).CenteredAt(Align.MiddleCenter, place.X * 0.86f, place.Y * 0.86f);
        b.Picture(heap, MergeBoardLooks.Picture("spark"), 30).CenteredAt(Align.MiddleCenter, 68, 58);
        return item;
    }

    private static Label Amount(this Builder b, Component card)
    {
        b.Icon(card, "merge-energy", 48).CenteredAt(Align.MiddleCenter, -40, -76);
        // The label starts at 50 - 60 = -10, just right of the icon, which ends at -16. Its text
        // grows to the right from there.
        return b.Label(card, TextStyle.Number.Sized(42).Aligned(Align.MiddleLeft).OneLine, "", 120, 50)
            .CenteredAt(Align.MiddleCenter, 50, -77);
    }
}
