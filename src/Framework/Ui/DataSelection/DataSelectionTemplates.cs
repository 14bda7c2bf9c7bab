using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.DataSelection;

public static class DataSelectionTemplates
{
    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(DataSelectionPopup), b =>
    {
        var popup = b.Popup<DataSelectionPopup>(960, 680, ribbon: RibbonColor.Teal, footer: false);
        popup.TitleLocalizedLabelUI = popup.Frame().Title.Object.Add<LocalizedLabelUI>();
        popup.CloseButton = popup.Frame().CloseButton;
        popup.InfoLocalizedLabelUI = b.Text(popup.Body, TextStyle.Body, "", 840, 110);

        var copies = b.Row(popup.Body, 32);
        (popup.Local, popup.ChooseLocalButton) = b.Copy(copies, "ui.popup.dataselection.local");
        (popup.Remote, popup.ChooseCloudButton) = b.Copy(copies, "ui.popup.dataselection.remote");
        return popup;
    });

    private static (DataSelectionPopup.SaveSummary Summary, Buttons.VelButton Button) Copy(this Builder b, Component parent, string key)
    {
        var card = b.Card(parent, 390, 400);
        b.Text(card, TextStyle.Heading, key, 340, 50).At(Align.UpperCenter, 0, -14);
        var name = b.Label(card, TextStyle.Body, "", 340, 44).At(Align.UpperCenter, 0, -64);
        name.Markup = false;
        var level = b.Label(card, TextStyle.Number, "", 340, 44).At(Align.UpperCenter, 0, -106);
        var coins = b.Counter(card, "coin", plus: false);
        var gems = b.Counter(card, "gem", plus: false);
        coins.Root.At(Align.UpperCenter, 0, -158);
        gems.Root.At(Align.UpperCenter, 0, -224);
        var button = b.Button(card, ButtonColor.Green, "ui.popup.dataselection.choose").At(Align.LowerCenter, 0, 26);
        return (new(name, level, coins.Text, gems.Text), button);
    }
}
