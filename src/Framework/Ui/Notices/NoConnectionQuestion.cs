namespace BrindleCove.Framework.Ui.Notices;

/// <summary>Nobody answers at the other end. The player may try again.</summary>
/// <param name="tryAgain">Starts the game anew.</param>
/// <param name="mayGoOn">Whoever has played here before has all they need, and can close it.</param>
public sealed class NoConnectionQuestion(Action tryAgain, bool mayGoOn = false) : ConfirmationPopupData(
    Texts + "title", Texts + "definition", null, TryAgainKey, tryAgain,
    escapeBehaviour: mayGoOn ? EscapeAction.ClosePopup : EscapeAction.CallAccept, showCloseButton: mayGoOn)
{
    public const string TryAgainKey = Texts + "tryagain";
    private const string Texts = "ui.popup.confirmation.no.connection.";
}
