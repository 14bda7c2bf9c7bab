using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>What the Escape key does where a scene has no use of its own for it, and the question whether to quit.</summary>
public sealed class BackButtonHelper
{
    private const string Texts = "ui.popup.confirmation.quit.";

    [Inject] private PopupManager _popupManager = null!;
    [Inject] private QuitHelper _quitHelper = null!;

    /// <summary>Goes back in the top popup, or in a card at the rim of the game, or asks whether to quit.</summary>
    public void OnBackButtonClick()
    {
        if (PopupManager.IsCovered) return;
        if (_popupManager.CurrentPopup.Alive() is { } popup)
        {
            if (!popup.IsClosing && _popupManager.HeedsKeys) popup.OnEscapePressed();
            return;
        }

        if (_popupManager.Aside is { } card)
        {
            card.OnEscapePressed();
            return;
        }

        if (_quitHelper.EnableQuitOnBackButton) AskWhetherToQuit();
    }

    /// <summary>Unless somebody has something else to ask the player first.</summary>
    public void AskWhetherToQuit()
    {
        if (!_quitHelper.MayClose()) return;
        var message = JsonSupport.EnableWrite ? Texts + "definition" : DiskFullPopup.UnsavedText;
        _popupManager.Show(new ConfirmationPopupData(
            Texts + "title", message, [], Texts + "button.accept", () => _quitHelper.QuitGame("QuitPopup"),
            Texts + "button.cancel", null, isReversedColor: true, ConfirmationPopupData.EscapeAction.CallDecline));
    }
}
