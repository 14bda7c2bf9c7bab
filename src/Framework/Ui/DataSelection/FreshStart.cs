using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Ui.DataSelection;

/// <summary>Another save counts from now on, so this run of the game has to end.</summary>
public sealed class FreshStart
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    /// <summary>The game starts again. Where the server doesn't want that, the player reads why, and it quits.</summary>
    /// <param name="source">Who asks, for the log.</param>
    /// <param name="texts">The beginning of the keys of what the player reads.</param>
    /// <param name="replacements">For the placeholders in it.</param>
    public void Begin(string source, string texts, string[]? replacements = null)
    {
        if (_userManager.MayRestart(usual: false))
        {
            Templates.Get(StandaloneTemplates.RestartBackground)?.Create(_popupManager.DefaultCanvas);
            _quitHelper.RestartGame(source);
        }
        else ShowRestartPopup(source, texts, replacements);
    }

    private void ShowRestartPopup(string source, string texts, string[]? replacements) =>
        _popupManager.ShowOrQueue(new ConfirmationPopupData(
            texts + "restart.title", texts + "restart.definition", replacements, texts + "button.ok", () => _quitHelper.QuitGame(source))
        { ComesByItself = true, ComesUntilGameEnds = true });
}
