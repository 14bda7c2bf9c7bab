/*
 * Builds the port's window, its quays, barrels and bubbles, and holds the measures that place
 * them. Register files MakePort under the popup's name; quays and barrels are templates of their
 * own, made whenever Create is called on them. The makers only lay out parts and hand them to the
 * properties of the component they belong to, which later sets texts, pictures and visibility.
 * Places count from the corner or edge named by Align, and y falls below zero on the way down.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Shop.Bank.Popup;

namespace BrindleCove.Game.Buildings.CargoPort.Popup;

/// <summary>How the port's window looks.</summary>
public static class CargoPortTemplates
{
    /// <summary>
    /// The picture of the harbour is MostShips of these high, 3 * 248 = 744, and
    /// CargoPortVehicleItem moves each quay down by its row times this. A change here moves the
    /// mist too.
    /// </summary>
    public const float RowHeight = 248;
    public const float SeaFrame = 5; // up to here the dark line round the sea covers it
    public const float TimeWidth = 170;
    public const float OnlyTimeWidth = 260;
    public const float TimeHeight = 44;
    private const float SeaWidth = 1488;
    private const float QuayTop = 174; // of each row, where the feet of the barrels stand
    private const float FirstBarrel = 420;
    private const float BarrelSize = 138;
    private const float ShipHeight = 262;
    private const int FindsInRow = 4;

    /// <summary>Their rows fill the picture of the harbour.</summary>
    internal const int MostShips = 3;

    /// <summary>For one ship, with that of the gems. The next one would lie under the button for help.</summary>
    internal const int MostBarrels = 7;

    /// <summary>Those that the bubble shows, in two rows.</summary>
    internal const int MostFinds = 2 * FindsInRow;

    /// <summary>The middle of the ship at her quay.</summary>
    public const float ShipX = 170;
    /// <summary>
    /// The middle of a ship 262 high: -174 + 131 - 62 = -105, so her lower edge is at -236, 62
    /// below the line of the quay and still inside a row of 248.
    /// </summary>
    public const float ShipY = -QuayTop + (ShipHeight / 2) - 62;

    /// <summary>Of the bubble about a ship, from the right. It leaves room for the ribbon and the barrels.</summary>
    public static readonly Vector2 InfoPlace = new(-128, -126);

    /// <summary>Below the plan of a ship that isn't bought yet, whose button stays free.</summary>
    public static readonly Vector2 InfoPlaceBelowPlan = new(-8, -344);

    /// <summary>
    /// Each template pairs a name with the method that builds it. Both kinds of reward barrel share
    /// MakeGift and differ only in their picture.
    /// </summary>
    public static Template<CargoPortVehicleItem> Vehicle { get; } = new("Quay", MakeVehicle);
    public static Template<CargoPortOrderItem> Barrel { get; } = new("Barrel", MakeBarrel);
    public static Template<CargoPortRewardItem> GiftBarrel { get; } = new("GiftBarrel", b => MakeGift(b, "barrel-gift"));
    public static Template<CargoPortRewardItem> GemBarrel { get; } = new("GemBarrel", b => MakeGift(b, "barrel-gem"));

    /// <summary>
    /// Gives the middle of a barrel, counted from the upper left of the row. Place 0 is at (420,
    /// -128) and place 6, the last that MostBarrels allows, at (1248, -128). Place 7 would be at
    /// 1386, and a barrel 142 wide would then reach under the info button, whose middle is at 1488
    /// - 64 = 1424.
    /// </summary>
    public static Vector2 PlaceOf(int place) => new(FirstBarrel + (place * BarrelSize), -QuayTop + 46);

    /// <summary>
    /// Must run before the window is first asked for by name, since the popup's template is found
    /// under this path.
    /// </summary>
    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(CargoPortPopup), MakePort);

    /// <summary>
    /// Parts added later are drawn over earlier ones, so the order matters: quays first, then the
    /// mist that hides them, then the two bubbles over both.
    /// </summary>
    private static CargoPortPopup MakePort(Builder b)
    {
        var popup = b.Popup<CargoPortPopup>(1592, 850, "building.PortBuilding", footer: false).At(Align.MiddleCenter, 0, -20);
        var sea = b.Picture(popup.Frame().Window, Pictures.Ui("harbour"), MostShips * RowHeight).At(Align.UpperCenter, 0, -52);
        b.Purse(popup.Frame().Window, ScoreType.Coin, "coin", 0);
        b.GoldPassPopupInfoUI(popup.Frame().Window, "TravelTimeReduction", "port.pass").CenteredAt(Align.LowerCenter, 0, -8);
        // Both groups fill the sea and so share one set of coordinates. That lets a quay hand its
        // fog over to MistRoot and place it there with the same row offset.
        popup.VehicleItemRoot = b.Group(sea, "Quays").Filling();
        popup.MistRoot = b.Group(sea, "Mist").Filling();
        popup.CargoPortInfoBubble = b.InfoBubble(sea);
        popup.LoadItemsBubbleBubble = b.LoadBubble(sea);
        return popup;
    }

    // --- a quay ---

    private static CargoPortVehicleItem MakeVehicle(Builder b)
    {
        var row = b.New<RectTransform>("Quay").Sized(SeaWidth, RowHeight);
        var item = row.Object.Add<CargoPortVehicleItem>();
        // Added before the ship, so that the glow lies behind her.
        item.Light = b.Glow(row, 190).CenteredAt(Align.UpperLeft, 164, -110);
        item.Ship = b.Picture(row, Pictures.Ui("port-ship"), ShipHeight).CenteredAt(Align.UpperLeft, ShipX, ShipY);
        item.OrderItemRoot = b.Group(row, "Barrels").Filling();
        b.AddPlan(item, row);
        b.AddWaiting(item, row);
        b.AddFog(item, row);
        item.InfoButton = b.RoundButton<VelButton>(row, "info", 78).Named("InfoButton").CenteredAt(Align.UpperRight, -64, -60);
        return item;
    }

    /// <summary>
    /// The offer for a ship that isn't bought. The plate is 600 wide about x = 880, so it covers
    /// 580 to 1180, between the faint ship on the left and the info button on the right.
    /// </summary>
    private static void AddPlan(this Builder b, CargoPortVehicleItem item, Component row)
    {
        var plan = b.Slice(row, "panel-parchment", 600, 176, 0.62f).CenteredAt(Align.UpperLeft, 880, -112);
        item.BuyShipState = plan.RectTransform;
        b.Picture(plan, Pictures.Ui("port-ship"), 132).CenteredAt(Align.MiddleLeft, 90, 2);
        item.BlueprintText = b.Text(plan, TextStyle.Heading.Aligned(Align.MiddleLeft).OneLine, "port.ship.add", 390, 44)
            .At(Align.UpperLeft, 170, -24);
        item.BlueprintBuyButton = b.Button<VelButton>(plan, ButtonColor.Green, 390, 82).Named("BuyShipButton").At(Align.LowerLeft, 170, 22);
        b.AddIcon(item.BlueprintBuyButton, "coin");
    }

    private static void AddWaiting(this Builder b, CargoPortVehicleItem item, Component row)
    {
        // Reaches from 560 - 340 = 220 to 900. With its right edge 128 from the end of a row of
        // 1488, the info bubble, 456 wide, begins at 904.
        var plate = b.Slice(row, "bubble", 680, 128).CenteredAt(Align.UpperLeft, 560, -92); // clear of the bubble about her
        item.WaitingShipState = plate.RectTransform;
        item.WaitingTime = b.Clock(plate, 330, 66);
        // Clock on the left and button on the right is the layout for a plate with a button.
        // CargoPortVehicleItem.ShowWaiting centres the clock and narrows the plate when there is
        // no button to show.
        item.WaitingTime.Root.At(Align.MiddleLeft, 34, 4);
        item.SkipTimeButton = b.GemButton<GemButton>(plate, 270, 84).Named("CallBackButton").At(Align.MiddleRight, -34, 2);
        b.Verb(item.SkipTimeButton, "port.ship.callback");
    }

    /// <summary>
    /// Made one row high here. CargoPortVehicleItem.LayMist later moves it out of the row and
    /// stretches it down over the rows below, so its words hang from the upper edge, which stays
    /// where it is.
    /// </summary>
    private static void AddFog(this Builder b, CargoPortVehicleItem item, Component row)
    {
        // Narrower by the frame on both sides, 1488 - 10 = 1478, so that the dark line round the
        // sea stays visible.
        var fog = b.New<RectMask>("Fog", row.Transform).Sized(SeaWidth - (2 * SeaFrame), RowHeight).At(Align.UpperLeft, SeaFrame, 0);
        fog.CornerRadius = 23;
        item.LevelLockArea = fog.Rect();
        item.Mist = b.New<QuayMist>("Mist", fog.Transform).Filling().Object;
        var words = item.LevelLockWords = b.Slice(fog, "counter", 500, 68).CenteredAt(Align.UpperCenter, 20, -142);
        item.LevelLockText = b.Label(words, TextStyle.Counter.Sized(32).OneLine, "", 450, 50).CenteredAt(Align.MiddleCenter, 0, 2);
    }

    // --- barrels ---

    private static (RectTransform Root, Image Barrel, VelButton Button, Image Icon) BarrelParts(this Builder b, string name, string picture)
    {
        // Without size and anchored to the upper left, so the position of the root is the middle
        // of the barrel, as PlaceOf gives it.
        var root = b.New<RectTransform>(name).Sized(0, 0);
        (root.AnchorMin, root.AnchorMax) = (new(0, 1), new(0, 1));
        var button = b.PictureButton<VelButton>(root, Pictures.Ui(picture), 142).CenteredAt(Align.MiddleCenter);
        // Has no picture yet; the item that owns the barrel has to supply it.
        var icon = b.Picture(button, null, 58).CenteredAt(Align.MiddleCenter, -1, -6);
        return (root, button.Object.Get<Image>()!, button, icon);
    }

    private static CargoPortOrderItem MakeBarrel(Builder b)
    {
        var (root, barrel, button, icon) = b.BarrelParts("Barrel", "barrel-open");
        var item = root.Object.Add<CargoPortOrderItem>();
        (item.Barrel, item.Item, item.Icon) = (barrel, button, icon);
        item.OrderCompletedState = b.Icon(barrel, "check", 60).CenteredAt(Align.UpperRight, -26, -40);
        item.Plate = b.Slice(barrel, "counter", 108, 44, 0.76f).CenteredAt(Align.LowerCenter, 0, 6);
        // The plate overlaps the lower part of the barrel; without this it would catch taps meant
        // for the button beneath.
        item.Plate.TakesTouches = false;
        item.AmountText = b.Label(item.Plate, TextStyle.Counter.Sized(27).OneLine, "", 96, 36).At(Align.MiddleCenter, 0, 1);
        return item;
    }

    private static CargoPortRewardItem MakeGift(Builder b, string picture)
    {
        var (root, barrel, button, icon) = b.BarrelParts("GiftBarrel", picture);
        var item = root.Object.Add<CargoPortRewardItem>();
        (item.Barrel, item.Item, item.Icon) = (barrel, button, icon);
        item.RewardReadyState = b.Glow(root, 92).CenteredAt(Align.MiddleCenter);
        // The glow is added after the barrel and would cover it, so it goes behind.
        item.RewardReadyState.Transform.MoveToBack();
        item.AmountText = b.Label(barrel, TextStyle.Amount.Sized(36).Aligned(Align.MiddleRight).OneLine, "", 100, 40)
            .At(Align.LowerRight, -6, 20);
        return item;
    }

    // --- bubbles ---

    private static (Image Ground, Button Blocker) Ground(this Builder b, Component sea, string name)
    {
        var ground = b.New<Image>(name, sea.Transform).Filling();
        ground.Color = Color.Clear;
        ground.Object.SetActive(false);
        return (ground, ground.Object.Add<Button>());
    }

    private static CargoPortLoadItemsBubble LoadBubble(this Builder b, Component sea)
    {
        var (ground, blocker) = b.Ground(sea, "LoadBubble");
        var load = ground.Object.Add<CargoPortLoadItemsBubble>();
        load.BackgroundBlocker = blocker;
        // Has a tail on either side, so it can stand to the left or to the right of what it points
        // at.
        var bubble = b.Slice(ground, "bubble", 456, 272).At(Align.UpperLeft);
        load.AnimatedObject = bubble.RectTransform;
        load.LeftArrow = b.Tail(bubble, Align.MiddleLeft, 14);
        load.RightArrow = b.Tail(bubble, Align.MiddleRight, 14);
        load.ItemName = b.Label(bubble, TextStyle.Heading.Aligned(Align.MiddleLeft).OneLine, "", 210, 44).At(Align.UpperLeft, 32, -22);
        b.Icon(bubble, "experience", 46).At(Align.UpperRight, -116, -20);
        load.XpInfo = b.Label(bubble, TextStyle.Number.Sized(36).Aligned(Align.MiddleLeft).OneLine, "", 86, 46)
            .At(Align.UpperRight, -26, -20);
        load.MissingItem = b.RequiredItem(bubble, 396, 78).At(Align.UpperCenter, 0, -76);
        load.MissingItem.Parts.Name.Object.SetActive(false); // it stands above
        // The two buttons are 188 wide each, 376 together, which leaves 80 of the bubble's 456 for
        // the gap and the margins.
        var deeds = b.Row(bubble, 24).At(Align.LowerCenter, 0, 26);
        load.LoadButton = b.Button(deeds, ButtonColor.Green, "port.load", 188, 80).Named("LoadButton");
        load.BuyButton = b.GemButton<GemButton>(deeds, 188, 80).Named("BuyButton");
        b.Verb(load.BuyButton, "verb.buy");
        return load;
    }

    private static CargoPortInfoBubble InfoBubble(this Builder b, Component sea)
    {
        var (ground, blocker) = b.Ground(sea, "InfoBubble");
        var info = ground.Object.Add<CargoPortInfoBubble>();
        info.BackgroundBlocker = blocker;
        var bubble = b.Slice(ground, "bubble", 456, 244).At(Align.UpperRight);
        info.Root = bubble.RectTransform;
        // With the pivot in the middle of the right edge, where the tail is, the bubble's position
        // is the point beside the ship, as InfoPlace expects.
        info.Root.Pivot = new(1, 0.5f);
        info.CanvasGroup = bubble.Object.Add<CanvasGroup>();
        info.Arrow = b.Tail(bubble, Align.MiddleRight, 0);

        // The label, the struck time and the real time are 90, 140 and 170 wide, 400 together, so
        // 56 of the bubble's 456 are left for gaps and margins.
        info.TimeArea = b.Row(bubble, 12).CenteredAt(Align.UpperCenter, 0, -36).RectTransform;
        b.Text(info.TimeArea, TextStyle.Small.OneLine, "port.voyage", 90, 44);
        info.StrikeThroughTimeText = b.Label(info.TimeArea, TextStyle.Number.Colored(Ink.Hint).OneLine, "", 140, 44);
        b.New<Image>("Strike", info.StrikeThroughTimeText.Transform).Sized(136, 5).At(Align.MiddleCenter).Color = Ink.Lacking;
        info.TimeText = b.Label(info.TimeArea, TextStyle.Number.Colored(Ink.Enough).Sized(34).OneLine, "", TimeWidth, TimeHeight);
        b.Text(bubble, TextStyle.Small, "port.finds", 400, 32).CenteredAt(Align.UpperCenter, 0, -84);
        // This query is lazy and builds a row each time it is run through, so it must be run
        // through only once, as the next line does.
        var rows = new[] { 104, 44 }.Select(y => b.Row(bubble, 12).CenteredAt(Align.LowerCenter, 0, y));
        // Filled row by row from the upper one: indexes 0 to 3 are above, 4 to 7 below, MostFinds
        // in all.
        info.Items = [.. rows.SelectMany(row => Enumerable.Range(0, FindsInRow).Select(_ => b.Picture(row, null, 56)))];
        return info;
    }
}
