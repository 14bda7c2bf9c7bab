/*
 * Pictures the player's face, profile, name window and settings, in English at 1920x1080 and in
 * German at 1024x768. Each pass has its own game, and the language in the picture names keeps the
 * two sets apart.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The player's face and name, with words of two languages.</summary>
public sealed class ProfileStop : ITourStop
{
    public int Order => 345;

    public void Visit(Album album)
    {
        foreach (var (size, language) in (((int, int), string)[])[((1920, 1080), "en"), ((1024, 768), "de")])
        {
            using var game = TestGame.Start(options => (options.Picture, options.Island, options.Level) = (size, "Base", 14));
            game.TapTitleAway();
            game.Get<LocalizationManager>().ChangeLanguage(language);
            game.Seconds(1);
            album.Add(game, $"face-{language}");
            game.Tap("ProfileButton");
            game.Seconds(1);
            game.Tap("Avatar_515");
            game.Seconds(1);
            album.Add(game, $"profile-{language}");
            album.Show(game, $"name-{language}", new PopupData(nameof(NameEditPopup)));
            // The name changes after its window is pictured and before the settings are, so the
            // first shows the old name and the second is opened with "Juno".
            game.Get<IProfileManager>().ChangeUsername("Juno");
            album.Show(game, $"settings-{language}", new SettingsPopupData());
        }
    }
}
