/*
 * Builds the counters, buttons, layers for flying icons and remarks of the main scene, and binds
 * the shared ones to the container. AddTo leads: it makes one layer behind the popups and one in
 * front, puts the HudController in the first, connects HudVeil and HudFit with it and then calls
 * the private builders. Energy, coins, storage and gems are made by AddCapsule and join HudFit's
 * row, while level and settings keep fixed places. Order matters: later siblings are drawn over
 * earlier ones, and an area's Quiet is null until MakeQuiet has run.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Hud.Tweens.Targets;

namespace BrindleCove.Game.Hud;

/// <summary>What the counters and buttons add to the main scene.</summary>
public static class HudScene
{
    /// <summary>
    /// Height of the middle of the capsules, down from the upper edge and so negative. HudFit moves
    /// them sideways and keeps this.
    /// </summary>
    private const float FromTop = -54;

    /// <summary>Where the star of the level stands, from the upper left corner.</summary>
    public static Vector2 StarPlace { get; } = new(70, FromTop - 2);
    private const float StarSize = 108;
    /// <summary>
    /// What the level counter has to the right of its star: 108 + 198 make it 306 wide. The touch
    /// areas of star and road are worked out from it too.
    /// </summary>
    private const float RoadLength = 198;

    /// <summary>From the middle of its counter's left edge.</summary>
    private static readonly Vector2 StarInCounter = new(50, 2);

    /// <summary>The bar begins beneath the star and ends beneath the player's face. Only what lies between can tell anything.</summary>
    private const float RoadFromStar = 0.07f;
    /// <summary>
    /// A share of 0 is drawn as 0.07 and a share of 1 as 0.85, so half a level fills 0.07 + 0.5 ×
    /// 0.78 = 0.46 of the bar.
    /// </summary>
    private const float RoadToFace = 0.85f;
    private const float PlusSize = 50;
    /// <summary>
    /// How far the plus sticks out past the capsule's right edge. Touch areas reach out as far, so
    /// its outer rim can be tapped too.
    /// </summary>
    private const float PlusOverhang = 13;

    /// <summary>Icons hang over the left end.</summary>
    private const float TouchOverhang = 30;
    private static readonly TextStyle CounterNumber = TextStyle.On(Ink.OnCounter, 32);

    /// <summary>
    /// Call it when the container for popups stands on the canvas: the counters lie behind it, flying icons and remarks in front.
    /// Other features add their areas to the answer, see <see cref="HudAreaBuilders"/>.
    /// </summary>
    public static HudController AddTo(SceneBuilder b, Canvas canvas)
    {
        var behind = b.New<RectTransform>("HudLayer", canvas.Transform).Filling();
        behind.MoveToBack();
        // A new child comes last among its siblings, so this one lies over the container for
        // popups only if that already exists.
        var inFront = b.New<RectTransform>("HudLayerInFrontOfPopups", canvas.Transform).Filling();

        var hud = b.New<RectTransform>("Hud", behind).Filling().Object.Add<HudController>();
        hud.Object.Tag = HudController.HudTag;
        hud.CanvasGroup = hud.Object.Add<CanvasGroup>();
        b.Container.BindSelf<LateClick>().AsInstance(hud.Object.Add<LateClick>());
        (hud.DefaultLayer, hud.InFrontOfPopupsLayer) = (behind, inFront);
        b.Container.BindSelfAndInterfaces<HudController>().AsInstance(hud);
        // The veil fades the whole layer, not the hud in it: a counter moved to the layer in front
        // leaves this canvas group and stays visible while the others vanish.
        var veil = behind.Object.Add<HudVeil>();
        (veil.Hud, veil.Fit, veil.Layer) = (hud, hud.Object.Add<HudFit>(), behind.Object.Add<CanvasGroup>());
        b.Container.BindSelf<HudVeil>().AsInstance(veil);

        var fit = veil.Fit;
        b.AddExperience(hud);
        // The order of these calls is the order from left to right. Energy, 212 wide, begins at
        // 404, so its middle comes to 510; level and settings stay out of the row.
        fit.Add(b.AddEnergy(hud));
        var coins = b.AddCounter<CoinArea>(hud, HudAreaType.Coin, "coin", 196);
        MakeQuiet(coins, coins.Content, coins.Button);
        fit.Add(coins);
        fit.Add(b.AddInventory(hud));
        var gems = b.AddCounter<GemArea>(hud, HudAreaType.Gem, "gem", 164);
        gems.NameKey = "scoreItem_2_info";
        // Gems get no QuietCounter, just a canvas group on the button that borrows its time.
        gems.Button.Object.Add<CanvasGroup>().SecondsToNotice = QuietCounter.SecondsToSee;
        fit.Add(gems); // last: it comes and goes without moving the others
        b.AddSettings(hud);
        b.AddDock(hud);
        b.AddRemark(hud);
        b.AddFlights(canvas);
        // After the flights, so that remarks are drawn over flying icons.
        b.AddTooltip(canvas);
        return hud;
    }

    private static void AddExperience(this SceneBuilder b, HudController hud)
    {
        // The star's place is given, and the counter's middle follows from it: 70 - 50 + 306 / 2 =
        // 173 across and -56 - 2 = -58 down. The left edge is then at 20, and the star, 50 further
        // on, at 70 again.
        var area = b.HudArea<ExperienceArea>(hud, HudAreaType.Level, StarSize + RoadLength, 104)
            .CenteredAt(Align.UpperLeft, StarPlace.X - StarInCounter.X + ((StarSize + RoadLength) / 2), StarPlace.Y - StarInCounter.Y);
        // The bar has a group of its own beside the star, so that it can fade without it.
        var road = b.Group(area, "Road").Filling();
        var bar = b.Bar(road, 240, 46);
        // Flush with the right edge, the bar of 240 begins at 66 of 306. The star reaches to 50 +
        // 54 = 104 and covers its start.
        bar.Track.At(Align.MiddleRight, 0, 3);
        (area.ExperienceSlider, area.InfoHeaderText) = (share => bar.Show(float.Lerp(RoadFromStar, RoadToFace, share)), bar.Label);
        bar.Label.Style = bar.Label.Style.OneLine;
        bar.Label.Sized(156, 46).CenteredAt(Align.MiddleCenter, -2, 0); // between the star and the player's face
        area.Numbers = bar.Label.Object.Add<CanvasGroup>();
        var star = b.Picture(area, Pictures.Ui("level-star"), StarSize).CenteredAt(Align.MiddleLeft, StarInCounter.X, StarInCounter.Y);
        area.LevelText = b.Label(star, TextStyle.On(Ink.OnStar, 44), "", 76, 54).CenteredAt(Align.MiddleCenter, 0, -3);
        area.TweenTarget = star.RectTransform;
        // The negative overhang ends this area at 306 - 198 = 108, just past the star.
        area.Button = b.AddTouchArea(area, -RoadLength); // the star stays when the road fades
        // Carries on from 108 to 306, measured from the edges of the touch area. As its child it
        // belongs to the same button, but as a separate sight it can go quiet along with the road.
        var alongRoad = b.New<Image>("AlongRoad", area.Button.Transform).Filling(new Insets(TouchOverhang + StarSize, 0, -RoadLength, 0));
        alongRoad.Color = Color.Clear;
        MakeQuiet(area, road, alongRoad);
        area.Quiet!.IsSpent = false;

        var (info, text) = b.Remark(area);
        // With the pivot in its upper left corner, a longer text makes the remark grow down and to
        // the right, and its upper edge stays put.
        info.At(Align.LowerLeft).Pivot = new(0, 1);
        info.AnchoredPosition = new(92, 27); // between the bar and the name of the first quest
        (area.InfoArea, area.InfoDetailText) = (info.Object, text);
        info.Object.SetActive(false);
    }

    private static EnergyArea AddEnergy(this SceneBuilder b, HudController hud)
    {
        var area = b.AddCapsule<EnergyArea>(hud, HudAreaType.Energy, "energy", 212, out var content, out var text);
        // Finds the capsule itself, as AddCapsule makes that slice before the icon.
        var capsule = content.Object.GetBelow<Image>()!;
        (area.Content, area.EnergyText, area.Button) = (content, text, b.AddTouchArea(area, PlusOverhang));
        b.AddPlus(content, text);
        MakeQuiet(area, content, area.Button);
        area.Quiet!.IsShy = true;

        // A glow in the capsule says how much is left.
        var way = b.Group(capsule, "Way").Filling(new Insets(6));
        // The mask is handed over as the slider, and the light merely fills it, so the glow is cut
        // off where the mask ends. The way is 56 - 2 × 6 = 44 high, and a radius of 22 rounds its
        // ends fully.
        var level = b.New<RectMask>("Level", way).Filling();
        level.CornerRadius = 22;
        var light = b.New<Image>("Light", level.Transform).Filling();
        (light.Color, light.TakesTouches) = (Color.FromHex("#38adab").WithAlpha(0.25f), false);
        (area.Slider, area.SliderFill) = (level.ShowShare, level.Object);

        // Hangs below the capsule: its middle is 30 under the lower edge and it is 46 high, which
        // leaves a gap of 7.
        var time = b.Slice(content, "tooltip", 124, 46, 0.5f).CenteredAt(Align.LowerCenter, 22, -30);
        time.TakesTouches = false;
        b.Icon(time, "clock", 34).CenteredAt(Align.MiddleLeft, 20, 2);
        var left = b.Text(time, TextStyle.On(Ink.OnCounter, 24), "hud.energy.countdown", 84, 32).At(Align.MiddleRight, -6, 3);
        area.TimeSpanUI = left.Object.Add<TimeSpanUI>();
        (area.TimeSpanUI.DisplayLabel, area.TimeSpanUI.DisplayFormat) = (left, TimeFormat.Stopwatch);
        area.TimeArea = time.Object;
        time.Object.SetActive(false);
        area.FillBubble = b.AddEnergyOffer(area);
        return area;
    }

    private static EnergyFillBubble AddEnergyOffer(this SceneBuilder b, EnergyArea area)
    {
        // The component sits on this group and the visible paper is its child, so hiding the paper
        // leaves the component running.
        var bubble = b.Group(area, "EnergyOffer").Sized(300, 236).CenteredAt(Align.LowerCenter, 24, -152).Object.Add<EnergyFillBubble>();
        var paper = b.Slice(bubble, "bubble", 300, 236).At(Align.MiddleCenter);
        b.Tail(paper, Align.UpperCenter, -34);
        (bubble.EnergyArea, bubble.Content) = (area, paper.RectTransform);
        bubble.RefillTitle = b.Label(paper, TextStyle.Heading.Sized(30).OneLine, "", 270, 40).At(Align.UpperCenter, 0, -18);
        // Made before the icon at the same place, so that it shines from behind it.
        b.Glow(paper, 60).CenteredAt(Align.MiddleCenter, -54, 18);
        bubble.EnergyIconRoot = b.Icon(paper, "energy", 86).CenteredAt(Align.MiddleCenter, -54, 18).RectTransform;
        bubble.RefillAmount = b.Label(paper, TextStyle.Amount.Sized(42), "", 130, 50).CenteredAt(Align.MiddleCenter, 42, 14);
        bubble.PurchaseButton = b.GemButton<GemButton>(paper, 220, 80).At(Align.LowerCenter, 0, 20).Named("EnergyOfferButton");
        paper.Object.SetActive(false);
        return bubble;
    }

    private static T AddCounter<T>(this SceneBuilder b, HudController hud, HudAreaType type, string icon, float width) where T : CounterArea
    {
        var area = b.AddCapsule<T>(hud, type, icon, width, out var content, out var text);
        (area.Content, area.CountText, area.Button) = (content, text, b.AddTouchArea(area, PlusOverhang));
        b.AddPlus(content, text);
        return area;
    }

    /// <summary>Says that a tap on the counter leads to where more can be had.</summary>
    private static void AddPlus(this Builder b, RectTransform content, Label text)
    {
        // Reads the width of the content, which must have its size by now. A capsule of 196 leaves
        // 112 for the number, so that it ends before the sign.
        text.Sized(content.Rect.Width - 84, 46).At(Align.MiddleRight, -PlusSign.RoomForSign, 1);
        // The middle is 13 - 25 = -12 from the right edge, which puts the outer rim 13 beyond it.
        var plus = b.Picture(content, Pictures.Ui("plus"), PlusSize).CenteredAt(Align.MiddleRight, PlusOverhang - (PlusSize / 2), 1);
        var sign = plus.Object.Add<PlusSign>();
        (sign.Picture, sign.Number) = (plus, text);
    }

    private static InventoryArea AddInventory(this SceneBuilder b, HudController hud)
    {
        var area = b.AddCapsule<InventoryArea>(hud, HudAreaType.Inventory, "storage", 190, out var content, out var filled);
        filled.Style = CounterNumber.Aligned(Align.MiddleRight);
        // Aligned right, it ends at 40 + 62 = 102, where the capacity begins, aligned left. The
        // two numbers meet there however many digits they have.
        filled.Sized(62, 46).At(Align.MiddleLeft, 40, 1);
        var capacity = b.Label(content, CounterNumber.Aligned(Align.MiddleLeft), "", 78, 46).At(Align.MiddleLeft, 102, 1);

        // Hung in the slice rather than in the content: children of the slice are drawn before its
        // later siblings, the numbers and the icon.
        var bar = b.Bar(content.Object.GetBelow<Image>()!, 184, 50); // it fills the capsule, and the numbers stand on it
        bar.Track.At(Align.MiddleCenter);
        var limit = area.LimitSliderController = area.Object.Add<InventoryLimitSliderController>();
        (limit.FilledCapacityText, limit.CapacityText, limit.CapacitySlider) = (filled, capacity, bar);
        // Looks among inactive objects as well, so the filler is found even if it is switched off.
        limit.SliderFiller = bar.Mask.Object.GetBelow<Image>(inactive: true)!;
        area.CapacityArea = bar.Track.Object;
        // Gets the storage icon, both numbers and the bar as its room, since its own picture and
        // count stand in the same places.
        area.ArrivedGood =
            b.AddArrivedGood(content, area.TweenTarget.Object.Get<Image>()!, filled, capacity, bar.Track, limit.SliderFiller);
        b.SeasonPassSign(content, 40).CenteredAt(Align.MiddleLeft, 34, 24);
        (area.Button, area.NameKey) = (b.AddTouchArea(area), "hud.name.storage");
        MakeQuiet(area, content, area.Button);
        // Must follow MakeQuiet, which creates the QuietCounter.
        area.ArrivedGood.Counter = area.Quiet!;
        return area;
    }

    private static ArrivedGood AddArrivedGood(this Builder b, RectTransform content, params IReadOnlyList<Graphic> room)
    {
        var good = content.Object.Add<ArrivedGood>();
        good.Room = room;
        good.Picture = b.Icon(content, "storage", 70).CenteredAt(Align.MiddleLeft, 8, 2);
        good.Count = b.Label(content, CounterNumber.OneLine, "", 128, 46).At(Align.MiddleRight, -14, 1);
        (good.Picture.Enabled, good.Count.Enabled) = (false, false);
        return good;
    }

    private static void AddSettings(this SceneBuilder b, HudController hud)
    {
        var area = b.HudArea<SettingsArea>(hud, HudAreaType.Settings, 96, 96).CenteredAt(Align.UpperRight, -72, FromTop - 14);
        area.NameKey = "ui.popup.settings.title";
        area.Button = b.RoundButton<VelButton>(area, "settings", 92).CenteredAt(Align.MiddleCenter);
        area.SupportMessageWarning = b.Badge(area.Button, "!").Transform.Parent!.Object;
    }

    /// <summary>A dark capsule with an icon over its left end, where rewards land.</summary>
    private static T AddCapsule<T>(
        this SceneBuilder b, HudController hud, HudAreaType type, string icon, float width, out RectTransform content, out Label text)
        where T : HudAreaBaseComponent
    {
        // The 0 across is provisional: HudFit sets the real X when it places the row, from the
        // width given here.
        var area = b.HudArea<T>(hud, type, width, 76).CenteredAt(Align.UpperLeft, 0, FromTop);
        // The area is 76 high and the capsule 56, so a touch area that fills it reaches 10 above
        // and below what is seen.
        content = b.Group(area, "Content").Sized(width, 56).At(Align.MiddleCenter);
        b.Slice(content, "counter", width, 56).At(Align.MiddleCenter).TakesTouches = false; // the button over it does
        text = b.Label(content, CounterNumber.OneLine, "", width - 62, 46).At(Align.MiddleRight, -14, 1);
        var picture = b.Icon(content, icon, 78).CenteredAt(Align.MiddleLeft, 8, 2);
        // Flying rewards aim at the icon, not at the middle of the capsule.
        area.TweenTarget = picture.RectTransform;
        return area;
    }

    /// <summary>
    /// Lets the given sights of a counter fade on their own. Call it once for an area, when all its
    /// sights exist, as it adds a QuietCounter to the area and a canvas group to every sight.
    /// </summary>
    private static void MakeQuiet(HudAreaBaseComponent area, params IReadOnlyList<Component> sights)
    {
        area.Quiet = area.Object.Add<QuietCounter>();
        area.Quiet.Area = area;
        foreach (var sight in sights) area.Quiet.Sights.Add(sight.Object.Add<CanvasGroup>());
    }

    /// <summary>
    /// Covers the area with a clear image that makes a button of it. A positive overhang widens it
    /// to the right, a negative one shortens it. Call it after the content is made, so that it lies
    /// on top and gets the touches.
    /// </summary>
    private static VelButton AddTouchArea(this Builder b, Component area, float overhang = 0)
    {
        var ground = b.New<Image>("Touch", area.Transform).Filling(new Insets(-TouchOverhang, 0, -overhang, 0));
        ground.Color = Color.Clear;
        return ground.Object.Add<VelButton>();
    }

    private static void AddFlights(this SceneBuilder b, Canvas canvas)
    {
        var flights = b.New<Canvas>("Flights", canvas.Transform).Filling().Object.Add<TweenRootComponent>();
        // Icons in flight cross the buttons, which must still get the taps beneath them.
        flights.Object.Add<CanvasGroup>().BlocksTouches = false;
        flights.DefaultRoot = (RectTransform)flights.Transform;
        flights.BehindWindows = b.New<Canvas>("FlightsBehindWindows", canvas.Transform).Filling().RectTransform;
        flights.BehindWindows.Object.Add<CanvasGroup>().BlocksTouches = false;
        // The layer of the counters went to the back earlier, so this now comes before it, behind
        // the counters as well as the windows.
        flights.BehindWindows.MoveToBack();
        // A child of the flights, so it lets touches through without a canvas group of its own.
        flights.OffIsland = b.New<RectTransform>("FlightsOffIsland", flights.Transform).Filling();
        b.Container.BindSelf<TweenRootComponent>().AsInstance(flights);
    }

    private static void AddRemark(this SceneBuilder b, HudController hud)
    {
        var remark = hud.Object.Add<AreaRemark>();
        remark.Tooltip = b.Tooltip(b.New<Canvas>("AreaRemark", hud.Transform).Sized(0, 0));
        remark.Tail = b.Picture(remark.Tooltip, Pictures.Ui("tooltip-tail"), 30).Rect();
        // Otherwise the tooltip's layout would line the tail up with the text and make room for
        // it.
        remark.Tail.Object.Add<LayoutElement>().Ignore = true;
    }

    /// <summary>Remarks of the whole scene, over everything else on this canvas. Lessons have one above it.</summary>
    private static void AddTooltip(this SceneBuilder b, Canvas canvas)
    {
        // Without a size it is a mere point to hang the remark from, 160 above the middle. The one
        // for remarks over the map is 84 above the lower edge.
        var place = b.New<Canvas>("Remarks", canvas.Transform).Sized(0, 0).CenteredAt(Align.MiddleCenter, 0, 160);
        var tooltip = b.Tooltip(place);
        tooltip.PlaceOverMap = b.New<Canvas>("RemarksOverMap", canvas.Transform).Sized(0, 0).CenteredAt(Align.LowerCenter, 0, 84).Transform;
        var room = new Lazy<HudRoom>(() => b.Container.Resolve<HudRoom>()); // its parts are only made after this
        // The first call resolves HudRoom and later ones reuse it. The place is in pixels, and the
        // answer is the left and right limits between which it keeps clear of what stands at the
        // edges.
        tooltip.FindRoom = place => room.Value.FindRoom(place);
        b.Container.BindSelf<TooltipComponent>().AsInstance(tooltip);
    }
}
