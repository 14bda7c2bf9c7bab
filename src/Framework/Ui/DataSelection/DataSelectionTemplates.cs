/*
 * Builds the window in which the player picks one of two saves, and registers it under the popup's
 * template path. Register lays out the frame and calls Copy once for each save, so both cards look
 * alike. Copy returns the parts that show a save's contents together with the card's button, and
 * Register hands them to the popup's fields.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.DataSelection;

public static class DataSelectionTemplates
{
    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(DataSelectionPopup), b =>
    {
        var popup = b.Popup<DataSelectionPopup>(1010, 800, ribbon: RibbonColor.Teal, footer: false);
        popup.TitleLocalizedLabelUI = popup.Frame().Title.Object.Add<LocalizedLabelUI>();
        popup.CloseButton = popup.Frame().CloseButton;
        popup.InfoLocalizedLabelUI = b.Text(popup.Body, TextStyle.Body, "", 840, 90);

        // The second heading starts without a key, because what the other copy is depends on the
        // flow, which names it in RemoteKey.
        var copies = b.Row(popup.Body, 32);
        (popup.Local, popup.ChooseLocalButton) = b.Copy(copies, "ui.popup.dataselection.local");
        (popup.Remote, popup.ChooseCloudButton) = b.Copy(copies, "");
        return popup;
    });

    private static (DataSelectionPopup.SaveSummary Summary, Buttons.VelButton Button) Copy(this Builder b, Component parent, string key)
    {
        var card = b.Card(parent, 414, 528);
        var heading = b.Text(card, TextStyle.Hint.Sized(27), key, 370, 40).At(Align.UpperCenter, 0, -14);
        var face = b.PlainFace(card, 146);
        // The parent of the face is placed, not the face itself, so that whatever surrounds the
        // picture moves along with it.
        var ring = face.Transform.Parent!.Rect().CenteredAt(Align.UpperCenter, 0, -134);
        var level = b.LevelStar(ring, 66);
        level.Transform.Parent!.Rect().CenteredAt(Align.LowerRight, -6, 18);
        var name = b.Label(card, TextStyle.Heading, "", 370, 46).AsName().At(Align.UpperCenter, 0, -226);
        var coins = b.Counter(card, "coin");
        var gems = b.Counter(card, "gem");
        coins.Root.At(Align.UpperCenter, 0, -282);
        gems.Root.At(Align.UpperCenter, 0, -348);
        var button = b.Button(card, ButtonColor.Green, "ui.popup.dataselection.choose", 294).At(Align.LowerCenter, 0, 24);
        return (new(heading, face, name, level, coins.Text, gems.Text), button);
    }
}
