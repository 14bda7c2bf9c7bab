using System.Collections;
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Game.Company.Clans;

/// <summary>How often a player may change their clan.</summary>
public interface IClanJoinController
{
    bool CanIJoin();
    bool CanISendJoinRequest();
    bool CanICreate();
}

/// <summary>Ten clans a day are enough for anybody.</summary>
public sealed class ClanJoinController : Service, IClanJoinController
{
    private const int DailyJoinLimit = 10;
    private const string CountKey = "ClanJoinController.Count";
    private const string DayKey = "ClanJoinController.Day";

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;

    private int DailyJoinedClanCount { get => _playerPreferences.GetInt(CountKey); set => _playerPreferences.Set(CountKey, value); }

    /// <summary>On which the clans were counted, since 1970.</summary>
    private int DaySinceEpoch { get => _playerPreferences.GetInt(DayKey); set => _playerPreferences.Set(DayKey, value); }

    // The server's clock tells the day.
    public override IReadOnlyList<IService?> GetDependencies() => [_userManager];

    public bool CanIJoin()
    {
        CheckDay();
        return DailyJoinedClanCount < DailyJoinLimit;
    }

    public bool CanISendJoinRequest() => true;
    public bool CanICreate() => true;

    /// <summary>For the staff, like <see cref="DebugDisable"/>.</summary>
    public void Reset() => Write(0, 0);

    /// <summary>No limit until tomorrow.</summary>
    public void DebugDisable()
    {
        CheckDay();
        Write(int.MinValue, DaySinceEpoch);
    }

    protected override IEnumerator InitializeManager()
    {
        CheckDay();
        SetManagerReady();
        Listen<ClanJoinSignal>(CountJoin);
        yield break;
    }

    private void CountJoin()
    {
        CheckDay();
        Write(DailyJoinedClanCount + 1, DaySinceEpoch);
    }

    /// <summary>Some games run for days. A day that lies ahead was counted by a wrong clock.</summary>
    private void CheckDay()
    {
        var today = (int)(Timestamp.GetServerTimeInSeconds() / LiveCalendar.Day);
        if (DaySinceEpoch != today) Write(0, today);
    }

    private void Write(int count, int day)
    {
        (DailyJoinedClanCount, DaySinceEpoch) = (count, day);
        Preferences.Flush();
    }
}
