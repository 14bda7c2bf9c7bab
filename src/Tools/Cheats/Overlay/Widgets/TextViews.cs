/*
 * Shows arguments that take no input: a refresh copies the value into a label, with null drawn as
 * empty text, and a separator has nothing to copy.
 */
namespace BrindleCove.Tools.Cheats.Overlay.Widgets;

public sealed class CheatArgumentViewInfo : CheatArgumentView<CheatArgumentInfo>
{
    public Label Value { get; set; } = null!; // set by the builder

    public override void RefreshView()
    {
        base.RefreshView();
        Value.Text = Target.Value ?? "";
    }
}

public sealed class CheatArgumentViewDescription : CheatArgumentView<CheatArgumentDescription>
{
    public Label Text { get; set; } = null!; // both are set by the builder
    public string Blue { get; set; } = "";

    /// <summary>
    /// Skips the base, so no key is written to Label.
    /// </summary>
    public override void RefreshView() => Text.Text = CheatText.Read(Target.Value, Blue).Text;
}

public sealed class CheatArgumentViewSeperator : Component, IArgumentView
{
    public void RefreshView() { }
}
