/*
 * Logs a retention action for each age window that the installation is in when the service starts,
 * once per window. InitializeManager does all the work in one pass: it compares Installation.Age
 * with Windows and skips the windows whose bit is already set in the stored record. Load reads
 * that record, and it is written back only when a bit has been added.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Program.Analytics;

namespace BrindleCove.Game.Analytics;

/// <summary>Notes for each of three spans of the first two days, once, that somebody new has come back in it.</summary>
public sealed class NewUserLogService : Service
{
    private const string PrefKey = "BrindleCove.NewUser.FiredEvents";
    private const int Hour = 60 * 60;
    private const int DurationZero = 0;
    private const int Duration12Hours = 12 * Hour;
    private const int Duration24Hours = 24 * Hour;
    private const int Duration36Hours = 36 * Hour;
    private const int Duration48Hours = 48 * Hour;

    /// <summary>
    /// The position in this table is the number of the bit in the stored record, so reordering or
    /// inserting rows would give saved bits another meaning. The windows overlap, so one start can
    /// log two of them.
    /// </summary>
    private static readonly (int After, int Until, int ActionId)[] Windows =
    [
        (DurationZero, Duration24Hours, LogConstants.GAME_RETENTION_0_24_HR),
        (Duration12Hours, Duration36Hours, LogConstants.GAME_RETENTION_12_36_HR),
        (Duration24Hours, Duration48Hours, LogConstants.GAME_RETENTION_24_48_HR),
    ];

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly AppsFlyerWrapper _appsFlyerWrapper = null!;
    [Inject] private readonly FirebaseAnalyticsWrapper _firebaseAnalyticsWrapper = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager, _appsFlyerWrapper, _firebaseAnalyticsWrapper];

    protected override IEnumerator InitializeManager()
    {
        SetManagerReady();
        var (age, data) = (Installation.Age, Load());
        var before = data.Retention;
        for (var i = 0; i < Windows.Length; i++)
        {
            var (after, until, actionId) = Windows[i];
            // The lower bound is exclusive and the upper one inclusive. At 30 hours (108,000 s)
            // the second and third windows match, which sets bits 1 and 2 and makes Retention 6.
            if ((data.Retention & (1L << i)) != 0 || age <= after || age > until) continue;
            LogManager.LogAction(actionId);
            data.Retention |= 1L << i;
        }
        if (data.Retention == before) yield break;
        Preferences.Set(PrefKey, JsonSupport.Serialize(data));
        Preferences.Flush();
    }

    private static Data Load()
    {
        try
        {
            // Missing or empty text means that nothing has been logged yet.
            return Preferences.GetText(PrefKey) is { Length: > 0 } text ? JsonSupport.LoadFromString<Data>(text) : new();
        }
        catch (Exception)
        {
            return new(); // at worst something is logged twice
        }
    }

    /// <summary>A bit for each window that has been logged.</summary>
    private sealed class Data
    {
        public long Retention;
    }
}
