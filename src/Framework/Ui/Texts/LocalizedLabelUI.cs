/*
 * Connects the refresh logic of LocalizationLabelBase to a Label: a refresh runs Init until it
 * succeeds, then hands the finished text to SetText. Without a label, reads give "" and writes do
 * nothing.
 */
namespace BrindleCove.Framework.Ui.Texts;

/// <summary>Puts the text of a key into a label, by default the one on its own object.</summary>
public class LocalizedLabelUI : LocalizationLabelBase
{
    private Label? _targetLabel;

    public Label? TargetLabel
    {
        // A search that finds nothing isn't remembered; the next access searches again.
        get => _targetLabel ??= Object.Get<Label>();
        set => _targetLabel = value;
    }

    public override string GetText() => TargetLabel?.Text ?? "";

    public override void SetText(string text)
    {
        if (TargetLabel is { } label) label.Text = text;
    }

    public override string GetFont() => TargetLabel?.Style.Font ?? "";

    public override void SetFont(string font)
    {
        if (TargetLabel is { } label) label.Style = label.Style with { Font = font };
    }

    protected override void Init()
    {
        if (TargetLabel == null)
        {
            LogManager.sendLogErrorEvent(
                "TargetLabel is null", LogPriority.HIGH, nameof(LocalizedLabelUI), nameof(Init),
                new Dictionary<string, object?> { ["localizationKey"] = $"{localizationKey} {Object.Name}" });
            // Skipping base.Init leaves isInitialized false, so the next refresh tries again.
            return;
        }

        // Must happen before the first SetText, which overwrites the key.
        if (localizationKey == "") localizationKey = TargetLabel.Text;
        base.Init();
    }
}
