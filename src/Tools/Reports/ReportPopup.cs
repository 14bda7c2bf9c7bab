using System.Text.RegularExpressions;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Tools.Reports;

/// <param name="report">As written; lines in capitals stand out.</param>
/// <param name="header">On the ribbon.</param>
/// <param name="exportPath">Where it was written to, or why it couldn't be. None: nowhere, and nobody is offered a copy.</param>
public sealed class ReportPopupData(string report, string header, string? exportPath = null) : PopupData(nameof(ReportPopup))
{
    public string Report => report;
    public string Header => header;
    public string? ExportPath => exportPath;
}

/// <summary>A long text to read, and to take along.</summary>
public sealed partial class ReportPopup : GamePopup<ReportPopupData>
{
    private const float Width = 1060;
    private const float TextWidth = 900;
    private const int LinesInLabel = 40;

    /// <summary>A label leaves out usual blanks at the beginning of a line.</summary>
    private const string Tab = "\u00a0\u00a0\u00a0\u00a0";

    public ScrollView ReportText { get; set; } = null!; // all of these are set by the template
    public Label ExportPathText { get; set; } = null!;
    public Button CopyButton { get; set; } = null!;

    public override bool CanFreezeCamera => false;

    internal static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(ReportPopup), b =>
    {
        var popup = b.Popup<ReportPopup>(Width, 880, ribbon: RibbonColor.Teal, footer: false);
        var ground = b.Inset(popup.Body, TextWidth + 60, 630);
        popup.ReportText = b.ScrollList(ground, TextWidth + 10, 600, spacing: 0).At(Align.UpperLeft, 24, -14);
        b.ScrollThumb(popup.ReportText);
        var row = b.Group(popup.Body, "Foot").Sized(TextWidth + 60, 74);
        popup.ExportPathText = b.Label(row, TextStyle.Small.Aligned(Align.MiddleLeft), "", TextWidth - 240, 60).At(Align.MiddleLeft);
        popup.CopyButton = b.Button<VelButton>(row, ButtonColor.Green, "=Copy", 240, 72).At(Align.MiddleRight).Named("CopyButton");
        return popup;
    });

    protected override void OnStart()
    {
        this.Frame().Title.Text = Data.Header;

        // One label for all would be a picture of a thousand lines, of which some twenty can be seen.
        foreach (var lines in EmptyLines().Replace(Data.Report.Replace("\t", Tab, StringComparison.Ordinal), "\n\n").Split('\n')
            .Chunk(LinesInLabel))
            Line.Create(ReportText.Content).Text = Capitals().Replace(string.Join('\n', lines), "<color=#6b3a2a>$1</color>");
        ExportPathText.Text = Data.ExportPath ?? "";
        ExportPathText.Transform.Parent!.Object.SetActive(Data.ExportPath != null);
        CopyButton.Clicked.Add(CopyReport);
    }

    private void CopyReport() => App.Copy(Data.Report);

    private static readonly Template<Label> Line = new("Lines", b =>
    {
        var label = b.New<Label>("Lines").Sized(TextWidth, 100);
        (label.Style, label.TakesTouches) = (TextStyle.Small.Sized(23).Aligned(Align.UpperLeft), false);
        label.Object.Add<ContentFitter>().Vertical = true;
        return label;
    });

    [GeneratedRegex("\n{3,}")]
    private static partial Regex EmptyLines();

    [GeneratedRegex("^([^a-z\n]*[A-Z]{2}[^a-z\n]*)$", RegexOptions.Multiline)]
    private static partial Regex Capitals();
}
