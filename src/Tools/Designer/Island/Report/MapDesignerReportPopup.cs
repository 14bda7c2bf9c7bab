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
    private const float ColumnWidth = 278;
    private const float RibbonWidth = 440; // a narrower one has no middle
    private static readonly string[] ScoreIcons = ["energy", "coin", "gem"];

    [Inject] private readonly MapDesignerReportManager _mapDesignerReportManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    public override bool CanFreezeCamera => false;
    public override float BlockerTransparency => 0;

    public VelButton ExportButton { get; set; } = null!; // all of these are set by the template
    public Label Path { get; set; } = null!;
    public List<Label> CollectedScores { get; } = [];
    public List<Label> ConsumedScores { get; } = [];
    public ScrollView CollectedItemRoot { get; set; } = null!;
    public ScrollView ConsumedRoot { get; set; } = null!;

    internal static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(MapDesignerReportPopup), b =>
    {
        var popup = b.Overlay<MapDesignerReportPopup>();
        var board = b.Board(popup.Body, 634, 920).At(Align.UpperRight, -24, -136);
        popup.CollectedItemRoot = AddColumn(b, board, "=Collected", RibbonColor.Teal, 24, popup.CollectedScores);
        popup.ConsumedRoot = AddColumn(b, board, "=Consumed", RibbonColor.Coral, 332, popup.ConsumedScores);
        popup.ExportButton = b.Button(board, ButtonColor.Green, "=Export", 292, 80).At(Align.LowerCenter, 0, 50).Named("ExportButton");
        popup.Path = b.Label(board, TextStyle.Small.Sized(17).OneLine, "", 580, 24).At(Align.LowerCenter, 0, 24);
        popup.Path.FitFontSize = (9, 17);
        return popup;
    });

    /// <summary>The button that has opened it lies outside, too: a second click there closes it.</summary>
    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        ShowSide(ReportType.Collected, CollectedScores, CollectedItemRoot);
        ShowSide(ReportType.Consumed, ConsumedScores, ConsumedRoot);
        ExportButton.Clicked.Add(() =>
            Path.Text = _mapDesignerReportManager.CreateFileReport() ?? ReportFiles.PathOf(MapDesignerReportManager.FileName));
    }

    private void ShowSide(ReportType type, List<Label> scores, ScrollView goods)
    {
        int[] values =
            [_mapDesignerReportManager.GetEnergy(type), _mapDesignerReportManager.GetCoin(type), _mapDesignerReportManager.GetGem(type)];
        for (var i = 0; i < values.Length; i++) scores[i].Text = values[i].ToString(CultureInfo.InvariantCulture);

        // Decorations and the like only stand in the exported table.
        foreach (var row in _mapDesignerReportManager.GetList(type).Where(row => row.Type == ExchangeType.ResourceItem))
        {
            var item = ReportPopUpItem.Template.Create(goods.Content);
            item.NameText.Write(_inventoryInfoProvider.GetNameTranslationKey(row));
            item.AmountText.Text = row.Value.ToString(CultureInfo.InvariantCulture);
            _inventoryInfoProvider.SetIcon(item.Icon, row);
        }
    }

    private static ScrollView AddColumn(Builder b, Image board, string title, RibbonColor color, float x, List<Label> scores)
    {
        var head = b.Group(board, "Title").Sized(RibbonWidth, 70).CenteredAt(Align.UpperLeft, x + (ColumnWidth / 2), -84);
        head.LocalScale = new(ColumnWidth / RibbonWidth, ColumnWidth / RibbonWidth, 1);
        b.Ribbon(head, color, title, RibbonWidth);
        var card = b.Card(board, ColumnWidth, 196).At(Align.UpperLeft, x, -112);
        for (var i = 0; i < ScoreIcons.Length; i++)
        {
            b.Icon(card, ScoreIcons[i], 46).CenteredAt(Align.UpperLeft, 44, -36 - (i * 62));
            scores.Add(b.Label(card, TextStyle.Number.Sized(32).Aligned(Align.MiddleRight), "0", 170, 44)
                .At(Align.UpperRight, -20, -14 - (i * 62)));
        }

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
