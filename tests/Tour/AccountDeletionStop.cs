/*
 * Takes pictures of the settings and of both questions before an account is deleted, by showing
 * each window directly, so that no button has to be tapped and nothing is deleted.
 */
using BrindleCove.Framework.Ui.AccountDeletion;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The settings, and the two questions before everything is deleted.</summary>
public sealed class AccountDeletionStop : ITourStop
{
    public int Order => 330;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        game.TapTitleAway();
        foreach (var (popup, name) in ((BasePopupData, string)[])
            [(new SettingsPopupData(), "settings"), (new PopupData(nameof(DeleteAccountPopup)), "delete"),
                (new PopupData(nameof(DeleteAccountAreYouSurePopup)), "delete-sure")])
        {
            game.Get<PopupManager>().Show(popup);
            game.Seconds(1);
            album.Add(game, name);
            // Closes the window and lets it go before the next one is shown, else they would
            // overlap in the pictures.
            game.Press(Key.Escape);
            game.Seconds(1);
        }
    }
}
