/*
 * Registers how the two account deletion popups are built, each under the popup path plus its
 * class name. Each builder also fills the properties that the popup's OnStart hooks up, so a
 * control left out here would be null there.
 */
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.AccountDeletion;

/// <summary>How the two questions look.</summary>
public static class AccountDeletionTemplates
{
    private const string Texts = "ui.popup.deleteaccount.";

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(DeleteAccountPopup), b =>
        {
            var popup = b.Page<DeleteAccountPopup>(760, 0, Texts + "title");
            b.Text(popup.Body, TextStyle.Body, Texts + "text");
            popup.DeleteButton = b.Button(popup.Footer, ButtonColor.Red, Texts + "delete");
            popup.CancelButton = b.Button(popup.Footer, ButtonColor.Green, Texts + "keep");
            return popup;
        });
        Templates.Add(PopupTemplateManager.Path + nameof(DeleteAccountAreYouSurePopup), b =>
        {
            var popup = b.Page<DeleteAccountAreYouSurePopup>(760, 0, Texts + "sure.title");
            popup.DeleteHint = b.Text(popup.Body, TextStyle.Body, Texts + "sure.text");
            // The limit has to leave room for the confirmation keyword, which has four letters; a
            // longer keyword than the limit could never be typed.
            popup.ConfirmationInputField = b.InputField(popup.Body, 420, limit: 12);
            popup.ConfirmButton = b.Button(popup.Footer, ButtonColor.Red, Texts + "delete");
            // Has the same text as the confirm button, since the popup shows just one of the two
            // at a time.
            popup.GrayedOutButton = b.Button(popup.Footer, ButtonColor.Grey, Texts + "delete");
            popup.CancelButton = b.Button(popup.Footer, ButtonColor.Green, Texts + "keep");
            return popup;
        });
    }
}
