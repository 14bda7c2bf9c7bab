/*
 * Runs the rests of furnaces as timers in `TimerManager`, grouped by map and keyed by furnace id.
 * Callers pass a map index and an id, from which the identifier is built for each call. When a
 * timer ends, `TimerFinished` cuts both out of the identifier again and passes them to `Finished`.
 * `Bind` and `Unbind` leave the choice of the map being heard to a `MapTimers` made at the first
 * `Bind`.
 */
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>One timer for each furnace that rests.</summary>
internal sealed class FurnaceTimers : ITimerSubscriber
{
    /// <summary>
    /// Used both to build group names and to cut the map index out of them, so the two directions
    /// can't drift apart.
    /// </summary>
    private const string TIMER_BASE_GROUP_NAME = "FurnaceManager-Map-";
    private const string TIMER_PRIZE_BASE_KEY_NAME = "Prize-";

    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private MapTimers? _mapTimers;

    /// <summary>The map and the id of the furnace.</summary>
    public Action<string, string>? Finished { get; set; }

    public bool IsRunning(string mapIndex, string id) => _timerManager.IsTimerExist(GeneratePrizeTimerIdentifier(mapIndex, id));
    public float GetRemainingTime(string mapIndex, string id) =>
        _timerManager.GetSecondsToFinish(GeneratePrizeTimerIdentifier(mapIndex, id));
    public void Start(string mapIndex, string id, int seconds) =>
        _timerManager.StartTimer(this, GeneratePrizeTimerIdentifier(mapIndex, id), seconds, isRepeating: false);
    public void Delete(string mapIndex, string id) => _timerManager.DeleteTimer(GeneratePrizeTimerIdentifier(mapIndex, id));

    /// <summary>The map is gone.</summary>
    public void DeleteMap(string mapIndex) => _timerManager.DeleteWholeGroup(GenerateTimerGroupNameForMap(mapIndex));

    /// <summary>It was started when a rest still took longer: nobody waits that out. It may end inside this call.</summary>
    public void Shorten(string mapIndex, string id, int seconds)
    {
        // Without a timer the comparison with null is false, so nothing starts. With 120 seconds
        // given, a timer of 300 starts again at 120, while one of 120 or 60 is left alone.
        if (_timerManager.GetTimer(GeneratePrizeTimerIdentifier(mapIndex, id))?.DurationSeconds > seconds) Start(mapIndex, id, seconds);
    }

    /// <summary>The map whose furnaces are heard now.</summary>
    public string? Bind() =>
        (_mapTimers ??= new(_timerManager, _mapLoadManager, this, GenerateTimerGroupNameForMap)).Bind();

    public void Unbind() => _mapTimers?.Unbind();

    /// <summary>
    /// Without a handler in `Finished` the end of a rest goes unnoticed, so it has to be set before
    /// timers can end.
    /// </summary>
    public void TimerFinished(TimerIdentifier identifier, int callTimes) =>
        Finished?.Invoke(GetMapIndexFromTimerGroupName(identifier.GroupName), GetMapItemDefinitionIdFromTimerIdentifier(identifier));

    private static TimerIdentifier GeneratePrizeTimerIdentifier(string mapIndex, string id) =>
        new(GenerateTimerGroupNameForMap(mapIndex), GeneratePrizeTimerKeyName(id));

    private static string GenerateTimerGroupNameForMap(string mapIndex) => TIMER_BASE_GROUP_NAME + mapIndex;
    /// <summary>
    /// Takes for granted that the name begins with the prefix: "FurnaceManager-Map-7" gives "7".
    /// </summary>
    private static string GetMapIndexFromTimerGroupName(string groupName) => groupName[TIMER_BASE_GROUP_NAME.Length..];
    private static string GeneratePrizeTimerKeyName(string id) => TIMER_PRIZE_BASE_KEY_NAME + id;

    private static string GetMapItemDefinitionIdFromTimerIdentifier(TimerIdentifier identifier) =>
        identifier.KeyName[TIMER_PRIZE_BASE_KEY_NAME.Length..];
}
