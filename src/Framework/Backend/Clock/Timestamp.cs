namespace BrindleCove.Framework.Backend.Clock;

/// <summary>
/// The game's only "now". Timers, offers, logs and tokens all ask the server clock: the device's clock and an offset
/// learned from the backend's answers, which is kept for the next start.
/// </summary>
public static class Timestamp
{
    public const string TimeCheckKey = "timestampRefDiff";

    /// <summary>An offset to begin with, for testers who write it into the preferences themselves: the game never does.</summary>
    public const string TimeCheatKey = "timestampCheatOffset";

    /// <summary>Seconds. Smaller differences between the backend's clock and ours are its answers' travelling time.</summary>
    public const int TimeJumpThreshold = 120;

    /// <summary>The game is younger than this. So a clock that says less is wrong, and isn't followed.</summary>
    public static readonly DateTime FirstDay = new(2024, 1, 1, 8, 0, 0, DateTimeKind.Utc);

    /// <summary>The server time has jumped: how many seconds back, below 0 forward, and for which time in this run.</summary>
    public static event Action<long, int> OnTimeJump
    {
        add => Clock.TimeJumped += value;
        remove => Clock.TimeJumped -= value;
    }

    /// <summary>Also when the backend has confirmed it.</summary>
    public static event Action<int> OnServerTimeOffsetChanged
    {
        add => Clock.ServerOffsetChanged += value;
        remove => Clock.ServerOffsetChanged -= value;
    }

    public static event Action<int> OnLocalTimeOffsetChanged
    {
        add => Clock.LocalOffsetChanged += value;
        remove => Clock.LocalOffsetChanged -= value;
    }

    public static int ServerTimeOffset { get => Clock.ServerOffset; set => Clock.ServerOffset = value; }

    /// <inheritdoc cref="ServerClock.IsOffsetUnconfirmed"/>
    public static bool IsServerTimeOffsetUnconfirmed => Clock.IsOffsetUnconfirmed;

    public static int LocalTimeOffset { get => Clock.LocalOffset; set => Clock.LocalOffset = value; }

    /// <summary>Seconds by which testers move both clocks. A change is forgotten at the next start.</summary>
    public static int CheatTimeOffset { get => Clock.CheatOffset; set => Clock.CheatOffset = value; }

    private static ServerClock Clock => GameLoop.Current.Get<ServerClock>();

    /// <summary>The device's clock, UTC, as far as it can be believed.</summary>
    public static DateTime GetSystemLocalDateTime() => Clock.DeviceTime;
    public static long GetSystemLocalTime() => TimeUtils.DateTimeToSeconds(GetSystemLocalDateTime());

    /// <summary>Whole seconds since the machine was started, its sleep included.</summary>
    public static long GetSystemTick() => (long)GameLoop.Current.Host.Clock.Boot;

    /// <summary>The device's clock, held steady while the game was in the background.</summary>
    public static DateTime GetLocalDateTime() => GetSystemLocalDateTime().AddSeconds((double)Clock.LocalOffset + Clock.CheatOffset);
    public static long GetLocalTime() => TimeUtils.DateTimeToSeconds(GetLocalDateTime());

    public static DateTime GetServerDateTime() => GetSystemLocalDateTime().AddSeconds((double)Clock.ServerOffset + Clock.CheatOffset);

    /// <summary>Now, for everything the game counts: Unix seconds.</summary>
    public static long GetServerTimeInSeconds() => TimeUtils.DateTimeToSeconds(GetServerDateTime());

    /// <summary>The server time at which this run began; once the backend has told its own, the first one that it told.</summary>
    public static long GetEnterTimeInSeconds() => Clock.EnterServerTime;

    /// <summary>Seconds this run has spent in the foreground.</summary>
    public static float GetScreenOnTime() => (float)Clock.ScreenOnTime;

    /// <summary>Takes the time of an answer from the backend.</summary>
    public static void UpdateServerTime(long serverTime) => Clock.UpdateServerTime(serverTime);
}
