using System.Text.Json.Serialization;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Game.Analytics.Sessions;

/// <summary>
/// One time of playing, with breaks of less than half an hour. Times are seconds of the server clock, durations whole
/// seconds of play. The names are stored.
/// </summary>
public sealed class SessionInfo
{
    public int No = 1;
    public long StartTime;
    public long LastActivityTime;
    public int Duration;

    /// <summary>These two go on from session to session.</summary>
    public int DurationSinceLastLog;
    public int TotalDuration;

    public int PauseCount;
    public int AppStartCount;
    public int RestartCount;

    /// <summary>The server clock has gone back by more than a day.</summary>
    public bool TimeJumpDetected;

    public int OnlineDuration;
    public int OfflineDuration;

    public List<KeyValueStringInt> ScreenDurationSerialized
    {
        get => [.. ScreenDurations.Select(screen => new KeyValueStringInt(screen.Key, screen.Value))];
        set
        {
            foreach (var screen in value) ScreenDurations[screen.Key!] = screen.Value;
        }
    }

    [JsonIgnore] public Dictionary<string, int> ScreenDurations { get; } = [];
}
