/*
 * Builds the storage window in code and registers the builder as its template. Make lays out tabs,
 * capacity bar, empty places, the scrolling list and two bubbles, and stores each part in the
 * popup's properties, which are null until then. The order counts: the bubbles read
 * popup.ScrollView, so the list has to exist before them. Labels stay empty and pictures blank
 * here, since only the layout is decided.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Economy.Storage.Popup;

/// <summary>How the storage looks.</summary>
public static class InventoryTemplates
{
    private const float Width = 1130;
    private const int Lanes = 5;
    private const int Lines = 3;
    private const float CellWidth = 186;
    private const float CellHeight = 182;
    private const float Gap = 14;
    /// <summary>
    /// Each lane brings one gap, and the last is taken off again: 5 * (186 + 14) - 14 = 986. The
    /// height follows likewise: 3 * (182 + 14) - 14 = 574.
    /// </summary>
    private const float ListWidth = (Lanes * (CellWidth + Gap)) - Gap;
    private const float ListHeight = (Lines * (CellHeight + Gap)) - Gap;
    private const float PanelWidth = 460;

    /// <summary>
    /// The class name ends the path, while InventoryPopupData spells the same name as a plain
    /// string. Renaming the class changes only this side.
    /// </summary>
    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(InventoryPopup), Make);

    private static InventoryPopup Make(Builder b)
    {
        // Below the counters, where the coins go
        var popup = b.Popup<InventoryPopup>(Width, 800, footer: false).At(Align.MiddleCenter, 0, -46);
        var window = popup.Frame().Window;
        popup.Frame().Title.Transform.Parent!.Object.SetActive(false); // the tabs stand in its place
        // One tab for each category, in the order of InventoryPopup.Categories. The text key ends
        // in the number of the enum member, so renumbering ResourceItemCategory would point tabs
        // at other texts.
        popup.Tabs = b.Tabs(window, [.. InventoryPopup.Categories.Select(category => $"inventory_category_header_type_{(int)category}")]);
        // Comes after the tabs, which are put into the same window and would otherwise be in front
        // of the button.
        popup.Frame().CloseButton.Transform.MoveToFront();

        b.AddCapacity(popup);
        popup.EmptyPlaces = b.EmptyPlaces(popup);
        popup.ScrollView = b.VirtualList<ResourceItemInfo, InventoryItemViewContext>(
            popup.Body, ListWidth, ListHeight, cells =>
                cells.New<InventoryItemView>("Goods").Build(cells), Gap, Lanes).OnShelves();
        b.ScrollThumb(popup.ScrollView);
        var empty = b.Column(popup.Body, 10).CenteredAt(Align.MiddleCenter, 0, -40);
        b.Icon(empty, "basket", 150);
        b.Text(empty, TextStyle.Hint, "inventory.popup.empty", 700);
        popup.NoGoodsLeftText = empty.Object;

        // Both bubbles need popup.ScrollView, so they can't move above the list. The one for
        // selling is taller by 178, for the step buttons and the sell button that AddSale puts at
        // its bottom.
        popup.InventoryItemInfo = b.Panel<InventoryItemInfo>(popup, 206);
        popup.InventorySellItem = b.Panel<InventorySellItem>(popup, 384);
        b.AddSale(popup.InventorySellItem);
        return popup;
    }

    /// <summary>Shelves behind the goods. They stay where they are, so they are seen only while nothing can be scrolled.</summary>
    private static List<Image> EmptyPlaces(this Builder b, InventoryPopup popup)
    {
        var grid = b.Grid(popup.Body, Lanes, CellWidth, CellHeight, Gap).OnShelves();
        // 5 * 3 = 15 places, as many as the list shows without scrolling. Grid and list share
        // size, gap and OnShelves, so a change to one alone would move goods off their places.
        return [.. Enumerable.Range(0, Lanes * Lines).Select(_ => b.Inset(grid, CellWidth, CellHeight))];
    }

    /// <summary>Goods lie where the empty places are.</summary>
    private static T OnShelves<T>(this T goods) where T : Component => goods.At(Align.LowerCenter, -8, 24);

    /// <summary>How full the storage is, and the way to a larger one.</summary>
    private static void AddCapacity(this Builder b, InventoryPopup popup)
    {
        var area = b.Group(popup.Body, "Capacity").Sized(ListWidth, 84).At(Align.UpperCenter, 0, 32);
        b.Icon(area, "storage", 76).CenteredAt(Align.MiddleLeft, 42, 0);
        b.SeasonPassSign(area, 42).CenteredAt(Align.MiddleLeft, 66, 26);
        var bar = b.Bar(area, 300, 46);
        bar.Track.At(Align.MiddleLeft, 88, 0);
        var limit = bar.Track.Object.Add<InventoryLimitSliderController>();
        limit.CapacitySlider = bar;
        // The filler is looked for below the mask, even if it is inactive. The bar must contain
        // one, as null isn't handled here.
        limit.SliderFiller = bar.Mask.Object.GetBelow<Image>(inactive: true)!;
        var number = TextStyle.On(Ink.OnWood, 32);
        // The two numbers meet in the middle of the bar: this one is 90 wide around -46, so it
        // ends at -1 and grows to the left, and the other starts at 1 and grows to the right.
        limit.FilledCapacityText = b.Label(bar.Track, number.Aligned(Align.MiddleRight), "", 90, 42).At(Align.MiddleCenter, -46, 1);
        limit.CapacityText = b.Label(bar.Track, number.Aligned(Align.MiddleLeft), "", 90, 42).At(Align.MiddleCenter, 46, 1);
        popup.LimitSliderController = limit;
        popup.SellText = b.Text(area, TextStyle.Small.Aligned(Align.MiddleLeft), "inventory.popup.sell", 310, 62)
            .At(Align.MiddleLeft, 410, 0).Object.Get<Label>()!;
        popup.UpgradeButton = b.Button(area, ButtonColor.Green, "inventory.popup.upgrade", 250, 80).At(Align.MiddleRight);
        // Takes the same place as the upgrade button, 250 wide at the right end, so only one of
        // the two can be shown at a time.
        popup.MaxCapacityReachedText = b.Text(area, TextStyle.Small, "tooltip.inventory.capacity.max", 250, 62)
            .At(Align.MiddleRight).Object;
        popup.UpgradeArea = area.Object;
        // Covers the same place as the capacity area but hangs on the body, so that it can be seen
        // while UpgradeArea is hidden.
        popup.NoRoomNeededText = b.Text(popup.Body, TextStyle.Hint, "inventory.popup.noroomneeded", ListWidth, 84)
            .At(Align.UpperCenter, 0, 32).Object;
    }

    private static InventoryItemView Build(this InventoryItemView cell, Builder b)
    {
        cell.Sized(CellWidth, CellHeight);
        var card = b.Card(cell, CellWidth, CellHeight).Filling();
        cell.Button = card.Object.Add<VelButton>();
        card.Object.Add<PressScale>();
        b.Glow(card, 70).CenteredAt(Align.MiddleCenter, 0, 20);
        cell.Icon = b.Picture(card, null, 100).CenteredAt(Align.MiddleCenter, 0, 20);
        cell.AmountText = b.Label(card, TextStyle.Amount.Aligned(Align.MiddleRight), "", 120, 44).At(Align.LowerRight, -18, 42);
        cell.NameText = b.Label(card, TextStyle.Heading.Sized(25), "", CellWidth - 22, 32).At(Align.LowerCenter, 0, 13);
        cell.CoinObject = b.Icon(card, "coin", 38).At(Align.UpperLeft, 10, -10).Object;
        return cell;
    }

    /// <summary>A bubble beside the goods, with a tail to the side where they lie.</summary>
    private static T Panel<T>(this Builder b, InventoryPopup popup, float height) where T : InventoryItemInfo
    {
        var panel = b.New<Canvas>(typeof(T).Name, popup.Frame().Window).Sized(PanelWidth, height)
            .CenteredAt(Align.MiddleCenter).Object.Add<T>();
        // The bubble is 40 narrower than its panel and centred, which leaves 20 on either side for
        // the tails. Both tails are made, as the goods may lie to the left or to the right.
        var bubble = b.Slice(panel, "bubble", PanelWidth - 40, height).At(Align.MiddleCenter);
        panel.Room = popup.ScrollView.RectTransform;
        panel.LeftArrow = b.Tail(bubble, Align.MiddleLeft, 0).Object;
        panel.RightArrow = b.Tail(bubble, Align.MiddleRight, 0).Object;
        panel.ItemName = b.Label(panel, TextStyle.Heading, "", PanelWidth - 150, 44).At(Align.UpperCenter, 0, -22);
        panel.ItemDescription = b.Label(panel, TextStyle.Small, "", PanelWidth - 80, 100).At(Align.UpperCenter, 0, -68);
        panel.HintButton = b.PictureButton<VelButton>(panel, Pictures.Icon("search"), 56).At(Align.UpperRight, -34, -16);
        // Hidden from the start, since no goods are chosen when the window is built.
        panel.Object.SetActive(false);
        return panel;
    }

    private static void AddSale(this Builder b, InventorySellItem panel)
    {
        // The hold handler counts in positive steps of 1, 2, 4 and so on, so the sign is turned
        // here: a step of 4 becomes Change(-4). Single taps don't come this way; InventorySellItem
        // adds them in OnCreate.
        panel.DecreaseButton = b.StepButton(panel, "=−", -112, steps => panel.Change(-steps));
        panel.IncreaseButton = b.StepButton(panel, "=+", 112, steps => panel.Change(steps));
        // Fits between the step buttons: they are 92 wide around -112 and 112, so their inner
        // edges are at -66 and 66, and this label reaches from -60 to 60.
        panel.ItemAmountText = b.Label(panel, TextStyle.Number.Sized(44), "", 120, 56).CenteredAt(Align.LowerCenter, 0, 160);
        panel.SellButton = b.Button<VelButton>(panel, ButtonColor.Green, 300).At(Align.LowerCenter, 0, 26).Named("SellButton");
        // The price is written on the sell button itself, so its own label serves as
        // CoinAmountText.
        panel.CoinAmountText = panel.SellButton.Face().Label;
        b.AddIcon(panel.SellButton, "coin");
    }

    private static VelButton StepButton(this Builder b, Component panel, string sign, float x, Action<int> step)
    {
        var button = b.Button<VelButton>(panel, ButtonColor.Blue, sign, 92, 84).CenteredAt(Align.LowerCenter, x, 160);
        button.Face().Label.Style = TextStyle.On(Ink.OnBlue, 60).OneLine;
        button.Face().Label.FitFontSize = null;
        // The handler has to sit on the button's own object, because InventorySellItem looks for
        // it there. If it were elsewhere, letting go after a hold would count as one more tap.
        button.Object.Add<InventorySellItemHoldHandler>().Step = step;
        return button;
    }
}
