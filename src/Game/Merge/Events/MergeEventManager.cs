using System.Collections;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Frame;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.Game.Merge.Events;

/// <summary>Lays another week on the table whenever a track of its cascade begins.</summary>
public sealed class MergeEventManager : Manager, IMergeEventManager
{
    [Inject] private readonly CascadeManager _cascadeManager = null!;
    [Inject] private readonly CascadeInfoManager _cascadeInfoManager = null!;
    [Inject] private readonly MergeEnergyManager _mergeEnergyManager = null!;
    [Inject] private readonly MergeInfoManager _mergeInfoManager = null!;
    [Inject] private readonly IMergeLaunchManager _mergeLaunchManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ExperienceManager _experienceManager = null!;
    [Inject] private readonly TableMemory _tableMemory = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;

    private Dictionary<string, MergeEventData> _weeksByTrack = [];

    protected override bool IsUseAssetLoader => false;

    /// <summary>
    /// With all that it takes to pay for a table: one may be over as soon as the cascades know the time, and no coins are given before
    /// experience can be.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() =>
    [
        _mergeInfoManager, _remoteConfig, _mergeEnergyManager, _dataManager, _timerManager, _unlockManager, _exchangeManagerWrapper,
        _experienceManager,
    ];

    /// <summary>False: nobody plays here, whatever their level.</summary>
    public bool IsMergeEnabled => _weeksByTrack.Count > 0;

    /// <summary>What lies on the table now; none between two weeks, while the player's level is too low or it is switched off.</summary>
    public MergeEventData? GetActiveEvent() =>
        IsMergeEnabled && Progress is { } progress ? _weeksByTrack.GetValueOrDefault(progress.TrackId) : null;

    /// <summary>Until another week lies on the table; 0 while none does.</summary>
    public int SecondsLeft =>
        IsMergeEnabled && Progress is { } progress
            ? _cascadeManager.GetRemainingTimeForCascadeTrack(progress.CascadeId, progress.TrackId)
            : 0;

    /// <summary>What the player has left there; none, or an empty one, if they haven't sat down this week.</summary>
    public WispMergeGameData? Table => _dataManager.GetData<WispMergeGameData>(WispDataConstants.WISPDATA_KEYWORD_MERGEGAME);

    /// <summary>How many stages of the week are complete.</summary>
    public int GetActiveStage() => Progress?.TrackStage ?? 0;

    public ExchangeData? GetRewardTypeForActiveEvent() =>
        _cascadeManager.GetActiveCascadeToken(CascadeFeatureConstants.CASCADE_MERGE_FEATURE);

    /// <summary>The next visit finds the first board of the week.</summary>
    /// <returns>The coins that were paid for what lay on the last one.</returns>
    public int ResetEventData()
    {
        var paid = Table is { } week ? _tableMemory.Close(week) : 0;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_MERGEGAME, new WispMergeGameData());
        _timerManager.DeleteWholeGroup(TileElementSave.TimerGroup);
        return paid;
    }

    protected override IEnumerator InitializeManager()
    {
        if (_remoteConfig.GetBool("merge_enabled", false))
        {
            _weeksByTrack = _mergeInfoManager.MergeEventDataCollection.MergeEventDatas.ToDictionary(week => week.CascadeTrackId,
                StringComparer.Ordinal);
            Listen<CascadeProgressModelCreatedSignal>(OnTrackStarted);
            Listen<CascadeProgressModelRemovedSignal>(OnTrackEnded);
            Listen<WayToTableSignal>(ChooseWeek);
            StartRoutine(StartEnergy());
        }

        SetManagerReady();
        yield break;
    }

    private IEnumerator StartEnergy()
    {
        while (!_cascadeManager.ServiceState.IsTerminalState()) yield return null;
        if (GetActiveEvent() != null) _mergeEnergyManager.TryStartMergeEnergyTimer();
    }

    /// <summary>
    /// Who hasn't touched the table of a week that is nearly over finds the next one: nobody shall lose at once what they have just begun.
    /// </summary>
    private void ChooseWeek()
    {
        if (Progress is not { } progress) return;
        if (Table is not { IsInitial: not 0 }) _cascadeInfoManager.BeginNextIfNear(progress.CascadeId);
        _cascadeInfoManager.ForgetLaterTurns(progress.CascadeId);
        GetActiveEvent(); // whoever asks first has it laid
    }

    private void OnTrackStarted(CascadeProgressModelCreatedSignal signal)
    {
        if (!IsOfMerge(signal.CascadeId, signal.TrackId) || !IsActive(signal.CascadeId, signal.TrackId)) return;
        ResetEventData();
        if (FormerTables.TakeUp(signal.Begun) is var (table, paid))
        {
            _tableMemory.Reopen(table, paid);
            _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_MERGEGAME, table);
        }
        else _mergeEnergyManager.SetToMaxEnergy();

        _mergeEnergyManager.TryStartMergeEnergyTimer();
    }

    private void OnTrackEnded(CascadeProgressModelRemovedSignal signal)
    {
        if (!IsOfMerge(signal.CascadeId, signal.TrackId)) return;
        var table = Table;
        var paid = ResetEventData();
        if (signal.Begun > 0 && table != null) FormerTables.Keep(signal.Begun, table, paid);
        if (!_mergeLaunchManager.IsAway) return;
        _mergeLaunchManager.HideMerge(ignoreSave: true);
        StartRoutine(SayWhy());
    }

    private IEnumerator SayWhy()
    {
        while (_mergeLaunchManager.IsAway) yield return null;
        _tableMemory.SayFarewell();
    }

    private CascadeProgressModel? Progress =>
        _cascadeManager.GetActiveCascadeProgressModelByFeature(CascadeFeatureConstants.CASCADE_MERGE_FEATURE);

    /// <summary>Each with the coins that were paid for it.</summary>
    private FormerTurns<WispMergeGameData> FormerTables => new(_dataManager, "table");

    /// <summary>One that sleeps is announced, too, if somebody asks for it.</summary>
    private bool IsActive(string cascadeId, string trackId) =>
        _cascadeInfoManager.GetCascadeTrackInfo(cascadeId, trackId) is { } track && _cascadeInfoManager.ActiveTracks.Contains(track);

    private bool IsOfMerge(string cascadeId, string trackId) => _cascadeInfoManager.GetCascadeTrackInfo(cascadeId, trackId) is { } track
        && _cascadeInfoManager.GetEventInfoByTrack(track)?.FeatureType == CascadeFeatureConstants.CASCADE_MERGE_FEATURE;
}
