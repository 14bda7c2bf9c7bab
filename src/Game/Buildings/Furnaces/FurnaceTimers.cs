using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>One timer for each furnace that rests.</summary>
internal sealed class FurnaceTimers : ITimerSubscriber
{
    private const string TIMER_BASE_GROUP_NAME = "FurnaceManager-Map-";
    private const string TIMER_PRIZE_BASE_KEY_NAME = "Prize-";

    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private MapTimers? _mapTimers;

    /// <summary>The map and the id of the furnace.</summary>
    public Action<string, string>? Finished { get; set; }

    public bool IsRunning(string mapIndex, string id) => _timerManager.IsTimerExist(IdentifierOf(mapIndex, id));
    public float GetRemainingTime(string mapIndex, string id) => _timerManager.GetSecondsToFinish(IdentifierOf(mapIndex, id));
    public void Start(string mapIndex, string id, int seconds) =>
        _timerManager.StartTimer(this, IdentifierOf(mapIndex, id), seconds, isRepeating: false);
    public void Delete(string mapIndex, string id) => _timerManager.DeleteTimer(IdentifierOf(mapIndex, id));

    /// <summary>The map is gone.</summary>
    public void DeleteMap(string mapIndex) => _timerManager.DeleteWholeGroup(TIMER_BASE_GROUP_NAME + mapIndex);

    /// <summary>It was started when a rest still took longer: nobody waits that out. It may end inside this call.</summary>
    public void Shorten(string mapIndex, string id, int seconds)
    {
        if (_timerManager.GetTimer(IdentifierOf(mapIndex, id))?.DurationSeconds > seconds) Start(mapIndex, id, seconds);
    }

    /// <summary>The map whose furnaces are heard now.</summary>
    public string? Bind() =>
        (_mapTimers ??= new(_timerManager, _mapLoadManager, this, mapIndex => TIMER_BASE_GROUP_NAME + mapIndex)).Bind();

    public void Unbind() => _mapTimers?.Unbind();

    public void TimerFinished(TimerIdentifier identifier, int callTimes) =>
        Finished?.Invoke(identifier.GroupName[TIMER_BASE_GROUP_NAME.Length..], identifier.KeyName[TIMER_PRIZE_BASE_KEY_NAME.Length..]);

    private static TimerIdentifier IdentifierOf(string mapIndex, string id) =>
        new(TIMER_BASE_GROUP_NAME + mapIndex, TIMER_PRIZE_BASE_KEY_NAME + id);
}
