using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Expeditions;

/// <summary>What becomes of an open map: it is played, done, and may close some day.</summary>
public sealed class ExpeditionProgress : ITimerSubscriber
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ExpeditionLog _log = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly ICameraLastStateManager _cameraLastStateManager = null!;

    private readonly List<string> _boundTimerGroup = [];

    /// <inheritdoc cref="IExpeditionManager.SetPlayingState"/>
    public void SetPlayingState(string mapIndex)
    {
        var model = _log.Find(mapIndex) ?? _log.Open(mapIndex, 0);
        _log.LastSeenMapIndex = mapIndex;
        if (model.State == ExpeditionState.Activated)
        {
            model.State = ExpeditionState.Playing;
            if (!MapTypeHelper.IsEventMap(mapIndex)) _log.LastUnlockedMapIndex = mapIndex; // those aren't on the journey
            if (!IsKnownFromEarlier(mapIndex))
            {
                _signalBus.Fire(new ExpeditionSeenFirstTimeSignal(mapIndex));
                LogManager.LogAction(LogConstants.EXPEDITION_START, model.MapOrder, priority: LogPriority.NORMAL);
            }
        }

        _log.Save();
    }

    /// <summary>How things stand with an island before the ship leaves for it.</summary>
    public BeforeJourney Remember(string mapIndex)
    {
        var previous = _mapInfoManager.FindMapInfoBefore(mapIndex)?.TemplateName;
        var played = previous != null && _log.StateOf(previous) == ExpeditionState.Playing ? previous : null;
        return new(mapIndex, _log.StateOf(mapIndex), _log.LastUnlockedMapIndex, played);
    }

    /// <summary>She never got there: a new island is as new as before, and the one before it isn't done with.</summary>
    public void TakeBack(BeforeJourney before)
    {
        if (before.State > ExpeditionState.Activated || _log.Find(before.MapIndex) is not { State: ExpeditionState.Playing } model) return;
        if (before.State == ExpeditionState.None) _log.Forget(before.MapIndex);
        else model.State = before.State;
        _log.LastUnlockedMapIndex = before.LastUnlockedMapIndex;
        if (before.Played is { } played && _log.Find(played) is { State: ExpeditionState.Completed } left)
        {
            (left.State, left.CompletedAt) = (ExpeditionState.Playing, 0);
            _timerManager.DeleteTimer(ExpeditionKeys.ClosingTimer(left.MapIndex));
        }

        _log.Save();
    }

    public void Complete(string mapIndex, bool informPlayer)
    {
        if (!MapTypeHelper.IsExpeditionMap(mapIndex) || _log.Find(mapIndex) is not { State: ExpeditionState.Playing } model) return;
        model.State = ExpeditionState.Completed;
        model.CompletedAt = Timestamp.GetServerTimeInSeconds();
        if (ExpeditionKeys.ClosingSeconds(_configurationManager) is { } seconds)
            _timerManager.StartTimer(this, ExpeditionKeys.ClosingTimer(mapIndex), seconds, isRepeating: false);
        _log.Save();
        _signalBus.Fire(new ExpeditionCompletedSignal(mapIndex, informPlayer));
        LogManager.LogAction(LogConstants.EXPEDITION_COMPLETE, model.MapOrder, priority: LogPriority.NORMAL);
        LogManager.LogState(LogConstants.EXPEDITION_COMPLETE, priority: LogPriority.NORMAL);
    }

    public void Finish(string mapIndex)
    {
        if (MapTypeHelper.IsBaseMap(mapIndex) || _log.Find(mapIndex) is not { } model) return;
        model.State = ExpeditionState.Finished;
        _log.Save();
        _signalBus.Fire(new ExpeditionFinishedSignal(mapIndex));
    }

    /// <summary>Hears anew of the timers of maps that will close.</summary>
    public void BindTimers()
    {
        foreach (var group in _boundTimerGroup) _timerManager.UnbindGroup(group);
        _boundTimerGroup.Clear();
        if (ExpeditionKeys.ClosingSeconds(_configurationManager) == null) ForgetClosing();
        _boundTimerGroup.AddRange(_mapInfoManager.GetAllTemplateNames().Select(ExpeditionKeys.ClosingGroup));
        foreach (var group in _boundTimerGroup) _timerManager.BindAllUnboundedTimers(this, group);
    }

    public void TimerFinished(TimerIdentifier identifier, int callTimes) => Finish(ExpeditionKeys.MapOf(identifier));

    /// <summary>The island of an event is opened anew at each start. Only what the player looked at there tells of former visits.</summary>
    private bool IsKnownFromEarlier(string mapIndex) =>
        MapTypeHelper.IsEventMap(mapIndex) && _cameraLastStateManager.GetCameraLastState(mapIndex) != null;

    /// <summary>A save may still hold the timer of a time when islands closed.</summary>
    private void ForgetClosing()
    {
        foreach (var map in _mapInfoManager.GetAllTemplateNames()) _timerManager.DeleteTimer(ExpeditionKeys.ClosingTimer(map));
    }
}

/// <param name="MapIndex">Where the ship goes.</param>
/// <param name="State">How far the player was with it.</param>
/// <param name="LastUnlockedMapIndex">The newest island on which they had been.</param>
/// <param name="Played">The island before it, if they weren't done with that one.</param>
public readonly record struct BeforeJourney(string MapIndex, ExpeditionState State, string LastUnlockedMapIndex, string? Played);
