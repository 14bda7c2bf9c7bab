using System.Text;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Story.Retelling;

/// <param name="title">What the quest is called.</param>
/// <param name="lines">At least one.</param>
public sealed class ToldPopupData(string title, IReadOnlyList<ToldLine> lines) : PopupData(nameof(ToldPopup))
{
    public string Title => title;
    public IReadOnlyList<ToldLine> Lines => lines;
}

/// <summary>What was said, to be read again.</summary>
public sealed class ToldPopup : GamePopup<ToldPopupData>
{
    private const float TextWidth = 740;

    public Label Text { get; set; } = null!; // set by the template

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(ToldPopup), b =>
    {
        var popup = b.Popup<ToldPopup>(920, 760, footer: false);
        var list = b.ScrollList(popup.Body, TextWidth, 590).At(Align.UpperCenter, -14, -4);
        b.ScrollThumb(list);
        popup.Text = b.Label(list.Content, TextStyle.Body.Sized(27).Aligned(Align.UpperLeft), "", TextWidth);
        popup.Text.Markup = true;
        return popup;
    });

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        this.Frame().Title.Text = Data.Title;
        var (text, speaker) = (new StringBuilder(), "");
        foreach (var line in Data.Lines)
        {
            if (line.Speaker != speaker)
                text.Append(text.Length > 0 ? "\n" : "").Append("<color=#a5512f>").Append(line.Speaker).Append("</color>\n");
            speaker = line.Speaker;
            text.Append(line.Text).Append('\n');
        }

        Text.Text = text.ToString();
    }
}
