using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>The player had their data deleted. They can leave, or begin anew.</summary>
public sealed class OptOutPopup : BaseGameStatePopup
{
    private const string Source = "UserOptOutPopup";

    [Inject] private UserManager _userManager = null!;
    [Inject] private QuitHelper _quitHelper = null!;

    public VelButton QuitButton = null!; // both are set by the template
    public VelButton StartNewGameButton = null!;

    public override void OnEscapePressed() { }

    protected override void OnStart()
    {
        QuitButton.Clicked.Add(() => _quitHelper.QuitGame(Source)); // stays open, for the game may only be minimised
        StartNewGameButton.Clicked.Add(() =>
        {
            PopupManager.Hide(this);
            _quitHelper.RestartGame(Source);
            // Not before: services save once more when they end, and would bring back what was deleted.
            _userManager.ResetOptOut();
        });
    }
}
