/*
 * Builds the bank popup and the cards that stand in it, all from code. Register adds the popup's
 * template, whose builder lays out the window, the purses and the two areas, for gems and for
 * energy. The card templates are separate properties, each with its own Make method; these share
 * helpers for the card, the amount, the price button and the badge. They hand parts to the
 * components' properties and leave most amounts and prices open, to be filled in later. Cards of
 * one kind with several pictures carry them all in the same place, for their component to choose
 * from.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Shop.Ads.Popup;
using BrindleCove.Game.Shop.Payments.Store;

namespace BrindleCove.Game.Shop.Bank.Popup;

/// <summary>How the bank looks: a stall on the beach. Its wares stand on driftwood, and the purse lies below the awning.</summary>
public static class BankTemplates
{
    private const float CardWidth = 284;
    private const float CardHeight = 306;
    /// <summary>
    /// From the left edge of one card to that of the next: 284 + 18 = 302.
    /// </summary>
    private const float CardStep = CardWidth + 18;
    /// <summary>
    /// The gap of 58 isn't empty. A gem card's button, 78 high with its middle 15 above the lower
    /// edge, hangs 24 below it, and the badge of the card beneath rises 31 above its own. That
    /// takes 55, before the badge's tilt.
    /// </summary>
    private const float RowStep = CardHeight + 58;
    private const float Top = 44;
    private const float Side = 24;
    private const float BundleWidth = 384;
    private const float ViewWidth = 1568;
    private const float ViewHeight = 768;
    /// <summary>
    /// How far both rows of the energy area move to the left of the middle, to leave the right side
    /// to the friends.
    /// </summary>
    private const float FriendsRoom = 165;
    private const int Rows = 2;

    public static Template<BankPackageItem> Gems { get; } = new("BankPackageItem", MakeGems);
    public static Template<BankPackageItem> Bundle { get; } = new("BankSpecialItem", MakeBundle);

    /// <summary>Leads to the pass of the season.</summary>
    public static Template<VelButton> Pass { get; } = new("GoldPassBankSpecialItem", MakePass);
    public static Template<BankPopupEnergyItem> Energy { get; } = new("BankPopupEnergyItem", MakeEnergy);
    public static Template<BankPopupDynamiteItem> Dynamite { get; } = new("BankPopupDynamiteItem", MakeDynamite);
    public static Template<BankPopupAdItem> Film { get; } = new("BankPopupAdItem", MakeFilm);

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(BankPopup), b =>
    {
        var popup = b.Popup<BankPopup>(1632, 840, footer: false).At(Align.MiddleCenter, 0, -64);
        var window = popup.Frame().Window;
        // Hides what holds the title, not just its text.
        popup.Frame().Title.Transform.Parent!.Object.SetActive(false);
        b.Picture(window, Pictures.Ui("awning-beach"), 196).At(Align.UpperCenter, 0, 182);
        b.Picture(window, Pictures.Ui("beach-shelves"), ViewHeight).At(Align.UpperCenter, 0, -36);
        popup.Tabs = b.Tabs(window, "bank.tab.gems", "bank.tab.energy");
        // Energy and coins share place 1 and would cover each other if both were showing. The
        // popup gets hold of these two; the gems at place 0 have a place to themselves and aren't
        // handed to it.
        popup.EnergyHudComponent = b.Purse(window, ScoreType.Energy, "energy", 1);
        popup.CoinHudComponent = b.Purse(window, ScoreType.Coin, "coin", 1);
        b.Purse(window, ScoreType.Gem, "gem", 0);
        popup.PebblePurse = b.PebblePurse(window);
        popup.GemCoinArea = b.GemArea(window);
        popup.EnergyArea = b.EnergyArea(window);
        var word = b.Slice(window, "tooltip", 1000, 62, 0.7f).CenteredAt(Align.LowerCenter, 0, -26);
        b.Text(word, TextStyle.On(Ink.OnTeal, 28).OneLine, "toystore.shortcuts", 940, 40).CenteredAt(Align.MiddleCenter, 0, 3);
        popup.WordOfShortcuts = word.Object;
        // The frame made this button before the rest of the window was filled, so it is raised
        // last, above what was added since.
        popup.Frame().CloseButton.Transform.MoveToFront();
        return popup;
    });

    /// <summary>Two rows, filled side by side.</summary>
    internal static void ArrangeGems(RectTransform root, IReadOnlyList<BankPackageItem> items)
    {
        // Rounds up, so that an odd item still gets a column: 7 items make (7 + 1) / 2 = 4
        // columns, with 4 in the upper row and 3 in the lower.
        var columns = (items.Count + Rows - 1) / Rows;
        // With 4 columns, item 5 stands in column 1 of row 1, at x = 24 + 302 = 326 and y = -44 -
        // 364 = -408. An empty list never gets here, so the division by 0 columns doesn't happen.
        for (var i = 0; i < items.Count; i++)
            items[i].At(Align.UpperLeft, Side + (i % columns * CardStep), -Top - (i / columns * RowStep));
        // 4 columns make 24 + 4 * 302 = 1232. The gap after the last card is counted in and serves
        // as the right margin.
        root.Sized(Side + (columns * CardStep), ViewHeight);
    }

    /// <summary>What the player has, over the upper right corner of a window that covers the counters.</summary>
    public static BankPopupHudComponent Purse(this Builder b, RectTransform window, int scoreType, string icon, int placeFromRight)
    {
        var counter = b.Counter(window, icon, 210);
        // Place 0 lies at -120 and place 1 at -372: each step of 252 holds a counter of 210 and a
        // gap.
        var purse = counter.Root.At(Align.UpperRight, -120 - (placeFromRight * 252), 72).Object.Add<BankPopupHudComponent>();
        (purse.ScoreType, purse.AmountText) = (scoreType, counter.Text);
        return purse;
    }

    private static PebblePurse PebblePurse(this Builder b, RectTransform window)
    {
        var counter = b.Counter(window, "pebble", 130);
        // The same as place 2 in Purse: -120 - 2 * 252 = -624. A change of the step there has to
        // be made here, too.
        var purse = counter.Root.At(Align.UpperRight, -624, 72).Object.Add<PebblePurse>();
        purse.AmountText = counter.Text;
        // Over the middle of the window
        var sign = b.Slice(counter.Root, "sign-driftwood", 880, 84).CenteredAt(Align.MiddleCenter, -127, 90);
        // The text is a child of the sign and tilts with it, and the sign is a child of the
        // counter: whatever hides or moves the counter takes both along.
        sign.Transform.LocalEulerAngles = new(0, 0, -0.8f);
        b.Text(sign, TextStyle.Heading.Sized(40).OneLine, "toystore.sign", 740, 52).CenteredAt(Align.MiddleCenter, 0, 2);
        return purse;
    }

    private static BankGemCoinArea GemArea(this Builder b, RectTransform window)
    {
        // The component sits on the group itself, so switching off its object hides the list, the
        // packs and all else inside.
        var area = b.Group(window, "Gems").Sized(ViewWidth, ViewHeight).At(Align.UpperLeft, 32, -36).Object.Add<BankGemCoinArea>();
        area.ScrollRect = b.ScrollList(area, ViewWidth, ViewHeight, Side, horizontal: true).At(Align.MiddleCenter);
        area.ScrollRect.Object.Add<ScrollRectEnsureVisible>();
        area.Arrows = b.ScrollArrows(area.ScrollRect);
        // As large as the view to begin with. The packs belong under this group, within the
        // scrolled content, or they wouldn't move with it.
        area.BankPackageRoot = b.Group(area.ScrollRect.Content, "Packs").Sized(ViewWidth, ViewHeight);
        return area;
    }

    private static BankEnergyArea EnergyArea(this Builder b, RectTransform window)
    {
        var area = b.Group(window, "Energy").Filling().Object.Add<BankEnergyArea>();
        // CenteredAt wants the middle of the row, so half a card is added to its upper edge: -82 -
        // 153 = -235. The lower row comes to -595, which leaves 54 between the cards. CardStep -
        // CardWidth is the same gap of 18 that the gems have.
        area.RootEnergyOffers =
            b.Row(area, CardStep - CardWidth).CenteredAt(Align.UpperCenter, -FriendsRoom, -82 - (CardHeight / 2)).Rect();
        area.RootPowerUpItems =
            b.Row(area, CardStep - CardWidth).CenteredAt(Align.UpperCenter, -FriendsRoom, -442 - (CardHeight / 2)).Rect();
        area.Friends = b.Friends(area);
        return area;
    }

    /// <summary>Those who give energy for nothing, if one asks them.</summary>
    private static BankFriends Friends(this Builder b, Component area)
    {
        var friends = b.Inset(area, 300, 690).At(Align.UpperRight, -56, -80);
        // The mask cuts off what reaches beyond 284 by 340. The pictures inside are moved to the
        // sides and partly below the edge, and count on that.
        var view = b.New<RectMask>("View", friends.Transform).Sized(284, 340).At(Align.UpperCenter, 0, -10);
        view.CornerRadius = 16;
        b.Picture(view, Pictures.Ui("stall-view"), 360).At(Align.LowerCenter, 70, -6);
        b.Guest(view, "dot-happy", 236, standIn: "maren-happy").At(Align.LowerCenter, -58, -4);
        b.Guest(view, "miro-happy", 206).At(Align.LowerCenter, 62, -14);
        b.Slice(friends, "header-plate", 314, 62, 0.72f).CenteredAt(Align.UpperCenter, 0, -356);
        var row = friends.Object.Add<BankFriends>();
        row.Text = b.Text(friends, TextStyle.Heading, "bank.friends", 250, 96).CenteredAt(Align.LowerCenter, 0, 190);
        row.AskButton = b.Button<VelButton>(friends, ButtonColor.Wood, 220, 84).CenteredAt(Align.LowerCenter, 0, 80);
        return row;
    }

    private static BankPackageItem MakeGems(Builder b)
    {
        var item = b.ShelfItem<BankPackageItem>("Pack", out var card, out var place);
        item.IconContainer = place;
        (item.ContentIcon, item.ContentAmountText) = b.Amount(card, 50, 42);
        // Amount returns the icon and the label, not the row that holds them. The icon's parent is
        // that row, and moving it moves both.
        item.ContentIcon.Transform.Parent!.Rect().CenteredAt(Align.LowerCenter, 0, 82);
        return b.Priced(item, card, 216, 78);
    }

    private static VelButton MakePass(Builder b)
    {
        // As high as the whole view, not as a card: it takes the height of both rows.
        var item = b.New<RectTransform>("Pass").Sized(BundleWidth, ViewHeight);
        var card = b.Picture(item, Pictures.Ui("bundle-card-pass"), 670).At(Align.UpperCenter, 0, -Top);
        b.Icon(card, "crown", 250).CenteredAt(Align.UpperCenter, 0, -200);
        b.Text(card, TextStyle.Heading.Sized(36).OneLine, "bank.pass.title", 320, 46).CenteredAt(Align.UpperCenter, 0, -432);
        b.Text(card, TextStyle.Hint, "bank.pass.text", 320, 90).CenteredAt(Align.UpperCenter, 0, -508);
        // What comes back is the button, two levels below the root: the template's component isn't
        // on its outermost object.
        return b.Button(card, ButtonColor.Wood, "ui.popup.bank.goldpass.buy", 260, 84).CenteredAt(Align.LowerCenter, 0, 16);
    }

    private static BankPackageItem MakeBundle(Builder b)
    {
        var item = b.New<RectTransform>("Bundle").Sized(BundleWidth, ViewHeight).Object.Add<BankPackageItem>();
        var card = b.Picture(item, Pictures.Ui("bundle-card"), 670).At(Align.UpperCenter, 0, -Top);
        item.IconContainer = b.Group(card, "Picture").Sized(300, 240).CenteredAt(Align.UpperCenter, 0, -164);
        item.TitleText = b.Label(card, TextStyle.Heading.Sized(36).OneLine, "", 320, 46).CenteredAt(Align.UpperCenter, 0, -328);
        (item.ContentIcon, item.ContentAmountText) = b.Amount(card, 56, 46);
        item.ContentIcon.Transform.Parent!.Rect().CenteredAt(Align.UpperCenter, 0, -390);
        // The upper row comes first, 176 above the card's lower edge, then the one at 96.
        Row[] rows = [b.Row(card, 8).CenteredAt(Align.LowerCenter, 0, 176), b.Row(card, 8).CenteredAt(Align.LowerCenter, 0, 96)];
        var extras = new List<AmountParts>();
        for (var i = 0; i < BundleContents.MostShown; i++)
        {
            // Two to a row: 0 and 1 go into the upper one, 2 and 3 into the lower. There are two
            // rows, so MostShown can't exceed 4 without a third: i = 4 would ask for rows[2].
            var field = b.Inset(rows[i / 2], 158, 70, 0.62f);
            // No picture yet: it is handed on in the AmountParts, together with its field and
            // label, for the item to fill.
            var icon = b.Picture(field, null, 56).CenteredAt(Align.MiddleLeft, 38, 1);
            extras.Add(new(field.RectTransform, icon, b.Label(field, TextStyle.Number.Sized(28).OneLine, "", 84, 40)
                .CenteredAt(Align.MiddleRight, -46, 1)));
        }

        item.Extras = extras;
        return b.Priced(item, card, 260, 84);
    }

    /// <summary>With a button that says what it costs, and a scrap for a remark.</summary>
    private static BankPackageItem Priced(this Builder b, BankPackageItem item, Component card, float width, float height)
    {
        item.BuyButton = b.Button<VelButton>(card, ButtonColor.Green, width, height).CenteredAt(Align.LowerCenter, 0, 15);
        b.AddIcon(item.BuyButton, "gem");
        // Lies over the middle of the button and grows with it: 78 * 0.79 gives about 62.
        item.OfflineImage = b.Icon(item.BuyButton, "task-fog", height * 0.79f).CenteredAt(Align.MiddleCenter, 0, 5);
        item.Badge = b.Badge(card);
        return item;
    }

    private static BankPopupEnergyItem MakeEnergy(Builder b)
    {
        var item = b.ShelfItem<BankPopupEnergyItem>("EnergyPack", out var card, out var place);
        // One pile for each size, from 1 up, so that size n has index n - 1. BankPopupEnergyItem
        // counts on this order when it shows a picture and when it starts the tween from it.
        item.Images =
            [.. Enumerable.Range(1, BankEnergyArea.EnergyPacks).Select(size => b.Bolts(place, size).CenteredAt(Align.MiddleCenter))];
        item.EnergyText = b.Label(card, TextStyle.Number.Sized(44).OneLine, "", 200, 50).CenteredAt(Align.LowerCenter, 0, 82);
        item.PurchaseButton = b.GemButton<GemButton>(card, 190, 78).CenteredAt(Align.LowerCenter, 0, 14);
        return item;
    }

    private static BankPopupDynamiteItem MakeDynamite(Builder b)
    {
        var item = b.ShelfItem<BankPopupDynamiteItem>("DynamitePack", out var card, out var place);
        // Whoever buys with a double click doesn't take it in hand, too
        item.Object.Add<CanvasGroup>().SecondsToNotice = SecondClick.SecondsToCome;
        // In the order of Dynamites.Kinds, so an index into that list fits this one as well.
        item.Images =
            [.. Dynamites.Kinds.Select(kind => b.Icon(place, Dynamites.PictureOf(kind), 166).CenteredAt(Align.MiddleCenter))];
        item.AmountText = b.Label(card, TextStyle.Amount.Sized(40).OneLine, "", 90, 46).CenteredAt(Align.MiddleCenter, 78, 10);
        b.Icon(card, "task-rock", 50).CenteredAt(Align.LowerCenter, -58, 82);
        item.AreaText = b.Label(card, TextStyle.Number.Sized(34).OneLine, "", 120, 46).CenteredAt(Align.LowerCenter, 30, 82);
        item.UseButton = b.Button(card, ButtonColor.Green, "verb.use", 190, 78).CenteredAt(Align.LowerCenter, 0, 14);
        // In the very place of the use button, and of the same size: only one of the two can be
        // showing at a time.
        item.PurchaseButton = b.GemButton<GemButton>(card, 190, 78).CenteredAt(Align.LowerCenter, 0, 14);
        return item;
    }

    private static BankPopupAdItem MakeFilm(Builder b)
    {
        var item = b.ShelfItem<BankPopupAdItem>("Film", out var card, out var place);
        b.Glow(place, 96).CenteredAt(Align.MiddleCenter);
        b.Icon(place, "energy", 150).CenteredAt(Align.MiddleCenter);
        item.AmountText = b.Label(card, TextStyle.Number.Sized(44).OneLine, "", 200, 50).CenteredAt(Align.LowerCenter, 0, 82);
        item.WatchButton = b.FilmButton<RewardedAdButton>(card, 216, 78).CenteredAt(Align.LowerCenter, 0, 14);
        // Takes the place of the watch button, so these two have to take turns as well.
        item.NotReadyButton = b.Button<VelButton>(card, ButtonColor.Grey, 216, 78).CenteredAt(Align.LowerCenter, 0, 14);
        return item;
    }

    /// <summary>A card on which something stands.</summary>
    private static T ShelfItem<T>(this Builder b, string name, out Image card, out RectTransform picture) where T : Component
    {
        // The item's component sits on the root; its parts hang on the card, which fills the root
        // and is handed out for that.
        var item = b.New<RectTransform>(name).Sized(CardWidth, CardHeight).Object.Add<T>();
        card = b.Slice(item, "shop-card", CardWidth, CardHeight).At(Align.MiddleCenter);
        // Reaches from 34 below the card's middle to 146 above it. That leaves 119 at the bottom
        // for the amount and the button.
        picture = b.Group(card, "Picture").Sized(240, 180).CenteredAt(Align.MiddleCenter, 0, 56);
        return item;
    }

    private static (Image Icon, Label Text) Amount(this Builder b, Component card, float icon, float text)
    {
        var row = b.Row(card, 10);
        var picture = b.Icon(row, "gem", icon);
        var label = b.Label(row, TextStyle.Number.Sized(text).OneLine, "", 120, text * 1.2f);
        // The width of 120 is only a start: the label takes that of its number, so that icon and
        // number stay centred together.
        label.Object.Add<ContentFitter>().Horizontal = true;
        return (picture, label);
    }

    private static BankBadge Badge(this Builder b, Component card)
    {
        var scrap = b.Slice(card, "scrap", 204, 70).CenteredAt(Align.UpperCenter, 14, -4);
        scrap.Transform.LocalEulerAngles = new(0, 0, 2.5f);
        b.Picture(scrap, Pictures.Ui("pin-teal"), 30).CenteredAt(Align.UpperCenter, 0, -13);
        // On the scrap itself, so that hiding the badge's object takes the pin and the text along.
        var badge = scrap.Object.Add<BankBadge>();
        badge.Text = b.Text(scrap, TextStyle.Heading.Sized(27).OneLine, "", 168, 36).CenteredAt(Align.MiddleCenter, 0, -5);
        return badge;
    }

    private static RectTransform Bolts(this Builder b, Component parent, int size)
    {
        var pile = b.Group(parent, "Bolts").Sized(200, 170);
        // The glow grows with the pack: 72 for size 1, 108 for size 4.
        b.Glow(pile, 60 + (size * 12)).CenteredAt(Align.MiddleCenter);
        switch (size)
        {
            case 1:
                Bolt(0, 0, 116);
                break;
            case 2:
                Bolt(-32, 8, 116, 8);
                Bolt(34, -8, 116, -8);
                break;
            case 3:
                Bolt(-54, -8, 112, 14);
                Bolt(54, -8, 112, -14);
                // The big one comes last, to lie in front of the two at its sides.
                Bolt(0, 6, 140);
                break;
            // Size 4 and whatever is above it. The order matters: two bolts behind, then the
            // barrel, then a small bolt on its front.
            default:
                Bolt(-28, 28, 76, 14);
                Bolt(30, 28, 76, -14);
                b.Picture(pile, Pictures.Ui("barrel-gift"), 116).CenteredAt(Align.MiddleCenter, 0, -26);
                Bolt(-2, -31, 47);
                break;
        }

        return pile;

        // Places a bolt by its middle, counted from the middle of the pile; turn is in degrees,
        // and opposite signs make a mirrored pair.
        void Bolt(float x, float y, float height, float turn = 0) =>
            b.Icon(pile, "energy", height).CenteredAt(Align.MiddleCenter, x, y).Transform.LocalEulerAngles = new(0, 0, turn);
    }
}
