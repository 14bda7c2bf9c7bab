/*
 * Lets the board use the game's timers under group and key names. Binding or starting registers
 * this module with TimerManager and notes the board's subscriber in a dictionary, where
 * TimerFinished later finds it by the same identifier. Deleting or unbinding removes that note
 * before the manager is called. Destroy belongs at the end of a visit and empties the dictionary.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Game.Common.Timers;
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.Game.Merge.Gateways;

/// <summary>The only owner that the game's timers know of the board's. It passes their ends on.</summary>
public sealed class TimerGatewayModule : ITimerGateway, ITimerSubscriber
{
    [Inject] private readonly TimerManager _timerManager = null!;

    /// <summary>
    /// Holds one subscriber per identifier, so a later bind or start replaces the earlier one.
    /// Lookups use freshly made identifiers and so rely on TimerIdentifier comparing by value.
    /// </summary>
    private readonly Dictionary<TimerIdentifier, IMiniGameTimerSubscriber> _subscribers = [];

    public bool IsTimerExist(string groupName, string keyName) => _timerManager.IsTimerExist(new(groupName, keyName));
    public float GetSecondsToFinish(string groupName, string keyName) => _timerManager.GetSecondsToFinish(new(groupName, keyName));
    public DateTime GetServerDateTime() => Timestamp.GetServerDateTime();

    public bool DeleteTimer(string groupName, string keyName)
    {
        _subscribers.Remove(new(groupName, keyName));
        return _timerManager.DeleteTimer(new(groupName, keyName));
    }

    public bool BindTimer(IMiniGameTimerSubscriber subscriber, string groupName, string keyName)
    {
        _subscribers[new(groupName, keyName)] = subscriber;
        return _timerManager.BindTimer(this, new(groupName, keyName));
    }

    public bool UnbindTimer(string groupName, string keyName)
    {
        _subscribers.Remove(new(groupName, keyName));
        return _timerManager.UnbindTimer(new(groupName, keyName));
    }

    public void StartTimer(IMiniGameTimerSubscriber subscriber, string groupName, string keyName, long durationSeconds, bool isRepeating)
    {
        _subscribers[new(groupName, keyName)] = subscriber;
        _timerManager.StartTimer(this, new(groupName, keyName), durationSeconds, isRepeating);
    }

    /// <summary>
    /// The entry stays after an end, so a repeating timer keeps reaching its subscriber. An end
    /// without an entry is dropped.
    /// </summary>
    public void TimerFinished(TimerIdentifier identifier, int callTimes) =>
        _subscribers.GetValueOrDefault(identifier)?.TimeFinished(identifier.GroupName, identifier.KeyName, callTimes);

    /// <summary>What is still bound is let go, or the next visit's module couldn't take it over.</summary>
    public void Destroy()
    {
        // Calls the manager directly, because UnbindTimer above would remove entries from the
        // dictionary while its keys are being walked.
        foreach (var identifier in _subscribers.Keys) _timerManager.UnbindTimer(identifier);
        _subscribers.Clear();
    }
}
