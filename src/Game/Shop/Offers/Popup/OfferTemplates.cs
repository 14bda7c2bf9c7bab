/*
 * Builds the windows and cards in which offers are shown, and the small parts they share. Register
 * files a builder for each under the popup path, and the builder runs with the name that the popup
 * data carries. Builders place things and hand them to the popup's properties; texts, prices and
 * pictures are mostly empty until OfferPopup.RefreshUI and the rewards layout fill them.
 * SmallWindow, PresentCard, Presents and Layout hold what several of them have in common. What is
 * made later among siblings lies on top, so the order of the calls counts.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Shop.Offers.Help;
using BrindleCove.Game.Shop.Offers.Present;
using BrindleCove.Game.Shop.Offers.Special;
using BrindleCove.Game.Shop.Payments.Popup;

namespace BrindleCove.Game.Shop.Offers.Popup;

/// <summary>
/// How offers look. A package names its window, and each is made for one kind of offer: the content check knows which for which.
/// </summary>
public static class OfferTemplates
{
    /// <summary>
    /// Packages carry these names in their data as PopupName, so a changed value here no longer
    /// matches the packages that use it.
    /// </summary>
    public const string Basket = "BasketPopup";
    public const string Small = "SmallOfferPopup";
    public const string Decoration = "DecorationOfferPopup";
    public const string Gift = "GiftPopup";
    public const string GiftCard = "GiftCard";
    public const string HelpingHand = "HelpPopup";

    private const float TabSize = 82;
    private const float SmallWidth = 430;
    private const float SmallHeight = 620;
    private const float CardWidth = 620;
    private const float CardHeight = 152;

    /// <summary>Here begins what is written on the card of a present.</summary>
    private const float CardText = 142;

    /// <summary>
    /// The sky comes first and the hills second, the order in which View hands them to the scenery.
    /// </summary>
    private static readonly (string[], string[]) Meadow = (["#86c8f4", "#e4f5fb"], ["#bddaa6", "#9ccf74", "#8ccb55"]);
    private static readonly (string[], string[]) Beach = (["#5dbdf0", "#d3f0fb"], ["#6ccde0", "#86d9e2", "#f4da9a"]);

    public static Template<RewardUIElement> Reward { get; } = RewardTemplates.NewCard("OfferReward", 184, 156);
    private static readonly Template<RewardUIElement> SmallReward = RewardTemplates.NewCard("SmallOfferReward", 108, 112);
    /// <summary>
    /// The three large rewards differ in size only: 190 for the small window, 184 for the present's
    /// window, and 104 for the card, which is just 152 high.
    /// </summary>
    private static readonly Template<RewardUIElement> LargeReward = NewLarge(190);
    private static readonly Template<RewardUIElement> PresentReward = NewLarge(184);
    private static readonly Template<RewardUIElement> CardReward = NewLarge(104);

    /// <summary>
    /// The button sits in the middle of a place of the same size. The basket is what it shows until
    /// ShowOnTab finds something better.
    /// </summary>
    private static readonly Template<VelButton> Tab = new("OfferTab", b =>
    {
        var tab = b.RoundButton<VelButton>(b.New<RectTransform>("Place").Sized(TabSize, TabSize), "basket", TabSize);
        return tab.CenteredAt(Align.MiddleCenter);
    });

    public static void Register()
    {
        // MultipleOfferPopupData names its popup by the same nameof, so both change together if
        // the class is renamed.
        Templates.Add(PopupTemplateManager.Path + nameof(MultipleOfferPopup), MakeContainer);
        Templates.Add(PopupTemplateManager.Path + Basket, MakeBasket);
        Templates.Add(PopupTemplateManager.Path + Small, MakeSmall);
        Templates.Add(PopupTemplateManager.Path + Decoration, MakeDecoration);
        Templates.Add(PopupTemplateManager.Path + Gift, MakeGift);
        Templates.Add(PopupTemplateManager.Path + GiftCard, b => b.PresentCard<PopOfferPopup>());
        Templates.Add(PopupTemplateManager.Path + HelpingHand, MakeHelp);
    }

    /// <summary>
    /// Relies on the first child of the tab being its picture, and fails if there is no Image on
    /// it. Where no picture is found for the icon, the basket stays.
    /// </summary>
    internal static void ShowOnTab(VelButton tab, string? icon)
    {
        if (PackagePictures.Find(icon) is { } picture) tab.Transform.Children[0].Object.Get<Image>()!.Sprite = picture;
    }

    private static Template<RewardUIElement> NewLarge(float size) => new("LargeOfferReward", b =>
    {
        var element = b.New<RewardUIElement>("LargeOfferReward").Sized(size, size);
        // The glow is made first so that it lies behind the gift, at two thirds of its size: about
        // 125 for 190. Both are direct children of the element, so RewardItemsUILayout.Stagger,
        // which moves the children, keeps them together.
        b.Glow(element, size * 0.66f).CenteredAt(Align.MiddleCenter);
        element.Parts = b.CountedGift(element, size);
        element.Parts.Root.At(Align.MiddleCenter);
        return element;
    });

    private static MultipleOfferPopup MakeContainer(Builder b)
    {
        var popup = b.Overlay<MultipleOfferPopup>();
        // The offer's place is made before the tabs and arrows, which therefore lie over it.
        popup.Root = b.Group(popup.Body, "Offer").Filling();
        // The basket window is 790 high and stands 8 low, so it ends 403 below the middle. A tab
        // of 82 centred at 468 begins at 427, which leaves 24 between them.
        popup.TabRoot = b.Row(popup.Body, 30).CenteredAt(Align.MiddleCenter, 0, -468).Rect();
        popup.MultipleOfferPopupTabItem = Tab;
        popup.RightButton =
            b.PictureButton<VelButton>(popup.Body, Pictures.Ui("arrow-button"), 84).CenteredAt(Align.MiddleCenter, 520, -8).Named("Next");
        popup.LeftButton = b.PictureButton<VelButton>(popup.Body, Pictures.Ui("arrow-button"), 84).CenteredAt(Align.MiddleCenter, -520, -8)
            .Named("Previous");
        // The same arrow picture serves both sides; a negative width turns this one round.
        popup.LeftButton.Transform.LocalScale = new(-1, 1, 1);
        return popup;
    }

    private static SpecialOfferPopup MakeBasket(Builder b)
    {
        var popup = b.Popup<SpecialOfferPopup>(940, 790, footer: false).At(Align.MiddleCenter, 0, -8); // above the tabs
        var window = popup.Frame().Window;
        var view = b.View(
            window, 860, 368, Meadow,
            ("oak", -366, 82, 172), ("oak", 314, 92, 124), ("pine", 376, 94, 124), ("rose-bush", -286, 28, 70), ("daisies", 296, 28, 40));
        // View returns the scenery, which fills its frame. To move the two together, the frame,
        // its parent, has to be moved.
        view.Transform.Parent!.At(Align.UpperCenter, 0, -84);
        b.Glow(view, 210).CenteredAt(Align.MiddleCenter, 0, 10);
        popup.ItemsUILayout = b.Layout<BasketRewardsUILayout>(window, out var basket);
        basket.Picture = b.Picture(view, null, 340).CenteredAt(Align.MiddleCenter, 0, -6);
        // Counted from the upper edge, the view ends at 84 + 368 = 452 and the button begins at
        // 649, so the row is centred between them.
        basket.Rewards = b.Row(basket, 26).CenteredAt(Align.UpperCenter, 0, -542).Rect();
        basket.Width = 860;
        b.AddLessRibbon(popup, view, 150, -46);
        popup.Timer = b.Stay(view);
        popup.Timer.Root.At(Align.UpperRight, -22, -18);
        popup.BuyButton = b.BuyButton(window, 316, 90).CenteredAt(Align.LowerCenter, 0, 96);
        return popup;
    }

    private static SpecialOfferPopup MakeSmall(Builder b)
    {
        var popup = b.SmallWindow();
        var window = popup.Frame().Window;
        b.Sunburst(window, 400).CenteredAt(Align.MiddleCenter, 0, 40).Transform.SiblingIndex = 1; // on the paper, behind everything else
        // Width becomes 430 - 76 = 354. A row of others that is 468 wide is thus scaled by 354 /
        // 468, about 0.76; a narrower one keeps its size.
        popup.ItemsUILayout = b.Layout<RewardItemsUILayout>(window, out var items);
        (items.PackageRewardBigUI, items.PackageRewardUI, items.Width) = (LargeReward, SmallReward, SmallWidth - 76);
        var column = b.Column(items, 18).CenteredAt(Align.MiddleCenter, 0, 34);
        // This has to stay a Row: Stagger fetches that component to draw two large things closer
        // together.
        items.Large = b.Row(column, 0).Rect();
        items.Others = b.Row(column, 12).Rect();
        return popup;
    }

    private static SpecialOfferPopup MakeDecoration(Builder b)
    {
        var popup = b.SmallWindow();
        var window = popup.Frame().Window;
        var view = b.View(window, 354, 256, Beach, ("palm", -142, 44, 130), ("palm-2", 146, 50, 120));
        view.Transform.Parent!.At(Align.UpperCenter, 0, -76);
        popup.ItemsUILayout = b.Layout<DecoStagingOfferRewardsUILayout>(window, out var staging);
        staging.Decoration = b.Picture(view, null, 190).At(Align.LowerCenter, 0, 30);
        var counter = b.Counter(view, "energy", 144);
        // Centred near the lower edge, so that about half of it hangs below the view. It can,
        // because it is a child of the view and not of the masked things.
        counter.Root.CenteredAt(Align.LowerCenter, 6, -4);
        staging.DecorationReward = counter;
        var others = b.Row(window, 18).CenteredAt(Align.MiddleCenter, 0, -102);
        // These slots exist from the start and are two in number, whereas RewardItemsUILayout
        // creates one element for each reward.
        staging.OtherRewardSlots = [b.RewardItem(others, null, "", 112, 104), b.RewardItem(others, null, "", 112, 104)];
        return popup;
    }

    /// <summary>
    /// A view in a frame, and things of the island that stand there: where, counted from the middle of the lower edge, and how high.
    /// </summary>
    private static Scenery View(
        this Builder b, Component parent, float width, float height, (string[] Sky, string[] Hills) colors,
        params IReadOnlyList<(string Picture, float X, float Y, float Height)> things)
    {
        var view = b.New<Scenery>("View", b.Inset(parent, width, height).Transform).Filling(new Insets(6, 6, 6, 8));
        view.Show(colors.Sky, colors.Hills, isSnowing: false);
        view.TakesTouches = false;
        // The mask cuts off whatever reaches beyond the view. Only the things listed go in here;
        // what callers add to the view later stands in front of them and is not cut.
        var ground = b.New<RectMask>("Things", view.Transform).Filling();
        foreach (var (picture, x, y, size) in things) b.WorldPicture(ground, picture, size).At(Align.LowerCenter, x, y);
        return view;
    }

    /// <summary>
    /// The shared base of the small offer and the decoration. It leaves ItemsUILayout unset, and
    /// the caller must set it, since OfferPopup.OnStart calls Init on it.
    /// </summary>
    private static SpecialOfferPopup SmallWindow(this Builder b)
    {
        var popup = b.Popup<SpecialOfferPopup>(SmallWidth, SmallHeight, footer: false);
        var window = popup.Frame().Window;
        b.AddLessRibbon(popup, window, SmallWidth / 2, -92);
        popup.Timer = b.Stay(window, 170, 40);
        popup.Timer.Root.CenteredAt(Align.UpperCenter, 0, -96);
        popup.BuyButton = b.BuyButton(window, 268, 80).CenteredAt(Align.LowerCenter, 0, 84);
        return popup;
    }

    /// <summary>A small golden window over which somebody looks.</summary>
    private static PopOfferPopup MakeGift(Builder b)
    {
        const float Width = 530;
        var popup = b.Popup<PopOfferPopup>(Width, 560, ribbon: RibbonColor.Gold, footer: false);
        var window = popup.Frame().Window;
        // Moves the window down from wherever Popup has put it, to make room for the giver's head
        // above.
        window.AnchoredPosition -= new Vector2(0, 130);
        popup.Giver = b.Picture(popup, null, 330).CenteredAt(Align.UpperCenter, 0, 14);
        // Behind the window, so that the giver looks out over its upper edge. RefreshUI hides the
        // picture if there is no giver or the player hasn't met them.
        popup.Giver.Transform.MoveToBack();
        // The rewards may take 530 - 100 = 430. Two need 2 * 184 + 8 = 376 and fit; three need 568
        // and shrink to about 0.76.
        popup.ItemsUILayout = b.Presents(window, Width - 100, 8, PresentReward, out var rewards);
        rewards.CenteredAt(Align.MiddleCenter, 0, 62);
        popup.Remark = b.Label(window, TextStyle.Hint, "", Width - 90, 76).CenteredAt(Align.LowerCenter, 0, 184);
        popup.BuyButton = b.BuyButton(window, 276, 84).CenteredAt(Align.LowerCenter, 0, 86);
        return popup;
    }

    private static ComplementaryOfferPopup MakeHelp(Builder b)
    {
        var popup = b.PresentCard<ComplementaryOfferPopup>();
        // Takes the same place and size as the Remark from PresentCard, so the two would cover
        // each other if both were shown.
        var field = b.Inset(popup.Frame().Window, 262, 66, 0.6f).At(Align.LowerLeft, CardText, 18);
        popup.NeedArea = field.Object;
        popup.Building = b.Picture(field, null, 54).CenteredAt(Align.MiddleLeft, 38, 1);
        var style = TextStyle.Number.Sized(27).OneLine;
        // Before and After reach from 68 to 144 and from 176 to 252, with the arrow of 28 in the
        // gap and the field ending at 262.
        popup.Before = b.Label(field, style, "", 76, 38).CenteredAt(Align.MiddleLeft, 106, 1);
        b.Icon(field, "arrow-right", 28).CenteredAt(Align.MiddleLeft, 160, 1);
        popup.After = b.Label(field, style, "", 76, 38).CenteredAt(Align.MiddleLeft, 214, 1);
        return popup;
    }

    /// <summary>A present on a small card at the rim of the island. Its giver looks over it, too.</summary>
    private static T PresentCard<T>(this Builder b) where T : PopOfferPopup
    {
        const float Head = 190, HeadRoom = 130;
        var popup = b.Note<T>(CardWidth, CardHeight);
        // IsCard, set next, makes the popup patient, takes away its blocker and leaves the guide
        // alone. PresentPlace gets the card and the room that the head needs above it.
        var place = popup.Object.Add<PresentPlace>();
        (popup.IsCard, place.Card, place.HeadRoom) = (true, popup, HeadRoom);
        var frame = popup.Frame();
        // The middle of the head is 130 - 95 = 35 above the card's upper edge. Its top thus uses
        // up HeadRoom exactly, and the lowest 60 disappear behind the card.
        popup.Giver = b.Picture(popup.Body, null, Head).CenteredAt(Align.UpperLeft, CardText / 2, HeadRoom - (Head / 2));
        popup.Giver.Transform.MoveToBack();
        popup.ItemsUILayout = b.Presents(frame.Window, CardText - 24, 0, CardReward, out var rewards);
        // Layout fills the whole window, so it is narrowed here to the strip left of the text. The
        // things of a taken present also fly off from its position.
        popup.ItemsUILayout.At(Align.MiddleLeft).Sized(CardText, CardHeight);
        rewards.CenteredAt(Align.MiddleCenter, 0, 2);
        frame.Title.Sized(CardWidth - CardText - 44, 44).At(Align.UpperLeft, CardText, -16);
        // Ends at 142 + 262 = 404, and the button begins at 620 - 20 - 170 = 430, so they don't
        // touch.
        popup.Remark = b.Label(frame.Window, TextStyle.Hint.Sized(25).Aligned(Align.MiddleLeft), "", 262, 66)
            .At(Align.LowerLeft, CardText, 18);
        popup.BuyButton = b.BuyButton(frame.Window, 170, 70).At(Align.LowerRight, -20, 16);
        return popup;
    }

    /// <summary>
    /// Hands out the row as well, because each caller centres it elsewhere.
    /// </summary>
    private static OfferRewardsUILayout Presents(
        this Builder b, Component window, float width, float spacing, Template<RewardUIElement> reward, out RectTransform rewards)
    {
        var layout = b.Layout<PresentRewardsUILayout>(window, out var items);
        rewards = b.Row(items, spacing).Rect();
        (items.Rewards, items.Reward, items.Width) = (rewards, reward, width);
        return layout;
    }

    /// <summary>
    /// Gives the same component twice: as the base type for ItemsUILayout, and as T so that the
    /// caller can fill in its own properties.
    /// </summary>
    private static OfferRewardsUILayout Layout<T>(this Builder b, Component window, out T layout) where T : OfferRewardsUILayout =>
        layout = b.Group(window, "Rewards").Filling().Object.Add<T>();

    /// <summary>
    /// The gem and the verb are only a beginning: RefreshUI passes the button to Checkout.ShowPrice
    /// with the package.
    /// </summary>
    private static VelButton BuyButton(this Builder b, Component parent, float width, float height)
    {
        var button = b.Button<VelButton>(parent, ButtonColor.Green, width, height).Named("BuyButton");
        b.AddIcon(button, "gem");
        b.Verb(button, "verb.buy");
        return button;
    }

    /// <summary>
    /// RefreshUI shows the badge only for a discount above 0, and the text goes with it as its
    /// child. Popups built without a ribbon leave both null, which RefreshUI allows.
    /// </summary>
    private static void AddLessRibbon(this Builder b, OfferPopup popup, Component parent, float x, float y)
    {
        var ribbon = b.Slice(parent, "ribbon-small", 236, 62).CenteredAt(Align.UpperLeft, x, y);
        ribbon.TakesTouches = false;
        popup.OffBadge = ribbon.Object;
        popup.OffText = b.Label(ribbon, TextStyle.On(Ink.OnCoral, 30).OneLine, "", 170, 40).At(Align.MiddleCenter, 0, 4);
    }
}
