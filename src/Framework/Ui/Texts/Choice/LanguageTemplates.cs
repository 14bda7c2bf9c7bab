/*
 * Builds the language popup and the row it repeats for each language. Register stores the popup's
 * builder under a key made from the popup's type name, and that builder hands Row to the popup,
 * which creates the buttons from it when it starts.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Texts.Choice;

public static class LanguageTemplates
{
    private const float RowWidth = 460;

    private static readonly Template<LanguageButton> Row = new(nameof(LanguageButton), b =>
    {
        var card = b.Card(b.New<LanguageButton>(nameof(LanguageButton)).Sized(RowWidth, 90), RowWidth, 90);
        var row = card.Object.GetAbove<LanguageButton>()!;
        row.Button = card.Object.Add<VelButton>();
        // Centred and 300 wide, it leaves 80 on either side. The icon, 56 wide with its centre 52
        // from the right edge, takes up 24 to 80 of that, so a wider label would run into it.
        row.Text = b.Label(card, TextStyle.Heading, "", RowWidth - 160, 50).At(Align.MiddleCenter);
        row.SelectedIcon = b.Icon(card, "check", 56).CenteredAt(Align.MiddleRight, -52, 2).Object;
        return row;
    });

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(LanguageSelectPopup), b =>
    {
        var popup = b.Popup<LanguageSelectPopup>(600, 360, "ui.popup.language.title", RibbonColor.Teal, footer: false);
        popup.LanguagesList = b.ScrollList(popup.Body, RowWidth + 20, 210).Content;
        popup.ButtonTemplate = Row;
        return popup;
    });
}
