using System.Collections;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Game.Start.Preloading;

/// <summary>
/// Tells the player that loading would never end: login and save are there, but files of the game itself are missing or damaged. Another
/// start wouldn't mend them.
/// </summary>
public sealed class DamagedGameStop
{
    private const string Texts = "ui.popup.confirmation.damaged.";

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    private bool _isTold;

    /// <param name="needed">Nobody can play without them. Their own tables and pictures are all that can still fail them.</param>
    public IEnumerator Watch(IReadOnlyList<IService> needed) => needed.WaitTerminalStates(state =>
    {
        if (state != ServiceState.Ready) Tell();
    });

    private void Tell()
    {
        if (_isTold) return;
        _isTold = true;
        _popupManager.ShowOrQueue(new ConfirmationPopupData(
            Texts + "title", Texts + "definition", null, "ui.popup.generic.text.quit", () => _quitHelper.QuitGame(nameof(DamagedGameStop)))
        { ComesByItself = true, ComesUntilGameEnds = true });
    }
}
