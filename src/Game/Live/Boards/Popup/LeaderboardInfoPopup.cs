/*
 * The template has laid out the rules already, so this only hides the window when its button is
 * clicked.
 */
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Live.Boards.Popup;

/// <summary>The rules of a contest.</summary>
public sealed class LeaderboardInfoPopup : BrcBasePopup
{
    protected override void OnStart() => AcceptButton?.Clicked.Add(() => PopupManager.Hide(this));
}
