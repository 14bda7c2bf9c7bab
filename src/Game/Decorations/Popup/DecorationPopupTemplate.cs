/*
 * Builds the three decoration windows in code and fills in the parts their classes work with.
 * Register files one builder method for each window under its name. Make puts the chooser together
 * with helpers for the ring and its arrows, the placed item, the info area and the buttons, and
 * hands NewCard to the list as its card maker. Texts and pictures that depend on a decoration
 * start out empty. Positions are fixed offsets, so whoever moves or widens one column has to check
 * its neighbours.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Shop.Bank.Popup;

namespace BrindleCove.Game.Decorations.Popup;

/// <summary>A low window: what stands there, the cards, and the chosen one. Above it the place in a ring of light.</summary>
public static class DecorationPopupTemplate
{
    /// <summary>There is no room for more things that one decoration gives.</summary>
    public const int MostGifts = 3;

    /// <summary>
    /// From left to right this holds the placed item (60 to 232), a border at 256, the list (270 to
    /// 1236), a border at 1250 and the info area (1275 to 1725).
    /// </summary>
    private const float Width = 1780;
    private const float Height = 322;

    /// <summary>The arrows leave what stands there in sight.</summary>
    private const float ArrowsAbovePlace = 74;
    /// <summary>
    /// Measured from the left edge of the window. The info area is 450 wide, so it reaches 225 to
    /// either side.
    /// </summary>
    private const float InfoMiddle = 1500;
    /// <summary>
    /// The height is also the height of the list, so exactly one row of cards fits.
    /// </summary>
    private static readonly Vector2 DecorationItemSize = new(168, 236);

    /// <summary>
    /// The keys must equal the names that the popup data passes on. DecorationPopupData uses nameof
    /// as well, but DecorationChargePopupData spells its name out, so renaming that class means
    /// changing the string, too.
    /// </summary>
    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(DecorationPopup), Make);
        Templates.Add(PopupTemplateManager.Path + nameof(DecorationInfoPopup), MakeInfo);
        Templates.Add(PopupTemplateManager.Path + nameof(DecorationChargePopup), MakeCharge);
    }

    private static DecorationPopup Make(Builder b)
    {
        var popup = b.Popup<DecorationPopup>(Width, Height, footer: false).At(Align.LowerCenter, 0, 24);
        var window = popup.Frame().Window;
        // The title sits on a parent of its own. Switching off only the label would leave that
        // parent in view.
        popup.Frame().Title.Transform.Parent!.Object.SetActive(false);
        popup.DecorationFilterArea = b.Tabs(
            window, "decorations.tab.all", "decorations.tab.stored", "decorations.tab.islands", "decorations.tab.seasons",
            "decorations.tab.shop");
        AddPlace(b, popup);
        b.Purse(window, ScoreType.Gem, "gem", 0);

        b.Text(window, TextStyle.Hint.Sized(25), "decorations.here", 180, 34).CenteredAt(Align.UpperLeft, 146, -58);
        popup.DecorationPlacedItem = AddPlacedItem(b, window);
        AddBorder(b, window, 256);

        popup.DecorationPopupScrollView = b
            .VirtualList<DecorationItemViewData, DecorationItemViewContext>(
                window, 966, DecorationItemSize.Y, NewCard, 16, horizontal: true)
            .At(Align.UpperLeft, 270, -44);
        // Centred on the list: 270 + 966 / 2 is 753, and 44 + 236 / 2 is 162 below the top.
        popup.NoItemText = b.Text(window, TextStyle.Hint.Sized(28), "decorations.none", 700, 80)
            .CenteredAt(Align.UpperLeft, 750, -162).Object;
        AddBorder(b, window, 1250);
        popup.DecorationInfoArea = AddInfoArea(b, window);
        AddDeeds(b, popup, window);
        return popup;
    }

    private static void AddPlace(Builder b, DecorationPopup popup)
    {
        // Without a size the group is a mere point, so the ring and both arrows keep their
        // distance to the place when the group is moved.
        popup.DecorationHeaderArea = b.Group(popup, "Places").Sized(0, 0).At(Align.LowerCenter).Object.Add<DecorationHeaderArea>();
        // Behind its siblings, so that the ring does not cover the window.
        popup.DecorationHeaderArea.Transform.MoveToBack();
        b.New<PlaceRing>("Ring", popup.DecorationHeaderArea.Transform).Sized(260, 130).CenteredAt(Align.MiddleCenter);
        popup.DecorationHeaderArea.RightArrow = b.PictureButton<VelButton>(popup.DecorationHeaderArea, Pictures.Ui("arrow-button"), 92)
            .CenteredAt(Align.MiddleCenter, 280, ArrowsAbovePlace).Named("NextPlace");
        popup.DecorationHeaderArea.LeftArrow = b.PictureButton<VelButton>(popup.DecorationHeaderArea, Pictures.Ui("arrow-button"), 92)
            .CenteredAt(Align.MiddleCenter, -280, ArrowsAbovePlace).Named("PreviousPlace");
        // Both arrows use the same picture; the negative scale mirrors this one to point the other
        // way.
        popup.DecorationHeaderArea.LeftArrow.Transform.LocalScale = new(-1, 1, 1);
    }

    private static DecorationPlacedItemView AddPlacedItem(Builder b, Component window)
    {
        var card = b.Card(window, 172, 190).At(Align.UpperLeft, 60, -84);
        // The button is added to the card's own object, so the card has to be what receives the
        // touch.
        card.TakesTouches = true;
        var item = card.Object.Add<DecorationPlacedItemView>();
        (item.Bg, item.Button) = (card, card.Object.Add<VelButton>());
        item.Icon = b.Picture(card, null, 140).CenteredAt(Align.MiddleCenter, 0, 4);
        return item;
    }

    private static void AddBorder(Builder b, Component window, float x)
    {
        var border = b.New<DottedLine>("Border", window.Transform).Sized(8, 210).CenteredAt(Align.UpperLeft, x, -177);
        (border.Color, border.TakesTouches) = (Ink.Faint.WithAlpha(0.8f), false);
    }

    private static DecorationInfoArea AddInfoArea(Builder b, Component window)
    {
        var area = b.Group(window, "InfoArea").Sized(450, Height)
            .CenteredAt(Align.UpperLeft, InfoMiddle, -Height / 2).Object.Add<DecorationInfoArea>();
        area.HeaderText = b.Label(area, TextStyle.Heading.Sized(36), "", 400, 48).CenteredAt(Align.UpperCenter, 0, -64);
        area.InfoText = b.Label(area, TextStyle.Hint.Sized(27), "", 440, 40).CenteredAt(Align.UpperCenter, 0, -108);

        var gifts = b.Row(area, 18).CenteredAt(Align.UpperCenter, 0, -150);
        gifts.SizesWidth = true;
        // The widgets are made once, before the limit text, so they precede it in the row. A
        // decoration with a fourth gift would find no widget for it.
        area.ClaimRewards = [.. Enumerable.Range(0, MostGifts).Select(_ => MakeGift(b, gifts))];
        area.ClaimLimitText = b.Label(gifts, TextStyle.Number.Sized(30).OneLine, "", 140, 40);
        // This is the whole row, so switching it off hides the gifts and the limit text together.
        area.ClaimableInfo = gifts.Object;

        // Lies where AddDeeds puts its buttons, as both are centred about 230 below the top. The
        // lock text and the buttons therefore can't be shown at the same time.
        var locked = b.Inset(area, 420, 84).CenteredAt(Align.UpperCenter, 0, -228);
        area.UnlockText = b.Label(locked, TextStyle.Hint.Sized(27), "", 390, 40).CenteredAt(Align.MiddleCenter, 0, 1);
        area.UnlockObj = locked.Object;
        return area;
    }

    private static DecorationGiftParts MakeGift(Builder b, Component gifts)
    {
        var gift = b.Row(gifts, 6);
        gift.SizesWidth = true;
        var icon = b.Picture(gift, null, 46).KeepingWidth(46);
        return new(gift.RectTransform, icon, b.Label(gift, TextStyle.Number.Sized(30).OneLine, "", 70, 40));
    }

    /// <summary>
    /// Placing, removing and buying share one spot, so only one of the three may be visible at a
    /// time. They span 1306 to 1606, which leaves room for the flip button from 1620 on.
    /// </summary>
    private static void AddDeeds(Builder b, DecorationPopup popup, Component window)
    {
        popup.PlaceButton = Deed(b.Button(window, ButtonColor.Green, "verb.place", 300, 96)).Named("PlaceButton");
        popup.RemoveButton = Deed(b.Button(window, ButtonColor.Red, "verb.remove", 300, 96)).Named("RemoveButton");
        popup.GemButton = Deed(b.GemButton<GemButton>(window, 300, 96)).Named("BuyButton");
        popup.FlipButton = b.RoundButton<VelButton>(window, "flip", 88).CenteredAt(Align.UpperLeft, 1664, -228).Named("FlipButton");
        popup.InfoButton = b.PictureButton<VelButton>(window, Pictures.Icon("info"), 66).CenteredAt(Align.UpperRight, -96, -14)
            .Named("InfoButton");

        // Generic so that each button keeps its own type and fits the property it is assigned to.
        static T Deed<T>(T button) where T : Component => button.CenteredAt(Align.UpperLeft, 1456, -232);
    }

    /// <summary>
    /// Makes a blank card; DecorationSelectItemView.UpdateContent fills it for the item it is to
    /// show. The card is 190 high in a cell of 236, which leaves 23 free above and below.
    /// </summary>
    private static DecorationSelectItemView NewCard(Builder b)
    {
        var root = b.New<RectTransform>("Decoration").Sized(DecorationItemSize.X, DecorationItemSize.Y);
        var cell = root.Object.Add<DecorationSelectItemView>();
        cell.Bg = b.Card(root, DecorationItemSize.X, 190).At(Align.MiddleCenter);
        cell.Bg.TakesTouches = true;
        cell.Button = cell.Bg.Object.Add<VelButton>();
        // Made before the icon, so that it shines behind it. UpdateContent lights it for the
        // selected card only.
        cell.Light = b.Glow(cell.Bg, 80).CenteredAt(Align.MiddleCenter, 0, 8);
        cell.Icon = b.Picture(cell.Bg, null, 132).CenteredAt(Align.MiddleCenter, 0, 10);
        // Overlaps the price tag below, which UpdateContent shows only while the count is under 1.
        cell.ItemCount = b.Label(cell.Bg, TextStyle.Amount.Sized(36).Aligned(Align.MiddleRight), "", 90, 44).At(Align.LowerRight, -16, 14);
        var tag = b.Slice(cell.Bg, "counter", 116, 46, 0.8f).CenteredAt(Align.LowerCenter, 0, 30);
        b.Icon(tag, "gem", 40).CenteredAt(Align.MiddleLeft, 26, 1);
        cell.CurrencyText = b.Label(tag, TextStyle.On(Ink.OnCounter, 27), "", 60, 36).CenteredAt(Align.MiddleRight, -36, 1);
        cell.CurrencyArea = tag.Object;
        return cell;
    }

    private static DecorationInfoPopup MakeInfo(Builder b)
    {
        var popup = b.Popup<DecorationInfoPopup>(590, 760, "decorations.howto.title", RibbonColor.Teal);
        b.HowTo(popup.Body, "hint", "decorations.howto.1");
        b.HowTo(popup.Body, "toy-windmill", "decorations.howto.2");
        b.HowTo(popup.Body, "letter-box", "decorations.howto.3");
        popup.AcceptButton = b.Button(popup.Footer, ButtonColor.Green, "verb.gotit");
        return popup;
    }

    private static DecorationChargePopup MakeCharge(Builder b)
    {
        var popup = b.Overlay<DecorationChargePopup>();
        // An unseen surface over the whole body, made first so that it lies behind the rest: a tap
        // anywhere on it reaches TapButton.
        var ground = b.New<Image>("Ground", popup.Body).Filling();
        ground.Color = Color.Clear;
        popup.TapButton = ground.Object.Add<VelButton>();
        b.Picture(popup.Body, Pictures.Ui("sunburst"), 900).CenteredAt(Align.MiddleCenter, 0, 60);
        popup.DecorationItemIcon = b.Picture(popup.Body, null, 330).CenteredAt(Align.MiddleCenter, 0, 110);
        // What comes back is the label on the ribbon, so its parent is what has to be moved into
        // position.
        popup.DecorationName = b.Ribbon(popup.Body, RibbonColor.Gold, "", 500);
        ((RectTransform)popup.DecorationName.Transform.Parent!).CenteredAt(Align.MiddleCenter, 0, -110);
        popup.Charge = b.Group(popup.Body, "Charge").Sized(260, 90).CenteredAt(Align.MiddleCenter, 0, -220);
        popup.AfterTapChargeText = b.Label(popup.Charge, TextStyle.On(Ink.OnGold, 62), "", 160, 76).CenteredAt(Align.MiddleCenter, -50, 0);
        b.Icon(popup.Charge, "gift", 80).CenteredAt(Align.MiddleCenter, 62, 2);
        return popup;
    }
}
