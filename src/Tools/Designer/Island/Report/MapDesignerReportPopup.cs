/*
 * Shows the two tallies of MapDesignerReportManager in two columns and writes them to a file on a
 * click. Register stores a template that builds the board and fills the popup's properties, which
 * OnStart then relies on. For each side ShowSide writes three counters and creates one
 * ReportPopUpItem for each resource row. The shown numbers are read in OnStart, while the export
 * takes the tallies as they stand at the click.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Tools.Kit;
using BrindleCove.Tools.Reports;

namespace BrindleCove.Tools.Designer.Island.Report;

/// <summary>What the island has given and taken up to the moment in which this opened.</summary>
public sealed class MapDesignerReportPopup : BrcBasePopup
{
    /// <summary>
    /// The columns start at 24 and 332 on a board 634 wide. With 278 each, that leaves 30 between
    /// them (332 - 302) and 24 at the right edge (634 - 610), the same as at the left.
    /// </summary>
    private const float ColumnWidth = 278;
    private const float RibbonWidth = 440; // a narrower one has no middle

    [Inject] private readonly MapDesignerReportManager _mapDesignerReportManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    public override bool CanFreezeCamera => false;
    public override float BlockerTransparency => 0;

    public VelButton ExportButton { get; set; } = null!; // all of these are set by the template
    public Label Path { get; set; } = null!;
    public Label CollectedEnergy { get; set; } = null!;
    public Label CollectedCoin { get; set; } = null!;
    public Label CollectedGem { get; set; } = null!;
    public Label ConsumedEnergy { get; set; } = null!;
    public Label ConsumedCoin { get; set; } = null!;
    public Label ConsumedGem { get; set; } = null!;
    public ScrollView CollectedItemRoot { get; set; } = null!;
    public ScrollView ConsumedRoot { get; set; } = null!;

    /// <summary>
    /// The key ends in the class name, so renaming the class changes the key under which the
    /// template is found.
    /// </summary>
    internal static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(MapDesignerReportPopup), b =>
    {
        var popup = b.Overlay<MapDesignerReportPopup>();
        // The tuples are filled by position, in the order energy, coin, gem that AddScores
        // returns. All three are labels, so a changed order would still compile and show numbers
        // beside the wrong icons.
        var board = b.Board(popup.Body, 634, 920).At(Align.UpperRight, -24, -136);
        (popup.CollectedEnergy, popup.CollectedCoin, popup.CollectedGem) = AddScores(b, board, "=Collected", RibbonColor.Teal, 24);
        (popup.ConsumedEnergy, popup.ConsumedCoin, popup.ConsumedGem) = AddScores(b, board, "=Consumed", RibbonColor.Coral, 332);
        popup.CollectedItemRoot = AddGoods(b, board, 24);
        popup.ConsumedRoot = AddGoods(b, board, 332);
        popup.ExportButton = b.Button(board, ButtonColor.Green, "=Export", 292, 80).At(Align.LowerCenter, 0, 50).Named("ExportButton");
        popup.Path = b.Label(board, TextStyle.Small.Sized(17).OneLine, "", 580, 24).At(Align.LowerCenter, 0, 24);
        // The label takes a whole path or an error on one line, so its font may shrink from 17 to
        // 9 to fit the width of 580.
        popup.Path.FitFontSize = (9, 17);
        return popup;
    });

    /// <summary>The button that has opened it lies outside, too: a second click there closes it.</summary>
    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        ShowSide(ReportType.Collected, CollectedEnergy, CollectedCoin, CollectedGem, CollectedItemRoot);
        ShowSide(ReportType.Consumed, ConsumedEnergy, ConsumedCoin, ConsumedGem, ConsumedRoot);
        // CreateFileReport gives null when the file was written, and then the path is shown;
        // otherwise the reason takes its place.
        ExportButton.Clicked.Add(() =>
            Path.Text = _mapDesignerReportManager.CreateFileReport() ?? ReportFiles.PathOf(MapDesignerReportManager.FileName));
    }

    /// <summary>
    /// The three scores need their own getters, because their rows in GetList stay at 0. The filter
    /// on ResourceItem keeps those rows out of the list of goods.
    /// </summary>
    private void ShowSide(ReportType type, Label energy, Label coins, Label gems, ScrollView goods)
    {
        energy.Text = _mapDesignerReportManager.GetEnergy(type).ToString(CultureInfo.InvariantCulture);
        coins.Text = _mapDesignerReportManager.GetCoin(type).ToString(CultureInfo.InvariantCulture);
        gems.Text = _mapDesignerReportManager.GetGem(type).ToString(CultureInfo.InvariantCulture);

        // Decorations and the like only stand in the exported table.
        foreach (var row in _mapDesignerReportManager.GetList(type).Where(row => row.Type == ExchangeType.ResourceItem))
        {
            // Rows are added without emptying the list first, so a second call for the same side
            // would show its goods twice.
            var item = ReportPopUpItem.Template.Create(goods.Content);
            item.NameText.Write(_inventoryInfoProvider.GetNameTranslationKey(row));
            item.AmountText.Text = row.Value.ToString(CultureInfo.InvariantCulture);
            _inventoryInfoProvider.SetIcon(item.Icon, row);
        }
    }

    private static (Label Energy, Label Coins, Label Gems) AddScores(Builder b, Image board, string title, RibbonColor color, float x)
    {
        // Placed by its centre, so that the full width of 440 doesn't shift it: for x = 24 the
        // centre is at 24 + 139 = 163, the middle of the column.
        var head = b.Group(board, "Title").Sized(RibbonWidth, 70).CenteredAt(Align.UpperLeft, x + (ColumnWidth / 2), -84);
        // The ribbon is built at its full width and shrunk as a whole. 278 / 440 is about 0.63, so
        // its height of 70 shows as about 44.
        head.LocalScale = new(ColumnWidth / RibbonWidth, ColumnWidth / RibbonWidth, 1);
        b.Ribbon(head, color, title, RibbonWidth);
        var card = b.Card(board, ColumnWidth, 196).At(Align.UpperLeft, x, -112);
        // Each score lies 62 below the one before: the icons are centred at -36, -98 and -160 in a
        // card 196 high.
        return (AddScore("energy", 0), AddScore("coin", 62), AddScore("gem", 124));

        Label AddScore(string icon, float below)
        {
            b.Icon(card, icon, 46).CenteredAt(Align.UpperLeft, 44, -36 - below);
            return b.Label(card, TextStyle.Number.Sized(32).Aligned(Align.MiddleRight), "0", 170, 44)
                .At(Align.UpperRight, -20, -14 - below);
        }
    }

    /// <summary>
    /// The list sits inside its ground with a margin of 10 at the sides and 11 above and below: 278
    /// - 20 = 258 wide and 446 - 22 = 424 high.
    /// </summary>
    private static ScrollView AddGoods(Builder b, Image board, float x)
    {
        var ground = b.Inset(board, ColumnWidth, 446).At(Align.UpperLeft, x, -332);
        return b.ScrollList(ground, ColumnWidth - 20, 424, spacing: 0).At(Align.UpperLeft, 10, -11);
    }
}

/// <summary>One kind of goods in the report.</summary>
public sealed class ReportPopUpItem : Component
{
    public Label NameText { get; set; } = null!; // all of these are set by the template
    public Label AmountText { get; set; } = null!;
    public Image Icon { get; set; } = null!;

    /// <summary>
    /// The width of 258 equals the ColumnWidth - 20 of the list that AddGoods makes, so the two
    /// have to change together. ShowSide sets the name, amount and icon right after creating a row.
    /// </summary>
    internal static readonly Template<ReportPopUpItem> Template = new(nameof(ReportPopUpItem), b =>
    {
        var row = b.New<RectTransform>(nameof(ReportPopUpItem)).Sized(258, 66);
        var item = row.Object.Add<ReportPopUpItem>();
        item.Icon = b.Icon(row, "wood", 46).CenteredAt(Align.MiddleLeft, 30, 0);
        item.NameText = b.Label(row, TextStyle.Small.Sized(24).Aligned(Align.MiddleLeft).OneLine, "", 130, 40).At(Align.MiddleLeft, 62, 0);
        item.AmountText = b.Label(row, TextStyle.Number.Sized(25).Aligned(Align.MiddleRight), "", 60, 40).At(Align.MiddleRight, -10, 0);
        return item;
    });
}
