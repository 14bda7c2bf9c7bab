/*
 * At the greeting, queues a notice if the server names a version above the running one and the
 * player has gained enough levels since the last stored one. Greet leads to a single check that
 * goes from local conditions to the server's setting and gives up at the first that fails. The
 * stored level is the only memory between starts: it is written at the first check, and later by
 * the callback handed to the popup.
 */
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>Reminds players who have come far that there is a newer version, every 25 levels.</summary>
public sealed class VersionReminder : IGreeting
{
    private const string LastLevelKey = "VersionReminder.LastLevel";
    private const int LevelsBetween = 25;

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;

    public GreetingOrder Order => GreetingOrder.Notice;

    public void Greet() => CheckMaxVersion();

    private void CheckMaxVersion()
    {
        if (_connectionManager.InternetStatus != InternetReachability.Internet) return;
        var level = _levelManager.GetLevel();
        // Without a stored level, counting begins here: somebody first checked at level 60 isn't
        // due before level 85.
        if (!_playerPreferences.Has(LastLevelKey))
        {
            Remember(level);
            return;
        }

        // Stored 30: level 54 is 24 further and not due, 55 is. Stored 10: level 36 is far enough,
        // but with a minimum of 40 it waits.
        var isDue = level - _playerPreferences.GetInt(LastLevelKey) >= LevelsBetween
            && level >= _configurationManager.GetIntConfiguration("VersionReminder.MinLevel", 40);
        if (!isDue || VersionLimitHelper.getMaxVersion(_userManager) <= _userManager.getVersion()) return;

        // Unless they have read it, the next start reminds them again.
        _popupManager.Queue(new PopupData(nameof(VersionReminderPopup), PopupQueueOrders.VERSION_REMINDER, () => Remember(level))
        {
            ComesUnasked = true,
        });
    }

    private void Remember(int level)
    {
        _playerPreferences.Set(LastLevelKey, level);
        Preferences.Flush();
    }
}
