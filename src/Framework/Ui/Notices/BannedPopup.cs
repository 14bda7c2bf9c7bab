using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>The server doesn't let this player in. Whatever they do here ends the game.</summary>
public sealed class BannedPopup : BaseGameStatePopup
{
    [Inject] private UserManager _userManager = null!;
    [Inject] private QuitHelper _quitHelper = null!;

    public LocalizedLabelUI PlayerId = null!; // both are set by the template
    public VelButton ExitButton = null!;

    public override void OnEscapePressed() => Quit();
    public override void OnOutsideClick() => Quit();

    protected override void OnStart()
    {
        ExitButton.Clicked.Add(Quit);
        PlayerId.SetReplacementList("PlayerId", _userManager.GetLocalAPPUID() ?? "");
    }

    private void Quit() => _quitHelper.QuitGame(nameof(BannedPopup));
}
