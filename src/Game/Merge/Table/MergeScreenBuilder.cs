/*
 * Assembles the merge table's interface on one canvas and hands the finished pieces to the
 * components that run them. Build goes from back to front through the parts, and the private Add
 * methods make the corner buttons, the trunk with its energy gauge and the weekly progress bar.
 * The order matters, as later steps take references that earlier ones have filled in. Most parts
 * get a canvas of their own through Part, and are placed in design units that MergeScreen scales
 * as a whole.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Economy.Rewards.Track;
using BrindleCove.Game.Hud.Tweens.Targets;
using BrindleCove.Game.Merge.Album;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Looks;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Lesson;
using BrindleCove.MergeGame.Panels;

namespace BrindleCove.Game.Merge.Table;

/// <summary>Builds what stands round the board. Places are counted from the upper left corner of 1920 × 1080.</summary>
public static class MergeScreenBuilder
{
    /// <summary>Behind the still picture that lies under windows, which shows the table, too.</summary>
    private const int Order = -8;

    /// <summary>
    /// Expects the camera the canvas is to be drawn with. It returns nothing: what it builds is
    /// reached through MergeScreen's properties and the references between the parts.
    /// </summary>
    public static void Build(SceneBuilder b, Camera camera)
    {
        var canvas = b.New<Canvas>("MergeCanvas");
        canvas.Order = Order;
        canvas.Object.Add<CanvasCameraAttacher>().SetCamera(camera);
        var screen = canvas.Object.Add<MergeScreen>();
        // Fixed at the design size and centred. MergeScreen.Fit scales this one group, so the
        // places below need no care for the window: at a width of 960 the whole shrinks to 0.5.
        var content = screen.Content = b.Group(canvas, "Content").Sized(MergeScreen.Size.X, MergeScreen.Size.Y).At(Align.MiddleCenter);

        // The info area comes before the trunk, whose area borrows its placeholder and its talk.
        var info = screen.InfoArea = b.Part<MergeInfoArea>(content);
        InfoBuilder.AddOdda(b, info);
        screen.GeneratorArea = b.AddTrunk(content);
        (screen.GeneratorArea.Odda, screen.GeneratorArea.Talk) = (info.PlaceHolderArea.Transform.Rect(), info.Talk);
        // Has to follow AddTrunk, which sets the gauge through AddGauge; before that there is
        // nothing to pass on.
        info.Talk.Gauge = screen.GeneratorArea.Gauge;
        // Built ahead of the order area, which needs both the bar and the transform of its token
        // icon.
        var bar = b.AddWeek(content);
        screen.OrderArea = b.Part<MergeOrderArea>(content);
        (screen.OrderArea.ProgressBar, screen.OrderArea.CascadeIconRoot) = (bar, bar.CascadeTokenIcon.RectTransform);
        screen.OrderArea.LayoutRoot = b.Part<RectTransform>(screen.OrderArea, "Slips");
        // Made after the order area and shared: the info card is built with it, and the lesson's
        // pointer makes it invisible while a step is on.
        var chosen = b.Part<RectTransform>(content, "Chosen");
        InfoBuilder.AddCard(b, info, chosen);
        b.Part<HeldThing>(content).Build(b);
        b.Part<BasketBubble>(content).Build(b);
        b.Part<HenBubble>(content).Build(b);
        b.Part<AlbumStrip>(content).Build(b);
        b.AddCorner(content, info);
        b.Part<TableNews>(content).Build(b, info.CloseGameButton, bar);
        b.Part<RectTransform>(content, BasePanelData.Root);
        // AddWeek made this group early, so it has to be moved past the parts added since. The
        // pointer of the lesson is added afterwards and still comes behind it in the order of
        // children.
        bar.FocusedRoot.MoveToFront();
        b.Part<MergeTutorialPointer>(content).Build(b, info, chosen);
    }

    /// <summary>Puts the middle of something there.</summary>
    internal static T Put<T>(this T part, float x, float y) where T : Component => part.CenteredAt(Align.UpperLeft, x, -y);

    /// <summary>A canvas of its own over the whole screen: what changes in it has nothing else drawn anew.</summary>
    internal static T Part<T>(this Builder b, Component parent, string? name = null) where T : Component
    {
        // Without a name the object is called after its component's type, so renaming such a class
        // renames the object, too.
        var canvas = b.New<Canvas>(name ?? typeof(T).Name, parent.Transform).Filling();
        // A canvas object already has its RectTransform, so that one is returned instead of adding
        // a second. The cast goes through Component because the compiler can't see that T is
        // RectTransform here.
        return typeof(T) == typeof(RectTransform) ? (T)(Component)canvas.RectTransform : canvas.Object.Add<T>();
    }

    /// <summary>A soft shadow on the ground.</summary>
    internal static Image Shade(this Builder b, Component parent, float width, float height)
    {
        var shade = b.Picture(parent, MergeBoardLooks.Picture("thing-shadow"), height).Sized(width, height);
        // Otherwise the picture would keep its own proportions instead of filling a flat area such
        // as 330 × 46.
        shade.KeepsAspect = false;
        return shade;
    }

    private static void AddCorner(this Builder b, Component content, MergeInfoArea info)
    {
        info.InfoButton = b.RoundButton<TableButton>(content, "question", 88).Put(1752, 62).Named("HelpButton");
        info.CloseGameButton = b.CloseButton<TableButton>(content, 92).Put(1856, 60).Named("CloseTableButton");
        info.CloseGameButton.LeadsOut = true;
    }

    private static MergeGeneratorArea AddTrunk(this Builder b, Component content)
    {
        var area = b.Part<MergeGeneratorArea>(content);
        b.Shade(area, 330, 46).Put(1712, 836);
        area.Light = b.Glow(area, 230).Put(1706, 660).Object;

        // It breathes, and nothing else shall be drawn anew for that.
        area.GeneratorBasket = b.New<Canvas>("GeneratorBasket", area.Transform).Sized(370, 284).Put(1706, 702).RectTransform;
        area.Trunk = b.Picture(area.GeneratorBasket, MergeBoardLooks.Picture("trunk"), 284).CenteredAt(Align.MiddleCenter);
        area.SpawnPoint = b.Group(area, "SpawnPoint").Sized(0, 0).Put(1690, 640);
        // The steam has its own small canvas, so its moving particles don't have the trunk
        // redrawn.
        area.Steam = b.New<RectTransform>("Steam", b.New<Canvas>("Air", area.Transform).Sized(0, 0).Put(1712, 566).Transform)
            .Sized(1, 1).Object.Add<ParticleEmitter>();
        // The with expression makes a copy, which leaves the shared SteamEffect as it is.
        area.Steam.Effect = MergeGeneratorArea.SteamEffect with { Sprites = [MergeBoardLooks.Picture("steam")] };

        // The lesson lights the larger one and waits for the smaller.
        var place = b.Group(area, GeneratorStep.Button).Sized(394, 304).Put(1711, 700);
        // Both touch areas lie on the same spot in the same group, each 330 × 270 inside the 394 ×
        // 304 that the lesson lights.
        area.GeneratorButton = b.TrunkButton(place, nameof(area.GeneratorButton));
        area.ShutTrunk = b.TrunkButton(place, "ShutTrunk");

        area.AddGauge(b);
        return area;
    }

    private static void AddGauge(this MergeGeneratorArea area, Builder b)
    {
        var gauge = area.Gauge = b.Part<GreaseGauge>(area);
        // Sight covers the gauge and what hangs below it. The group AroundGauge hangs under the
        // area instead, so fading the gauge leaves it alone.
        gauge.Sight = gauge.Object.Add<CanvasGroup>();
        gauge.Surroundings = b.Group(area, "AroundGauge").Sized(394, 200).Put(1711, 930);
        var bar = area.EnergyProgress = b.Bar(gauge, 316, 62, BarLook.Map);
        // At takes y as it is, hence the minus, where Put turns the sign itself. It sets the
        // corner, not the middle: 316 × 62 from (1558, 861) has its middle at (1716, 892), level
        // with the icon and the plus.
        bar.Track.At(Align.UpperLeft, 1558, -861);
        // Looks among switched-off objects as well, and relies on the mask having an image below
        // it.
        var fill = bar.Mask.Object.GetBelow<Image>(inactive: true)!;
        (fill.Sprite, fill.BorderScale) = (MergeBoardLooks.Picture("grease-fill"), 48 / 28f);
        area.CurrentEnergyText = bar.Label;
        bar.Label.Style = TextStyle.On(Color.FromHex("#3a1d5e"), 38).OneLine;
        var icon = b.Icon(gauge, "merge-energy", 92).Put(1560, 890);
        icon.Object.Add<TweenDynamicTarget>().ExchangeData = new(ExchangeType.Score, ScoreType.MergeEnergy);
        area.PermanentStoreButton = b.PictureButton<TableButton>(gauge, Pictures.Ui("plus"), 62).Put(1874, 890)
            .Named("PermanentStoreButton");
        // The same picture, size and place as the permanent one; whoever moves one has to move the
        // other.
        area.StoreButton = b.PictureButton<TableButton>(gauge, Pictures.Ui("plus"), 62).Put(1874, 890).Named("StoreButton");
        area.TimeDifferenceUI = b.Clock(gauge, 230, 50);
        area.TimeDifferenceUI.Root.Put(1712, 956);
    }

    private static MiniBaseButton TrunkButton(this Builder b, Component place, string name)
    {
        // An image without colour, there to catch touches over the trunk drawn elsewhere.
        var touch = b.New<Image>(name, place.Transform).Sized(330, 270).CenteredAt(Align.MiddleCenter, -5, -4);
        touch.Color = Color.Clear;
        return touch.Object.Add<MiniBaseButton>();
    }

    /// <summary>How far the week has come, on the apron of the table.</summary>
    private static MergeProgressBar AddWeek(this Builder b, Component content)
    {
        var bar = b.Part<MergeProgressBar>(content);
        // The corner again: 500 × 50 from (560, 961) puts the middle at (810, 986).
        bar.CascadeSlider = b.GoalBar(bar, 500, 50).At(Align.UpperLeft, 560, -961);
        // Reaches from 945 down to 1055, so a touch on the bar or on the middle of a stud opens
        // the milestones.
        var touch = b.New<Image>("Stages", bar.Transform).Sized(500, 110).Put(810, 1000);
        touch.Color = Color.Clear;
        bar.MilestoneRewardsButton = touch.Object.Add<Framework.Ui.Buttons.VelButton>();
        bar.CascadeTokenIcon = b.Icon(bar, "merge-token", 96).Put(552, 986);
        bar.Gift = b.RewardStop(bar).Put(1088, 974);
        bar.Gift.Ring.Sprite = null;
        bar.Gift.Glow.Object.SetActive(false);
        bar.Gift.Peek.IconImage.Sized(112, 112);
        var plate = b.Card(bar, 50, 50, 0.42f).Put(1138, 1010);
        // The plate overlaps the chest's lower right corner; touches there shall go through to the
        // chest.
        plate.TakesTouches = false;
        // Must stay directly below the card, as ShowPlate hides the label's parent.
        bar.Plate = b.Label(plate, TextStyle.Number.Sized(33).OneLine, "", 50, 44).At(Align.MiddleCenter, 0, 1);
        bar.AddHarvest(b);
        // A child of the content rather than of the bar, so that Build can bring it to the front
        // by itself.
        bar.FocusedRoot = b.Group(content, "LookedInto").Filling();
        // Middles run from 624 in steps of 54 to 1002 for the eighth. Picture and final size come
        // from ShowStages, which runs when the bar starts.
        bar.Studs = [.. Enumerable.Range(0, MergeProgressBar.Stages).Select(i => b.Picture(bar, null, 40).Put(624 + (i * 54), 1033))];
        return bar;
    }

    private static void AddHarvest(this MergeProgressBar bar, Builder b)
    {
        var touch = b.New<Image>("Harvest", bar.Transform).Sized(240, 60).Put(1311, 986);
        touch.Color = Color.Clear;
        var sign = touch.Object.Add<HarvestSign>();
        var words = b.Text(touch, TextStyle.Counter.Sized(24), "merge.harvest", 236, 64).At(Align.MiddleCenter, 0, 3);
        sign.Words = words.Object;
        bar.TimerArea = b.Stay(touch, 260, 56, TimeFormat.On);
        bar.TimerArea.Time.DisplayLabel.localizationKey = "merge.harvest.day"; // something to look forward to, no end
        bar.TimerArea.Root.CenteredAt(Align.MiddleCenter);
        sign.Day = bar.TimerArea.Root.Object.Add<CanvasGroup>();
        // Comes last, when the sign has both its words and its day to choose between.
        sign.Show(isDay: false);
    }
}
