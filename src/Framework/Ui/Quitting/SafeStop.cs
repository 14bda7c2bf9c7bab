using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Program.Notifications;

namespace BrindleCove.Framework.Ui.Quitting;

/// <summary>Makes safe what the player has, before the game is left for good or for a while.</summary>
internal sealed class SafeStop
{
    private const float LongestCloudSaveSeconds = 1;
    private const float SecondsToNextSave = 0.1f;

    [Inject(Optional = true)] private readonly DataManager? _dataManager = null;
    [Inject(Optional = true)] private readonly UserManager? _userManager = null;
    [Inject(Optional = true)] private readonly GameNotificationsManager? _gameNotificationsManager = null;
    [Inject] private readonly List<IBufferedLogger> _loggers = [];

    public DataManager? ReadyData => _dataManager is { } data && data.IsAlive() && data.IsReady() ? data : null;

    public void SaveAll()
    {
        ReadyData?.Save();
        if (_gameNotificationsManager.Alive() is { Initialized: true } notifications) notifications.QueuePendingNotifications();
        foreach (var logger in _loggers) logger.SaveForQuit();
    }

    /// <summary>Whoever goes on elsewhere finds this very moment there. A slow line holds nobody up for long.</summary>
    public IEnumerator SaveToCloud()
    {
        var isSaved = ReadyData == null || _userManager.Alive()?.PelkoStatus != PelkoStatus.Online;
        for (var end = Time.RealNow + LongestCloudSaveSeconds; !isSaved && Time.RealNow < end;)
        {
            // Also after one that was under way: it may have begun before the last changes.
            var isAnswered = false;
            ReadyData?.SyncData(true, cloudSaveCallback: isSuccess => (isSaved, isAnswered) = (isSuccess, true));
            while (!isAnswered && Time.RealNow < end) yield return null;
            if (!isSaved) yield return Wait.RealSeconds(SecondsToNextSave); // a backend that refuses it may be in trouble
        }
    }

    /// <summary>Gives slow disks their time: as many real seconds as the server setting says.</summary>
    public IEnumerator WaitAsSet(string settingKey)
    {
        var seconds = _userManager.Alive()?.getSettings(settingKey).ParseOrDefaultFloat(1) ?? 1;
        yield return Wait.RealSeconds(seconds);
    }

    /// <summary>Whoever had their data deleted leaves nothing on the disk, either, however soon the game ends from now on.</summary>
    public void ForgetDeletedPlayer()
    {
        if (_userManager?.IsUserOptOut() == true) LastWipe.Plan();
    }
}
