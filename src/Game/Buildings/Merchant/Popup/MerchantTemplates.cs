/*
 * Builds the market's window, its notes and its confirmation window in code. Register files the
 * two windows under their class names, while notes and requirement rows are static templates.
 * MakeMarket calls one helper for each region: the goal bar, the two stalls and the chest panel.
 * The helpers place the pictures and also fill the properties that the window's logic reads, so a
 * part left out here is missing there. Their order counts: the chest panel takes the buttons that
 * AddGoal has made, and the accept button comes from the order stall.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Shop.Ads.Popup;

namespace BrindleCove.Game.Buildings.Merchant.Popup;

/// <summary>How the market looks.</summary>
public static class MerchantTemplates
{
    /// <summary>The name of whoever stands at the stall.</summary>
    public const string Customer = "Merchant";

    /// <summary>How many notes the board has room for.</summary>
    internal const int MostPlaces = 9;

    /// <summary>How many kinds of goods the stall has room for in an order.</summary>
    internal const int MostWishes = 3;

    /// <summary>How many kinds of goods the panel of the chest has room for, beside the energy.</summary>
    internal const int MostChestGoods = 3;

    /// <summary>
    /// Both stalls use this size and hang in the same place, so ShowDetail can swap them without a
    /// shift.
    /// </summary>
    private const float StallWidth = 476;
    private const float StallHeight = 728;
    private const float RowWidth = 436;
    /// <summary>
    /// Leaves room for the round trash button beside it: 326 + 84 = 410, within the stall's 476.
    /// </summary>
    private const float DeedWidth = 326;

    /// <summary>What large notes are larger by.</summary>
    private const float Large = 410f / 276;

    /// <summary>On a note the pay stands below what is wanted, and is smaller.</summary>
    private const float SmallPay = 0.72f;

    public static Template<MerchantOrderItem> Note { get; } = new("Note", b => MakeNote(b, 1));
    /// <summary>
    /// Both sizes come from one builder, which multiplies its measures by the factor: a card of 276
    /// by 164 becomes about 410 by 244.
    /// </summary>
    public static Template<MerchantOrderItem> LargeNote { get; } = new("Note", b => MakeNote(b, Large));
    public static Template<MerchantAdItem> AdNote { get; } = new("FilmNote", b => MakeAdNote(b, 1));
    public static Template<MerchantAdItem> LargeAdNote { get; } = new("FilmNote", b => MakeAdNote(b, Large));

    /// <summary>They step up to the counter with a hop.</summary>
    private static readonly Clip HopClip = Clip.Build(nameof(CharacterAnimation.Producing), 0.5f, clip => clip
        .Animate("", Property.ScaleY, new(0, 1), new(0.1f, 0.94f, Ease.OutQuad), new(0.26f, 1.07f, Ease.OutQuad),
            new(0.5f, 1, Ease.InOutSine))
        .Animate("", Property.ScaleX, new(0, 1), new(0.1f, 1.03f, Ease.OutQuad), new(0.26f, 0.97f, Ease.OutQuad),
            new(0.5f, 1, Ease.InOutSine)));

    public static Template<RequiredItem> Requirement { get; } = MissingItemsTemplates.Requirement(RowWidth, 76);

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(MerchantPopup), MakeMarket);
        // Sending a customer away and removing the film both name this popup in their data, so a
        // change to the template shows in both questions.
        Templates.Add(PopupTemplateManager.Path + nameof(MerchantOrderDeleteConfirmationPopup), MakeQuestion);
    }

    private static MerchantPopup MakeMarket(Builder b)
    {
        var popup = b.Popup<MerchantPopup>(1560, 880, "building.Merchant", footer: false).At(Align.MiddleCenter, 0, -22);
        var window = popup.Frame().Window;
        b.AddGoal(popup, window);

        var board = b.Picture(window, Pictures.Ui("order-board"), 600).At(Align.UpperLeft, 52, -214);
        popup.Board = board.Object.Add<MerchantBoard>();
        // Notes hang directly on the picture, so their places count from its upper left corner.
        popup.Board.OrderItemRoot = board.RectTransform;

        popup.OrderDetailItem = b.OrderStall(window);
        popup.AdDetail = b.AdStall(window);
        // The stall's own button is also the popup's accept button, so the stall has to be built
        // first.
        popup.AcceptButton = popup.OrderDetailItem.CompleteButton;
        popup.ChestPanel = b.ChestPanel(popup);
        popup.ResetButton = b.StaffButton(window, "speed").CenteredAt(Align.LowerLeft, 0, 0);
        return popup;
    }

    private static void AddGoal(this Builder b, MerchantPopup popup, Component window)
    {
        popup.OrderProgress = b.GoalBar(window, 600, 50).At(Align.UpperLeft, 92, -104);
        b.Icon(popup.OrderProgress, "coin", 84).CenteredAt(Align.MiddleLeft, 2, 2);
        // Hangs on the bar and so moves with it. Its middle is at 92 + 600 + 30 = 722 in the
        // window.
        popup.ChestButton = b.PictureButton<VelButton>(popup.OrderProgress, Pictures.Ui("reward-chest-closed"), 128)
            .Named("ChestButton").CenteredAt(Align.MiddleRight, 30, 12);
        // A child of the chest, so it shakes along when PlayChestFillAnimation punches the chest.
        popup.ChestInfoButton = b.PictureButton<VelButton>(popup.ChestButton, Pictures.Icon("info"), 46)
            .CenteredAt(Align.LowerRight, -8, 16);
        popup.RemainingRewardTime = b.Stay(window, 218);
        // The chest reaches to 722 + 64 = 786, so the clock begins just to the right of it.
        popup.RemainingRewardTime.Root.At(Align.UpperLeft, 788, -101);
    }

    // --- notes ---

    private static MerchantOrderItem MakeNote(Builder b, float size)
    {
        var (root, note) = b.Paper(size);
        // Sits on the root, which moves, turns and fades as a whole, while the ground and the
        // button are on the card.
        var item = root.Object.Add<MerchantOrderItem>();
        item.Ground = note;
        item.SelectButton = note.Object.Add<VelButton>();
        // A point without size, 40 to the right of the middle and 8 above the lower edge on a
        // small note.
        item.Edge = b.Group(note, "Edge").Sized(0, 0).CenteredAt(Align.LowerCenter, 40 * size, 8 * size);
        item.Paper = root.Object.Add<CanvasGroup>();
        // Has the same size and place as the countdown group below; Refresh switches one on and
        // the other off.
        item.OrderInfo = b.Group(note, "Order").Sized(276 * size, 164 * size).At(Align.MiddleCenter);
        item.Wishes = b.Row(item.OrderInfo, 8 * size).CenteredAt(Align.MiddleCenter, 0, 20 * size).RectTransform;
        // Pays has centred the row already; this moves it 48 below the middle, while the wishes
        // stand 20 above it.
        item.Pays = b.Pays(item.OrderInfo, size).CenteredAt(Align.MiddleCenter, 0, -48 * size);
        (item.WishTemplate, item.RewardItemTemplate) = (WishTemplate(size), RewardTemplate(size * SmallPay));

        item.CanceledOrderInfo = b.Group(note, "Gone").Sized(276 * size, 164 * size).At(Align.MiddleCenter);
        b.Text(item.CanceledOrderInfo, TextStyle.Small.Sized(25 * size), "market.next", 240 * size, 34 * size)
            .At(Align.UpperCenter, 0, -36 * size);
        item.RemainingDeleteTime = b.Clock(item.CanceledOrderInfo, 236 * size, 52 * size);
        item.RemainingDeleteTime.Root.CenteredAt(Align.MiddleCenter, 0, -18 * size);

        // Grows only with the square root of the size: on a large note the pin is about 49 across
        // instead of 59.
        item.Pin = b.Picture(note, Pictures.Ui("pin-coral"), 40 * MathF.Sqrt(size)).CenteredAt(Align.UpperCenter, 2, -6);
        // Half of 62 is 31, so the check sticks out 9 beyond the side of a small note and 13 above
        // its top.
        item.ReadyIcon = b.Icon(note, "check", 62 * size).CenteredAt(Align.UpperRight, -22 * size, -18 * size);
        item.QuestMark = QuestMark.AddTo(b, note, 66 * size).CenteredAt(Align.UpperLeft, 22 * size, -18 * size);
        return item;
    }

    private static MerchantAdItem MakeAdNote(Builder b, float size)
    {
        var (root, note) = b.Paper(size);
        var item = root.Object.Add<MerchantAdItem>();
        (item.Ground, item.SelectButton) = (note, note.Object.Add<VelButton>().Named("FilmNote"));
        b.Picture(note, FilmBuilders.Teller, 92 * size).CenteredAt(Align.MiddleLeft, 76 * size, 4);
        item.RewardItemRoot = b.Pays(note, size).CenteredAt(Align.MiddleCenter, 48 * size, 2);
        // With no wishes above it the pay keeps its full size, without SmallPay.
        item.RewardItemTemplate = RewardTemplate(size);
        b.Picture(note, Pictures.Ui("pin-teal"), 40 * MathF.Sqrt(size)).CenteredAt(Align.UpperCenter, 2, -6);
        return item;
    }

    /// <summary>The root hangs where its middle is, from the upper left of the board.</summary>
    private static (RectTransform Root, Image Note) Paper(this Builder b, float size)
    {
        // Has no size of its own, so the card is centred on the very point it turns about. Both
        // anchors are the same corner, so AnchoredPosition is the distance from there.
        var root = b.New<RectTransform>("Note").Sized(0, 0);
        (root.AnchorMin, root.AnchorMax) = (new(0, 1), new(0, 1));
        return (root, b.Card(root, 276 * size, 164 * size).CenteredAt(Align.MiddleCenter));
    }

    private static RectTransform Pays(this Builder b, Component note, float size) =>
        b.Row(note, 18 * size).CenteredAt(Align.MiddleCenter).RectTransform;

    private static Template<MerchantRewardItem> WishTemplate(float size) => new("Wish", b =>
    {
        // Three wishes with gaps of 8 take 3 x 78 + 16 = 250 of a small note's 276; ShowOrder
        // shrinks that row to about 217.
        var side = 78 * size;
        var root = b.New<RectTransform>("Wish").Sized(side, side);
        var item = root.Object.Add<MerchantRewardItem>();
        // No picture yet: MerchantRewardItem.Init sets the icon and fits the label to its number.
        item.Icon = b.Picture(root, null, side).At(Align.MiddleCenter);
        item.AmountText = b.Label(root, TextStyle.Amount.Sized(34 * size).Aligned(Align.MiddleRight).OneLine, "", side, 38 * size)
            .At(Align.LowerRight, 6 * size, -2 * size);
        return item;
    });

    private static Template<MerchantRewardItem> RewardTemplate(float size) => new("Pays", b =>
    {
        var root = b.New<Row>("Pays");
        (root.Spacing, root.ChildAlignment) = (6 * size, Align.MiddleCenter);
        // The row takes on the width of its contents, which is known only once Init has written
        // the amount.
        var fitter = root.Object.Add<ContentFitter>();
        (fitter.Horizontal, fitter.Vertical) = (true, true);
        var item = root.Object.Add<MerchantRewardItem>();
        item.Icon = b.Picture(root, null, 52 * size);
        // 10 is only the width to start from; Init makes it the width of the text plus 4.
        item.AmountText = b.Label(root, TextStyle.Number.Sized(40 * size).OneLine, "", 10, 52 * size);
        return item;
    });

    // --- the stall ---

    private static MerchantOrderDetailItem OrderStall(this Builder b, Component window)
    {
        var stall = b.Stall(window, StallWidth, StallHeight);
        stall.Root.At(Align.UpperRight, -56, -96);
        var detail = stall.Root.Object.Add<MerchantOrderDetailItem>();
        detail.Stall = stall;
        stall.Person.Named(Customer).LetMove();
        detail.NoOrderTextObj = b.Text(stall.Below, TextStyle.Hint, "market.pick", 380, 80)
            .CenteredAt(Align.MiddleCenter).Object.Get<Label>()!;
        b.AddOrderView(detail, stall.Below);
        b.AddAbsence(detail, stall.Below);
        return detail;
    }

    private static void LetMove(this Image person)
    {
        var player = person.Object.Add<StatePlayer>();
        player.Graph.Add(nameof(CharacterAnimation.Idle));
        // The state must bear the name that OnProgressShown sends. The hop squashes the figure to
        // 0.94 of its height, stretches it to 1.07 and is back at 1 after half a second; the width
        // goes the other way.
        player.Graph.Add(nameof(CharacterAnimation.Producing), HopClip);
        person.Object.Add<SpineAnimatedCharacterBehaviour>().AnimationRoots.Add(player);
    }

    private static void AddOrderView(this Builder b, MerchantOrderDetailItem detail, RectTransform below)
    {
        var view = detail.OrderViewObj = b.Group(below, "Order").Filling();
        // Three rows of 76, as many as MostWishes, take 244 with their gaps of 8.
        detail.RequirementItemRoot = b.Column(view, 8).At(Align.UpperCenter, 0, -4).RectTransform;
        // The button below ends at 4 + 90 = 94, so the text at 98 clears it by 4.
        detail.QuestText = b.Label(view, TextStyle.Small, "", RowWidth, 76).At(Align.LowerCenter, 0, 98);
        detail.CompleteButton = b.Button<VelButton>(view, ButtonColor.Green, DeedWidth, 90).Named("CompleteButton")
            .At(Align.LowerRight, -2, 4);
        detail.DeleteButton = b.RoundButton<VelButton>(view, "trash", 84).Named("DeleteButton").At(Align.LowerLeft, 2, 6);
        detail.DeleteButtonGroup = detail.DeleteButton.Object.Add<CanvasGroup>();

        // Lies exactly where the CompleteButton is and has its size, so that one can take the
        // other's place.
        var faded = detail.FadedCompleteButton = b.Button<VelButton>(view, ButtonColor.Grey, DeedWidth, 90).Named("PackingButton")
            .At(Align.LowerRight, -2, 4);
        // The mask does the cutting, and the green picture inside keeps its full width and its
        // left edge; a narrower mask therefore shows less of it without squeezing it.
        detail.PackingFill = b.New<RectMask>("Fill", faded.Transform).Filling();
        b.Slice(detail.PackingFill, "button-green", DeedWidth, 90).At(Align.MiddleLeft).TakesTouches = false;
        b.Text(faded, TextStyle.Button.Sized(35), "market.packing", 280, 50).CenteredAt(Align.MiddleCenter, 0, 5);
    }

    private static void AddAbsence(this Builder b, MerchantOrderDetailItem detail, RectTransform below)
    {
        var view = detail.CanceledOrderObj = b.Group(below, "Gone").Filling();
        // Clock and hint have a group of their own, so they can be hidden while the button stays.
        var wait = detail.Countdown = b.Group(view, "Countdown").Filling();
        detail.RemainingDeleteTime = b.Clock(wait, 310, 72);
        detail.RemainingDeleteTime.Root.CenteredAt(Align.UpperCenter, 0, -84);
        b.Text(wait, TextStyle.Hint, "port.away", 300, 40).CenteredAt(Align.UpperCenter, 0, -148);
        detail.CanceledOrderSkipGemButton = b.GemButton<GemButton>(view, DeedWidth, 88).Named("CallNowButton").At(Align.LowerCenter, 0, 4);
        b.Verb(detail.CanceledOrderSkipGemButton, "market.callnow");
    }

    private static MerchantAdDetailItem AdStall(this Builder b, Component window)
    {
        var stall = b.Stall(window, StallWidth, StallHeight);
        stall.Root.At(Align.UpperRight, -56, -96);
        stall.Name.Write("market.film");
        var detail = stall.Root.Object.Add<MerchantAdDetailItem>();
        stall.Person.Sprite = Pictures.FindPortrait("pella-talk");
        b.Text(stall.Below, TextStyle.Body, "merchant_ad_info", 400, 150).At(Align.UpperCenter, 0, -18);
        detail.WatchAdButton = b.Button<RewardedAdButton>(stall.Below, ButtonColor.Green, "verb.watch", DeedWidth, 88)
            .Named("WatchAdButton").At(Align.LowerRight, -2, 4);
        detail.RemoveAdButton = b.RoundButton<VelButton>(stall.Below, "trash", 84).At(Align.LowerLeft, 2, 5);
        // Starts hidden, as the order stall has the same place; ShowDetail brings it out when the
        // film is chosen.
        stall.Root.Object.SetActive(false);
        return detail;
    }

    // --- what lies over it ---

    private static MerchantOrderChestPopup ChestPanel(this Builder b, MerchantPopup popup)
    {
        var ground = b.New<RectTransform>("ChestPanel", popup.Frame().Window).Filling();
        var panel = ground.Object.Add<MerchantOrderChestPopup>();
        (panel.Window, panel.Openers) = (popup.Frame().Window, [popup.ChestButton, popup.ChestInfoButton]);
        var bubble = b.Slice(ground, "bubble", 470, 236).At(Align.UpperLeft);
        // With the pivot at the upper middle, an x of 722 is the middle of the bubble, so its tail
        // points at the middle of the chest.
        bubble.Rect().Pivot = new(0.5f, 1);
        bubble.Rect().AnchoredPosition = new(722, -214);
        b.Tail(bubble, Align.UpperCenter, 0);
        b.Text(bubble, TextStyle.Heading, "market.chest", 380, 44).At(Align.UpperCenter, 0, -34);
        var row = b.Row(bubble, 16).CenteredAt(Align.LowerCenter, 0, 84);
        // One more than MostChestGoods, for the energy: four pictures of 84 with gaps of 16 take
        // 384 of the bubble's 470.
        panel.Icons = [.. Enumerable.Range(0, MostChestGoods + 1).Select(_ => b.Picture(row, null, 84))];
        panel.MainRoot = bubble.RectTransform;
        panel.CloseButton = b.CloseButton<VelButton>(bubble, 62).CenteredAt(Align.UpperRight, -10, -10);
        ground.Object.SetActive(false);
        return panel;
    }

    private static MerchantOrderDeleteConfirmationPopup MakeQuestion(Builder b)
    {
        var popup = b.Popup<MerchantOrderDeleteConfirmationPopup>(600, 0, "", RibbonColor.Teal);
        popup.WaitText = b.Text(popup.Body, TextStyle.Hint, "market.sendaway.text");
        // Together the two buttons take 224 + 256 = 480 of the window's 600, which bounds how wide
        // either can grow.
        popup.KeepButton = b.Button(popup.Footer, ButtonColor.Grey, "verb.keep", 224);
        popup.SendAwayButton = b.Button(popup.Footer, ButtonColor.Red, "market.sendaway.button", 256);
        b.PerchHen(popup);
        return popup;
    }
}
