/*
 * Builds the tavern's popup, its help popup, the order card and the ingredient tile out of nested
 * components, and puts the parts that change later into properties of the views. Register makes
 * the two popups known by name, while card and tile are offered as templates. MakeTavern lays the
 * open and the closed state into the same window; OpenView calls Track and Kitchen, and Kitchen
 * calls AddPot and AddBusy. Pictures made with null and labels made with an empty text have no
 * content yet when the builder returns.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Economy.Rewards.Track;

namespace BrindleCove.Game.Buildings.Taverns.Popup;

/// <summary>How the kitchen looks.</summary>
public static class TavernTemplates
{
    // There is room for no more cards, and for no more in the pot.
    internal const int MostGuests = 3;
    internal const int MostIngredients = 3;

    /// <summary>
    /// Scene, lower card, pot and busy text share this width. Counter and awning add 18 and 24 to
    /// it, so they stick out by 9 and 12 on either side.
    /// </summary>
    private const float KitchenWidth = 1146;
    private const float TrackWidth = 980;
    /// <summary>
    /// The start of two portrait names: "-talk" is added for the open kitchen and "-happy" for the
    /// closed one.
    /// </summary>
    private const string Chef = "chef";

    /// <summary>
    /// Receives the building method itself, not a finished card.
    /// </summary>
    public static Template<TavernOrderItem> Order { get; } = new("Order", MakeOrder);
    public static Template<RequiredItem> Ingredient { get; } = new("Ingredient", MakeIngredient);

    /// <summary>
    /// The keys are made from the class names, as is the name that TavernPopupData passes on, so
    /// renaming a popup class keeps both in step. Before this has run, there is nothing under these
    /// keys.
    /// </summary>
    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(TavernPopup), MakeTavern);
        Templates.Add(PopupTemplateManager.Path + nameof(TavernInfoPopup), MakeInfo);
    }

    private static TavernPopup MakeTavern(Builder b)
    {
        var popup = b.Popup<TavernPopup>(TavernPopup.OpenSize.X, TavernPopup.OpenSize.Y, "building.BaseTavern", footer: false)
            .At(Align.MiddleCenter, 0, -22);
        var window = popup.Frame().Window;
        // Both views fill the same window. ClosedView switches its own root off at its end, so a
        // new popup begins with the open state.
        popup.OpenStateView = b.OpenView(window);
        popup.ClosedStateView = b.ClosedView(window);
        popup.ResetButton = b.StaffButton(window, "speed").CenteredAt(Align.LowerLeft, 0, 0);
        popup.InfoButton = b.RoundButton<VelButton>(window, "info", 80).Named("InfoButton").CenteredAt(Align.UpperLeft, 18, -22);
        // The same button in two roles: the popup's accept button is the cook button. It exists
        // once OpenView has run through Kitchen and AddPot, so this can't move up.
        popup.AcceptButton = popup.OpenStateView.OrderInfoView.CookButton;
        // Covers the whole open size without being seen, and is switched off until something needs
        // it.
        popup.Shield = b.New<Image>("Shield", window).Sized(TavernPopup.OpenSize.X, TavernPopup.OpenSize.Y).At(Align.MiddleCenter);
        popup.Shield.Color = Color.Clear;
        popup.Shield.Object.SetActive(false);
        return popup;
    }

    // --- open ---

    private static TavernOpenStateView OpenView(this Builder b, Component window)
    {
        var root = b.Group(window, "Open").Filling();
        var view = root.Object.Add<TavernOpenStateView>();
        view.RewardTrackItem = b.Track(root);
        view.RemainingUpTimeUI = b.Stay(root, 286, 50, key: "tavern.open");
        view.RemainingUpTimeUI.Looks = CountdownRuleSystem.HowLong;
        view.RemainingUpTimeUI.Root.At(Align.UpperRight, -58, -103);

        // 138 and 96 are half of a card of 276 by 192. Cards are built around their middle, so a
        // card at the origin of this group has its upper left corner at 56, -224.
        var cards = b.Group(root, "Orders").Sized(0, 0).At(Align.UpperLeft, 56 + 138, -224 - 96);
        view.OrdersArea = cards.Object.Add<TavernOrdersArea>();
        view.OrderInfoView = b.Kitchen(root);
        return view;
    }

    private static TavernRewardTrackItem Track(this Builder b, Component root)
    {
        var bar = b.RewardBar(root, TrackWidth, 46).At(Align.UpperLeft, 190, -108);
        bar.IsEven = false;
        // Sits on the bar's own object, so the bar must be made first. The item's Init and
        // Activate use Bar straight away, so it is set here.
        var track = bar.Object.Add<TavernRewardTrackItem>();
        track.Bar = bar;
        var plate = b.Slice(root, "header-plate", 132, 66, 0.72f).At(Align.UpperLeft, 62, -98);
        track.ProgressText = b.Label(plate, TextStyle.On(Ink.OnWood, 32).OneLine, "", 110, 44).At(Align.MiddleCenter, 0, 3);
        return track;
    }

    private static TavernOrderItem MakeOrder(Builder b)
    {
        // The outer object has no size and the card lies centred on it, so whoever places the
        // order places the middle of the card.
        var card = b.Card(b.New<RectTransform>("Order").Sized(0, 0), 276, 192).CenteredAt(Align.MiddleCenter);
        // The item belongs to the outer object, the parent of the card, while the button below is
        // on the card itself.
        var item = card.Transform.Parent!.Object.Add<TavernOrderItem>();
        item.Ground = card;
        item.SelectButton = card.Object.Add<VelButton>();
        b.Glow(card, 92).CenteredAt(Align.MiddleCenter, 0, 4);
        item.OrderImage = b.Picture(card, null, 150).CenteredAt(Align.MiddleCenter, 0, 6);
        item.CheckMarkImage = b.Icon(card, "check", 62).CenteredAt(Align.UpperRight, -28, -22);
        return item;
    }

    private static TavernOrderInfoView Kitchen(this Builder b, Component root)
    {
        var kitchen = b.Group(root, "Kitchen").Sized(KitchenWidth, 604).At(Align.UpperRight, -58, -230);
        var view = kitchen.Object.Add<TavernOrderInfoView>();
        b.Card(kitchen, KitchenWidth, 290).At(Align.LowerCenter);
        // A mask: what reaches beyond it is cut off, such as the lower 26 of the chef and 24 of
        // the guest.
        var scene = b.New<RectMask>("Scene", kitchen.Transform).Sized(KitchenWidth, 316).At(Align.UpperCenter, 0, -10);
        scene.CornerRadius = 16;
        b.Wide(scene, "kitchen-wide", KitchenWidth).At(Align.LowerCenter);
        b.Picture(scene, Pictures.FindPortrait(Chef + "-talk"), 268).At(Align.LowerRight, -70, -26);
        view.CharacterImage = b.Picture(scene, null, 252).At(Align.LowerLeft, 70, -24);
        // Picture and tail are children of the bubble, so they move and vanish with it.
        view.Wish = b.Slice(scene, "bubble", 224, 178).CenteredAt(Align.MiddleCenter, -96, -22).RectTransform;
        b.Tail(view.Wish, Align.MiddleLeft, -30);
        view.OrderImage = b.Picture(view.Wish, null, 150).CenteredAt(Align.MiddleCenter, 0, 8);

        // Hides the seam. The lower card begins 314 below the top (604 - 290) and the scene ends
        // at 326 (10 + 316); the counter reaches from 296 to 368.
        var counter = b.Slice(kitchen, "header-plate", KitchenWidth + 18, 72, 0.8f).At(Align.UpperCenter, 0, -296);
        view.OrderName = b.Label(counter, TextStyle.On(Ink.OnWood, 36).OneLine, "", 500, 46).At(Align.MiddleCenter, 0, 3);
        // Hangs on the kitchen, not on the scene, whose mask would cut off what sticks out at the
        // top and the sides.
        b.Wide(kitchen, "awning-teal-wide", KitchenWidth + 24).At(Align.UpperCenter, 0, 20);
        b.AddPot(view, kitchen);
        b.AddBusy(view, kitchen);
        return view;
    }

    private static void AddPot(this Builder b, TavernOrderInfoView view, Component kitchen)
    {
        // The same place and size as the busy group of AddBusy. Both are left switched on here, so
        // the view has to choose between them.
        var pot = view.OrderSelectedStateRoot = b.Group(kitchen, "Pot").Sized(KitchenWidth, 236).At(Align.LowerCenter);
        // Three tiles of 172 with gaps of 20 take 556 and end at 590. The arrow, 74 wide around
        // 648, begins at 611; a fourth tile would lie across it.
        view.RequirementItemsRoot = b.Row(pot, 20).At(Align.LowerLeft, 34, 26).RectTransform;
        b.Icon(pot, "arrow-right", 74).CenteredAt(Align.LowerLeft, 648, 116);
        // Stands above the cook button: that one's middle is 220 from the right edge (40 + 180)
        // and its top at 136, while this row begins at 151.
        var gains = b.Row(pot, 26).CenteredAt(Align.LowerRight, -218, 178);
        view.EnergyAmountText = b.Gain(gains, "energy").Text;
        (view.ExpAmountText, view.ExpIconTransform) = b.Gain(gains, "experience");
        view.CookButton = b.Button<VelButton>(pot, ButtonColor.Green, 360, 100).Named("CookButton").At(Align.LowerRight, -40, 36);
    }

    /// <summary>
    /// Returns the icon along with the text, because the view keeps the one for experience. For
    /// energy the caller takes the text alone.
    /// </summary>
    private static (Label Text, RectTransform Icon) Gain(this Builder b, Component row, string icon)
    {
        var part = b.Group(row).Sized(150, 54);
        var picture = b.Icon(part, icon, 54).At(Align.MiddleLeft);
        return (b.Label(part, TextStyle.Number.Sized(42).Aligned(Align.MiddleLeft).OneLine, "", 96, 54)
            .At(Align.MiddleLeft, 58, 0), picture.RectTransform);
    }

    private static void AddBusy(this Builder b, TavernOrderInfoView view, Component kitchen)
    {
        var busy = view.OrderNotSelectedStateRoot = b.Group(kitchen, "Busy").Sized(KitchenWidth, 236).At(Align.LowerCenter);
        b.Text(busy, TextStyle.Heading.Sized(38), "tavern.busy", 800, 50).CenteredAt(Align.LowerCenter, 0, 150);
        b.Text(busy, TextStyle.Hint, "label.moment", 800, 44).CenteredAt(Align.LowerCenter, 0, 98);
    }

    private static RequiredItem MakeIngredient(Builder b)
    {
        var tile = b.Card(b.New<RectTransform>("Ingredient").Sized(172, 182), 172, 182).At(Align.MiddleCenter);
        // Made before the picture and the labels, as the ground of the tile that can be tapped.
        var background = b.TapArea<VelButton>(tile, "Ground");
        var icon = b.Picture(tile, null, 104).CenteredAt(Align.MiddleCenter, 0, 22);
        var amount = b.Label(tile, TextStyle.Number.Sized(31).OneLine, "", 140, 40).At(Align.LowerCenter, 0, 16);
        var name = b.Label(tile, TextStyle.Small, "", 10, 10);
        name.Object.SetActive(false); // its picture says enough
        // Shares its corner with the search button below, so the two would overlap if both were
        // shown.
        var ready = b.Icon(tile, "check", 46).CenteredAt(Align.UpperRight, -20, -18);
        var hint = b.RoundButton<VelButton>(tile, "search", 56).CenteredAt(Align.UpperRight, -20, -20);
        var item = tile.Transform.Parent!.Object.Add<RequiredItem>();
        // Takes the finished parts, so it comes last. The hidden name is handed over as well, and
        // can still be given a text.
        item.Parts = new(tile, icon, name, amount, ready, hint, background) { ReadyPiece = "card" };
        return item;
    }

    // --- closed ---

    private static TavernClosedStateView ClosedView(this Builder b, Component window)
    {
        var root = b.Group(window, "Closed").Filling();
        var view = root.Object.Add<TavernClosedStateView>();
        var scene = b.New<RectMask>("Scene", root.Transform).Sized(892, 384).At(Align.UpperCenter, 0, -96);
        scene.CornerRadius = 18;
        b.Wide(scene, "kitchen-night", 892).At(Align.LowerCenter);
        // Portrait and sign are in one group, so the view can move or hide them together.
        view.Chef = b.Group(scene, "Chef").Filling();
        b.Picture(view.Chef, Pictures.FindPortrait(Chef + "-happy"), 320).At(Align.LowerCenter, -190, -14);
        var sign = b.Slice(view.Chef, "bubble", 380, 148).CenteredAt(Align.MiddleCenter, 196, 50);
        b.Tail(sign, Align.MiddleLeft, -20);
        b.Text(sign, TextStyle.Heading, "tavern.closed.sign", 340, 44).CenteredAt(Align.MiddleCenter, 0, 24);
        b.Text(sign, TextStyle.Body, "tavern.closed.soon", 340, 40).CenteredAt(Align.MiddleCenter, 0, -22);
        // Covers the lower edge of the scene, which ends at 480 (96 + 384): the plate reaches from
        // 452 to 512.
        b.Slice(root, "header-plate", 914, 60, 0.7f).At(Align.UpperCenter, 0, -452);

        // Holds the line of text and the clock, but not the button, so the countdown can be hidden
        // while the button stays.
        view.Countdown = b.Group(root, "Countdown").Filling();
        b.Text(view.Countdown, TextStyle.Hint, "tavern.closed.opens", 600, 40).CenteredAt(Align.LowerCenter, 0, 244);
        view.RemainingDownTimeUI = b.Clock(view.Countdown, 400, 78);
        view.RemainingDownTimeUI.Root.CenteredAt(Align.LowerCenter, 0, 180);
        view.DownTimeSkipButton = b.GemButton<GemButton>(root, 340).Named("OpenNowButton").CenteredAt(Align.LowerCenter, 0, 86);
        b.Verb(view.DownTimeSkipButton, "tavern.closed.opennow");
        root.Object.SetActive(false);
        return view;
    }

    private static TavernInfoPopup MakeInfo(Builder b)
    {
        // Has a footer with a button of its own for accepting, unlike the tavern's popup, which is
        // made without one.
        var popup = b.Popup<TavernInfoPopup>(600, 0, "howto.title", RibbonColor.Teal);
        b.HowTo(popup.Body, "corn-soup", "tavern.howto.1");
        b.HowTo(popup.Body, "gift", "tavern.howto.2");
        b.HowTo(popup.Body, "clock", "tavern.howto.3");
        popup.AcceptButton = b.Button(popup.Footer, ButtonColor.Green, "verb.gotit");
        return popup;
    }

    /// <summary>A piece as wide as it shall be, in its own shape.</summary>
    private static Image Wide(this Builder b, Component parent, string piece, float width)
    {
        // The third argument of Picture is a height, worked out from the shape of the piece: one
        // of 200 by 50 gets 223 for a width of 892. The piece must have a width above zero.
        var picture = Pictures.Ui(piece);
        return b.Picture(parent, picture, width * picture.Size.Y / picture.Size.X);
    }
}
