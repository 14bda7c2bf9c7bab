/*
 * Builds the season's windows in code: the main window with its track, the offer, the finish, the
 * how-to and the skip window. Register hands Templates one Make method per window; the Builder
 * passed to it creates the objects, and the method stores those that the popup needs in its
 * properties. The main window is put together from helpers for the score bar, the pass card and
 * the track, and the track from its layers, post, grand prize and steps. Prices, rewards and many
 * of the pictures stay empty here, for the popups and views to fill in.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>How the windows of the season look.</summary>
public static class SeasonTemplates
{
    private const float Width = 1800;
    private const float Height = 900;
    /// <summary>
    /// The track begins 424 from the left edge, so it ends at 424 + 1342 = 1766 of the window's
    /// 1800. The pass card ends at 42 + 350 = 392, which leaves 32 between the two. A change to one
    /// of these widths has to keep that sum in mind.
    /// </summary>
    private const float TrackWidth = 1342;
    private const float TrackHeight = 632;
    /// <summary>
    /// Two cards stand in each column, one at the top and one at the bottom of the track: 632 - 2 *
    /// 234 leaves 164 between them, where the badge of 76 has its place.
    /// </summary>
    private const float CardHeight = 234;

    /// <summary>The window that sells the pass has room for so many kinds of gifts.</summary>
    public const int MostKinds = 2 * KindsInRow;
    /// <summary>
    /// Columns of the grid in the offer. MostKinds is two such rows, so 8 at present, and it grows
    /// along with this number while the room in the window does not.
    /// </summary>
    private const int KindsInRow = 4;

    /// <summary>So many gifts are shown of the grand prize.</summary>
    public const int MostPrizes = 3;

    /// <summary>What the pass brings, in the window that sells it.</summary>
    public static Template<RewardUIElement> GoldPassOfferRewardUIElement { get; } =
        RewardTemplates.NewCard("GoldPassOfferRewardUIElement", 146, 172);

    public static Template<Image> OfferedBuff { get; } = new("OfferedBuff", b => b.New<Image>("OfferedBuff").Sized(82, 82));

    /// <summary>
    /// The button sits in a holder of the same size, and the template gives back the button, not
    /// the holder. GoldPassRewardView relies on this: it goes up to the parent to show or hide the
    /// whole thing.
    /// </summary>
    public static Template<VelButton> TakeButton { get; } = new("TakeButton", b =>
        b.Button(b.New<RectTransform>("TakeButton").Sized(164, 70).At(Align.LowerCenter, 0, 12), ButtonColor.Green, "live.take", 164, 70)
            .At(Align.MiddleCenter));

    /// <summary>
    /// Each key is the shared path plus the class name of the popup, so renaming a class changes
    /// its key too. The methods are only handed over here; no window is built by this call.
    /// </summary>
    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(GoldPassPopup), MakePopup);
        Templates.Add(PopupTemplateManager.Path + nameof(GoldPassOfferPopup), MakeOffer);
        Templates.Add(PopupTemplateManager.Path + nameof(GoldPassFinishPopup), MakeFinish);
        Templates.Add(PopupTemplateManager.Path + nameof(GoldPassInfoPopup), MakeInfo);
        Templates.Add(PopupTemplateManager.Path + nameof(GoldPassSkipTierPopup), MakeSkip);
    }

    private static GoldPassPopup MakePopup(Builder b)
    {
        var popup = b.Popup<GoldPassPopup>(Width, Height, "=", footer: false);
        var window = popup.Frame().Window;
        // A height of 990 makes the picture 990 * 16 / 9 = 1760 wide, which is the window's 1800
        // less 20 on either side.
        popup.Background = b.SceneIn(popup.Frame().Panel, new Insets(20, 20, 20, 26), 990);
        popup.InfoButton = b.RoundButton<VelButton>(window, "info", 84).CenteredAt(Align.UpperLeft, 6, -8);
        popup.ScoreBar = b.ScoreBar(window);
        b.Text(window, TextStyle.On(Ink.OnCounter, 27).Aligned(Align.MiddleLeft), "season.safe", 420, 76)
            .CenteredAt(Align.UpperLeft, 310, -122);
        popup.Countdown = b.Stay(window, 320, 46);
        popup.Countdown.Root.CenteredAt(Align.UpperRight, -240, -122);
        popup.Countdown.Root.Object.Get<Image>()!.Color = Color.Clear; // just a line among others
        b.PassCard(popup);
        popup.Track = b.Track(window);
        // The card and the track were added after the frame had made its close button, so the
        // button is brought to the front last, or they could cover it.
        popup.Frame().CloseButton.Transform.MoveToFront();
        return popup;
    }

    /// <summary>A large picture that fills its place, however that is shaped.</summary>
    private static Image SceneIn(this Builder b, Component place, Insets margin, float height)
    {
        // The mask takes the size of the place less the margin and cuts off what stands out. The
        // picture keeps 16 to 9 and is held at the bottom centre, so a place that is too low loses
        // the top of the scene and one that is too narrow loses both sides.
        var mask = b.New<RectMask>("Scene", place.Transform).Filling(margin);
        mask.CornerRadius = 20;
        var scene = b.New<Image>("Picture", mask.Transform).Sized(height * 16 / 9, height).At(Align.LowerCenter);
        scene.TakesTouches = false;
        return scene;
    }

    private static SeasonScoreBar ScoreBar(this Builder b, Component window)
    {
        var slider = b.GoalBar(window, 590, 50);
        slider.CenteredAt(Align.UpperCenter, 0, -122);
        // The component is added to the slider's own object, so the points that FlyIn creates
        // under its Transform become children of the bar and move with it.
        var bar = slider.Object.Add<SeasonScoreBar>();
        bar.ScoreSlider = slider;
        bar.Token = b.Icon(slider, "season-token", 88).CenteredAt(Align.MiddleLeft, 0, 0);
        bar.StageNumber = b.StepBadge(slider, 84);
        bar.StageNumber.Root.CenteredAt(Align.MiddleRight, 0, 2);
        return bar;
    }

    private static void PassCard(this Builder b, GoldPassPopup popup)
    {
        var ground = b.New<Image>("PassCard", popup.Frame().Window).Sized(350, 612).At(Align.UpperLeft, 42, -194);
        ground.Sprite = Pictures.Ui("bundle-card-pass");
        var card = ground.Object.Add<GoldPassGoldCardView>();
        // The whole card reacts to touches through this button, apart from the unlock button
        // further down, which is a button of its own.
        card.BackgroundButton = ground.Object.Add<VelButton>();
        popup.PassCardRoot = ground.Object;
        popup.PassCardPicture = b.Picture(ground, null, 282).CenteredAt(Align.UpperCenter, 0, -200);
        b.Icon(ground, "crown", 136).CenteredAt(Align.UpperCenter, 0, -78);
        b.Text(ground, TextStyle.Heading.OneLine, "bank.pass.title", 300, 44).CenteredAt(Align.UpperCenter, 0, -392);
        card.BuffIcon = b.Picture(ground, null, 66).CenteredAt(Align.UpperLeft, 74, -468);
        card.BuffText = b.Label(ground, TextStyle.Body.Sized(25).Aligned(Align.MiddleLeft), "", 216, 108).At(Align.UpperLeft, 116, -414);
        card.UnlockButton = b.Button(ground, ButtonColor.Wood, "verb.lookat", 254, 76).CenteredAt(Align.LowerCenter, 0, 12);
        // The tick shares the bottom centre of the card with the unlock button, so the two overlap
        // if both are shown at once.
        card.GoldPassActiveArea = b.Picture(ground, Pictures.Ui("check-disc"), 76).CenteredAt(Align.LowerCenter, 0, 48);
    }

    private static GoldPassPopupScrollView Track(this Builder b, Component window)
    {
        var root = b.Group(window, "Track").Sized(TrackWidth, TrackHeight).At(Align.UpperLeft, 424, -186);
        var track = root.Object.Add<GoldPassPopupScrollView>();
        // MakeStage builds the cells and GoldPassStageView fills them with a Stage. The list makes
        // the viewport in which both layers are placed below, so it has to exist before them.
        var list = track.List = b.VirtualList<Stage, GoldPassStageViewContext>(
            root, TrackWidth, TrackHeight, MakeStage, GoldPassPopupScrollView.Gap, horizontal: true);
        list.At(Align.MiddleCenter);
        // Two layers enclose the steps: this one is moved behind the cells and carries the long
        // rail, while MiscParent is added after the list and is left in front, with the post and
        // the grand prize.
        track.Back = b.Layer(list.Viewport, "Back");
        track.Back.MoveToBack();
        track.StageSlider = b.GoalBar(track.Back, GoldPassPopupScrollView.RailLength, 30);
        track.StageSlider.At(Align.MiddleLeft);
        track.MiscParent = b.Layer(list.Viewport, "MiscParent");
        track.Post = b.Post(track.MiscParent);
        track.GrandPrize = b.GrandPrize(track.MiscParent);
        track.Arrows = b.ScrollArrows(list);
        track.Arrows.Page = GoldPassPopupScrollView.Page;
        track.Arrows.NextButton.Sized(82, 82).CenteredAt(Align.MiddleRight, 16, 0);
        track.Arrows.PreviousButton.Sized(82, 82).CenteredAt(Align.MiddleLeft, -12, 0); // hardly over the pass beside it
        track.DisableBalloon = b.Tooltip(b.Group(root, "Remark").Sized(0, 0).At(Align.MiddleCenter), hasTail: true);
        return track;
    }

    /// <summary>It moves with the steps.</summary>
    private static RectTransform Layer(this Builder b, RectTransform viewport, string name)
    {
        // Both anchors lie on the left edge, one at the bottom and one at the top, and the size
        // delta is zero: the layer is as high as the viewport and has no width. Its children are
        // therefore placed from the left edge, and moving the layer sideways moves them all.
        var layer = b.New<Canvas>(name, viewport).RectTransform;
        (layer.AnchorMin, layer.AnchorMax, layer.Pivot, layer.SizeDelta) = (Vector2.Zero, new(0, 1), new(0, 1), Vector2.Zero);
        return layer;
    }

    private static RectTransform Post(this Builder b, Component layer)
    {
        var post = b.Group(layer, "Post").Sized(64, TrackHeight).CenteredAt(Align.MiddleLeft);
        // The pole is as high as the track and stands in front of the steps, so it lets touches
        // through to what lies beneath.
        var pole = b.Slice(post, "scroll-thumb", 20, TrackHeight).At(Align.MiddleCenter);
        pole.TakesTouches = false;
        b.Icon(b.Picture(post, Pictures.Ui("round"), 68).CenteredAt(Align.MiddleCenter), "lock", 38).CenteredAt(Align.MiddleCenter, 0, 3);
        return post;
    }

    private static GoldPassStageView MakeStage(Builder b)
    {
        var cell = b.New<GoldPassStageView>("Stage").Sized(GoldPassPopupScrollView.ColumnWidth, TrackHeight);
        // The contents have a group of their own inside the cell. The list places the cell, while
        // GoldPassStageView shifts and animates the group to make room for the post; without it
        // both would move the same object.
        var content = cell.Content = b.Group(cell, "Content").Sized(GoldPassPopupScrollView.ColumnWidth, TrackHeight)
            .At(Align.MiddleCenter);
        cell.Group = content.Object.Add<CanvasGroup>();
        cell.GoldPassGoldRewardView = b.Gift(content, true);
        cell.GoldPassGoldRewardView.At(Align.UpperCenter, 0, 0);
        cell.GoldPassFreeRewardView = b.Gift(content, false);
        cell.GoldPassFreeRewardView.At(Align.LowerCenter, 0, 0);
        cell.Number = b.StepBadge(content, 76);
        cell.Number.Root.CenteredAt(Align.MiddleCenter, 0, 0);
        return cell;
    }

    private static GoldPassRewardView Gift(this Builder b, Component cell, bool isGoldPassReward)
    {
        // Both gifts of a step come from here and differ in the flag, which has to be set before
        // SetData, since the view uses it to choose the gift, the ground and the lock.
        var ground = b.Card(cell, GoldPassPopupScrollView.ColumnWidth, CardHeight).Named(isGoldPassReward ? "PassGift" : "FreeGift");
        var view = ground.Object.Add<GoldPassRewardView>();
        (view.IsGoldPassReward, view.Ground, view.Button) = (isGoldPassReward, ground, ground.Object.Add<VelButton>());
        view.Gift = b.CountedGift(ground, 112);
        view.Gift.Root.At(Align.MiddleCenter);
        // Tick and lock take nearly the same place. That works because UpdateUIElements shows the
        // lock only while the gift is not taken, and the tick only once it is.
        view.ClaimedTickIcon = b.Picture(ground, Pictures.Ui("check-disc"), 62).CenteredAt(Align.LowerCenter, 0, 48);
        view.LockIcon = b.Icon(ground, "lock", 54).CenteredAt(Align.LowerCenter, 0, 44);
        return view;
    }

    private static GoldPassGrandRewardView GrandPrize(this Builder b, Component layer)
    {
        var panel = b.Slice(layer, "panel", GoldPassPopupScrollView.GrandPrizeWidth, TrackHeight, 0.8f).Named("GrandPrize");
        var view = panel.Object.Add<GoldPassGrandRewardView>();
        b.Sunburst(panel, 380).CenteredAt(Align.UpperCenter, 0, -206);
        view.ChestImage = b.Icon(panel, "gift-chest", 230).CenteredAt(Align.UpperCenter, 0, -206);
        view.DescriptionText = b.Text(panel, TextStyle.Heading.Sized(40), "", 340, 76).CenteredAt(Align.UpperCenter, 0, -376);
        var row = b.Row(panel, 18).CenteredAt(Align.UpperCenter, 0, -462);
        // A fixed number of places is made at once, so the view fills existing parts and has no
        // more than MostPrizes of them to work with.
        view.Content = [.. Enumerable.Range(0, MostPrizes).Select(_ => b.CountedGift(row, 84))];
        // The two buttons, the progress and the tick all lie at the bottom centre of the panel, so
        // showing more than one of them makes them overlap.
        view.ClaimButton = b.Button(panel, ButtonColor.Green, "ui.popup.goldpass.button.claim", 270).CenteredAt(Align.LowerCenter, 0, 72);
        view.UnlockButton = b.Button(panel, ButtonColor.Wood, "ui.popup.goldpass.button.unlock", 290).CenteredAt(Align.LowerCenter, 0, 72);
        view.StageProgressText = b.Label(panel, TextStyle.Number.Sized(44), "", 240, 60).CenteredAt(Align.LowerCenter, 0, 72);
        view.ClaimedTickIcon = b.Picture(panel, Pictures.Ui("check-disc"), 80).CenteredAt(Align.LowerCenter, 0, 74);
        return view;
    }

    private static GoldPassOfferPopup MakeOffer(Builder b)
    {
        var popup = b.Popup<GoldPassOfferPopup>(1180, 850, "bank.pass.title", RibbonColor.Purple, footer: false);
        var window = popup.Frame().Window;
        window.AnchoredPosition += new Vector2(130, 0); // beside whoever has counted
        var beside = b.Onlookers(popup);
        popup.CharacterImage = b.Picture(beside, null, 500).CenteredAt(Align.LowerLeft, -160, 156);
        popup.Remark = b.Text(b.Bubble(beside, 346, 112)
            .CenteredAt(Align.LowerLeft, -160, 496), TextStyle.Body.Sized(28), "season.offer.remark", 306, 84);
        popup.Remark.At(Align.MiddleCenter, 0, 2);

        popup.TimerText = b.Stay(window, 290, 44);
        popup.TimerText.Root.CenteredAt(Align.UpperCenter, 0, -90);
        var view = b.Inset(window, 392, 436).At(Align.UpperLeft, 44, -134);
        // The margins leave 436 - 10 = 426 of the height, so a picture of 430 fills it with a
        // little to spare; its width of about 764 is cut down to the 382 that remain.
        popup.Background = b.SceneIn(view, new Insets(5, 5, 5, 5), 430);
        b.Glow(view, 190).CenteredAt(Align.MiddleCenter, 0, -30);
        popup.DecorationImage = b.Picture(view, null, 250).CenteredAt(Align.MiddleCenter, 0, -34);
        popup.FreeText = b.Ribbon(view, RibbonColor.Gold, "", 480);
        // The builder hands back the text on the ribbon, so the ribbon itself is reached through
        // the parent. Scaled by 0.74, its 480 become about 355, which fits into the 392 of the
        // view.
        var ribbon = popup.FreeText.Transform.Parent!.CenteredAt(Align.LowerCenter, 0, 14);
        ribbon.LocalScale = new(0.74f);

        b.Text(window, TextStyle.Heading.Aligned(Align.MiddleLeft).OneLine, "season.offer.gifts", 640, 44).At(Align.UpperLeft, 474, -134);
        // Four cards of 146 with three gaps of 18 are 638 wide, about as much as the heading
        // above. Two rows are 2 * 172 + 18 = 362 high and end at 554, above the strip at 594; a
        // third row would run into it.
        popup.PremiumRewardsRoot = b.Grid(window, KindsInRow, 146, 172, 18).At(Align.UpperLeft, 474, -192).RectTransform;
        var wind = b.Inset(window, 1088, 100).At(Align.UpperCenter, 0, -594);
        popup.Buffs = b.Row(wind, 25, Align.MiddleLeft).At(Align.MiddleLeft, 39, 2);
        popup.BuffText = b.Label(popup.Buffs, TextStyle.Heading.Sized(30).Aligned(Align.MiddleLeft).OneLine, "", 900, 44);

        popup.BuyButton = b.GemButton<VelButton>(window, 334, 90).CenteredAt(Align.LowerCenter, 0, 82);
        popup.BuyButton.Named("BuyButton");
        b.Verb(popup.BuyButton, "season.offer.buy");
        popup.LateRemark = b.Text(window, TextStyle.Hint.Sized(25), "season.offer.late", 256, 104).CenteredAt(Align.LowerLeft, 172, 82);
        popup.AddDiscount(b);
        return popup;
    }

    /// <summary>
    /// The area has no size and lies where the buy button has its centre, so its children are
    /// placed to the left and right of that button. The old price ends at -236 + 55 = -181 and the
    /// ribbon begins at 300 - 120 = 180, just outside the button's 167 to each side. As a single
    /// object, all of it can be shown or hidden at once.
    /// </summary>
    private static void AddDiscount(this GoldPassOfferPopup popup, Builder b)
    {
        var area = b.Group(popup.Frame().Window, "Discount").Sized(0, 0).At(Align.LowerCenter, 0, 82);
        popup.DiscountedBuyArea = area.Object;
        popup.DiscountedEffectText = b.Label(area, TextStyle.Number.Sized(40).Colored(Ink.Hint), "", 110, 54)
            .CenteredAt(Align.MiddleCenter, -236, 0);
        // The stroke is a child of the price, so it moves and disappears together with it.
        var line = b.New<Image>("Line", popup.DiscountedEffectText.Transform).Sized(92, 7).CenteredAt(Align.MiddleCenter);
        (line.Color, line.TakesTouches, line.Transform.LocalEulerAngles) = (Ink.Lacking, false, new(0, 0, 18));
        var ribbon = b.Slice(area, "ribbon-small", 240, 66).CenteredAt(Align.MiddleCenter, 300, 2);
        popup.DiscountRateText = b.Label(ribbon, TextStyle.On(Ink.OnCoral, 28).OneLine, "", 170, 40).At(Align.MiddleCenter, 0, 4);
    }

    private static GoldPassFinishPopup MakeFinish(Builder b)
    {
        var popup = b.Popup<GoldPassFinishPopup>(760, 0, ribbon: RibbonColor.Gold);
        var view = b.Inset(popup.Body, 660, 260);
        popup.View = view.Object;
        popup.Background = b.SceneIn(view, new Insets(5, 5, 5, 5), 400);
        // The mask cuts the person off at the edge of the view: the picture reaches 150 below its
        // centre, which is 118 above the bottom, so the lowest 32 are hidden.
        popup.CharacterImage = b.Picture(b.New<RectMask>("Person", view.Transform).Filling(new Insets(5, 5, 5, 5)), null, 300)
            .CenteredAt(Align.LowerCenter, 0, 118);
        b.Text(popup.Body, TextStyle.Heading.Sized(30), "season.left", 620);
        b.AddRewards(popup, 640);
        popup.GridItemRoot.Object.Get<Grid>()!.Columns = 4;
        // The label finds its text by this key, so the button keeps its look and only its words
        // are replaced.
        popup.ClaimButton.Face().Label.Object.Get<LocalizedLabelUI>()!.localizationKey = "season.takeall";
        return popup;
    }

    private static GoldPassInfoPopup MakeInfo(Builder b)
    {
        var popup = b.Popup<GoldPassInfoPopup>(600, 916, "season.howto.title", RibbonColor.Teal);
        var lines = b.Column(popup.Body, GoldPassInfoPopup.Spacing);
        // The lines stand in the order of these calls, and the second argument completes the text
        // key: "1" gives season.howto.1.
        popup.PointsLine = Line("task-tree", "1");
        Line("task-chest", "wishes");
        Line("gift", "2");
        // The price line is kept twice, in the group of lines about the pass and by itself, so
        // what is done to the group reaches it as well.
        popup.LinesOfPass = [Line("crown", "3"), popup.PriceLine = Line("gem", "4")];
        // Accepting and closing are one and the same button here, so a change to either property's
        // button affects both.
        popup.AcceptButton = popup.CloseButton = b.Button(popup.Footer, ButtonColor.Green, "verb.gotit", 250);
        return popup;

        LocalizedLabelUI Line(string picture, string text) => b.Rule(lines, picture, "season.howto." + text);
    }

    private static GoldPassSkipTierPopup MakeSkip(Builder b)
    {
        var popup = b.Popup<GoldPassSkipTierPopup>(600, 0, "season.skip.title", RibbonColor.Teal);
        b.Text(popup.Body, TextStyle.Body, "season.skip.text");
        // OnStart of the popup puts the price and the action on this button, so it has to be set
        // here; until then it has neither.
        popup.SkipTierButton = b.GemButton<GemButton>(popup.Footer, 260);
        return popup;
    }
}
