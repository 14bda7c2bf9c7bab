using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Cascades;

/// <summary>
/// The player's way along the tracks. A feature pays a track's token into the inventory; each rise of its count is progress
/// here, and finished stages are paid in the same call.
/// </summary>
public sealed class CascadeManager : Manager, ICountsGoods
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IMergeEventManager _mergeEventManager = null!;
    [Inject] private readonly CascadeInfoManager _cascadeInfoManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private CascadeModel? _model;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager];

    /// <summary>Begins the track if nobody has asked for it before. None before the save is read.</summary>
    public CascadeProgressModel? GetCascadeProgressModel(string cascadeId, string trackId)
    {
        if (_model == null) return null;
        if (_model.Find(cascadeId, trackId) is { } known) return known;
        var begun = _cascadeInfoManager.GetTrackStart(cascadeId, trackId);
        var model = FormerOf(cascadeId).TakeUp(begun) is var (record, _)
            ? new(record)
            : new CascadeProgressModel(cascadeId, trackId) { Begun = begun };
        _model.CascadeProgressList.Add(model);
        SaveData(false); // forgotten in a crash, it would begin again, and clear the merge table once more
        _signalBus.Fire(new CascadeProgressModelCreatedSignal(cascadeId, trackId, begun));
        return model;
    }

    /// <summary>None: no track of this feature runs.</summary>
    public CascadeProgressModel? GetActiveCascadeProgressModelByFeature(string featureType) =>
        FindActive(featureType) is var (info, track) ? GetCascadeProgressModel(info.CascadeId, track.TrackId) : null;

    public ExchangeData? GetActiveCascadeToken(string featureType) => FindActive(featureType)?.Track.TokenType;

    /// <summary>Takes the running track's token out of a list of rewards.</summary>
    public ExchangeData? ExtractCascadeRewardFromList(List<ExchangeData> rewardList, string featureType)
    {
        if (GetActiveCascadeToken(featureType) is not { } token) return null;
        var place = rewardList.FindIndex(reward => reward.Type == token.Type && reward.SubType == token.SubType);
        if (place < 0) return null;
        var found = rewardList[place];
        rewardList.RemoveAt(place);
        return found;
    }

    public bool IsTrackCompleted(string cascadeId, string trackId) =>
        GetCascadeProgressModel(cascadeId, trackId) is { } model && model.TrackStage >= StagesOf(cascadeId, trackId).Count;

    /// <summary>What the present stage asks for, or the last one when all are finished.</summary>
    public int GetTargetProgress(string cascadeId, string trackId)
    {
        var stages = StagesOf(cascadeId, trackId);
        var stage = GetCascadeProgressModel(cascadeId, trackId)?.TrackStage ?? 0;
        return stages.Count == 0 ? 0 : stages[Math.Clamp(stage, 0, stages.Count - 1)].TargetProgress;
    }

    public int GetCurrentProgress(string cascadeId, string trackId) => GetCascadeProgressModel(cascadeId, trackId)?.StageProgress ?? 0;

    /// <param name="stageId">Counted from 0.</param>
    public IReadOnlyList<ExchangeData>? GetStageRewards(string cascadeId, string trackId, int stageId) =>
        StagesOf(cascadeId, trackId).ElementAtOrDefault(stageId)?.Rewards;

    public int GetRemainingTimeForCascadeTrack(string cascadeId, string trackId) =>
        _cascadeInfoManager.GetTrackRemainingTime(cascadeId, trackId);

    /// <summary>A period of the track seems to be over. A wrong clock may have left its timer behind: what still runs goes on.</summary>
    public void TryRemoveCascadeProgressModel(string cascadeId, string trackId)
    {
        if (_model?.Find(cascadeId, trackId) is { } model && (model.Begun == 0 || IsOfFormerTurn(model))) Remove(model);
    }

    /// <summary>Books them; whoever shows them lets them arrive.</summary>
    public IReadOnlyList<PromisedReward> GiveRewards(IReadOnlyList<ExchangeData> rewards, int logConstant) =>
        _exchangeManagerWrapper.HandleConditionalExchange(rewards, logConstant);

    /// <summary>Lets what <see cref="GiveRewards"/> has booked fly to its counters.</summary>
    public void CreateRewardsTweens(IReadOnlyList<PromisedReward> rewards, Vector3 screenPosition) =>
        _flyingRewards.Fly(rewards, screenPosition);

    public void ResetCascadeData()
    {
        _model?.CascadeProgressList.Clear();
        Save();
    }

    public override void LoadData() => _model = new(Record);

    public override void SaveData(bool isImmediate)
    {
        if (_model != null && Record != null) _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_CASCADES, _model.ConvertToWisp());
    }

    protected override IEnumerator InitializeManager()
    {
        // It has to hear of the tracks that begin and end here. If it has failed, the other features go on without it.
        while (!_mergeEventManager.ServiceState.IsTerminalState()) yield return null;
        LoadData();
        while (!_cascadeInfoManager.ServiceState.IsTerminalState()) yield return null;
        if (!_cascadeInfoManager.IsReady())
        {
            SetState(ServiceState.Failed);
            yield break;
        }

        ClearAlreadyEndedProgressModels();
        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
        Listen<CascadeStatusSignal>(OnCascadeStatusChanged);
        Listen<CascadePeriodEndedSignal>(signal => TryRemoveCascadeProgressModel(signal.CascadeId, signal.TrackId));
        SetManagerReady();
        _cascadeInfoManager.EndWhatRanOut();
    }

    private WispCascadesData? Record => _dataManager.GetData<WispCascadesData>(WispDataConstants.WISPDATA_KEYWORD_CASCADES);

    private FormerTurns<WispCascadeProgressData> FormerOf(string cascadeId) => new(_dataManager, "cascade-" + cascadeId);

    private IReadOnlyList<CascadeEventStageInfo> StagesOf(string cascadeId, string trackId) =>
        _cascadeInfoManager.GetCascadeTrackInfo(cascadeId, trackId)?.StageInfos ?? [];

    private IEnumerable<(CascadeEventInfo Info, CascadeEventTrackInfo Track)> ActiveTracks =>
        from track in _cascadeInfoManager.ActiveTracks
        let info = _cascadeInfoManager.GetEventInfoByTrack(track)
        where info != null
        select (info, track);

    private (CascadeEventInfo Info, CascadeEventTrackInfo Track)? FindActive(string featureType)
    {
        foreach (var active in ActiveTracks)
            if (active.Info.FeatureType == featureType) return active;

        return null;
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        var increase = signal.Current - signal.Old;
        if (increase < 1) return;
        foreach (var (info, track) in ActiveTracks.Where(active => IsFedBy(active.Track, signal)).ToList())
            if (!IsTrackCompleted(info.CascadeId, track.TrackId)) IncreaseCascadeProgress(info, track.TrackId, increase);
    }

    private static bool IsFedBy(CascadeEventTrackInfo track, InventoryUpdatedSignal signal) =>
        track.TokenType.Type == signal.Type && track.TokenType.SubType == signal.SubType;

    private void IncreaseCascadeProgress(CascadeEventInfo info, string trackId, int increase)
    {
        var model = GetCascadeProgressModel(info.CascadeId, trackId)!;
        model.StageProgress += increase;
        if (!CheckCascadeStageFinish(model, info)) _signalBus.Fire(new CascadeProgressUpdatedSignal(model, info.FeatureType));
        Save();
    }

    private bool CheckCascadeStageFinish(CascadeProgressModel model, CascadeEventInfo info)
    {
        var stages = StagesOf(model.CascadeId, model.TrackId);
        var ended = new List<CascadeProgressEndedInfo>();
        while (model.TrackStage < stages.Count && model.StageProgress >= stages[model.TrackStage].TargetProgress)
        {
            var stage = stages[model.TrackStage++];
            model.StageProgress -= stage.TargetProgress;
            var gifts = CommitStageRewards(stage, model.TrackStage, CascadeFeatureConstants.GetFeatureLogConstant(info.FeatureType));
            ended.Add(new(model.CascadeId, model.TrackId, model.TrackStage, stage.TargetProgress, gifts));
        }

        if (ended.Count == 0) return false;
        _signalBus.Fire(new CascadeMultipleProgressEndedSignal(ended));
        PostStageFinishedLogs(ended);
        return true;
    }

    private IReadOnlyList<PromisedReward> CommitStageRewards(CascadeEventStageInfo stage, int stageId, int reason)
    {
        LogManager.LogAction(reason, stageId);
        return GiveRewards(stage.Rewards, reason);
    }

    /// <summary>The number is named after the cave, but stands for the stages of every feature.</summary>
    private static void PostStageFinishedLogs(List<CascadeProgressEndedInfo> ended)
    {
        foreach (var stage in ended)
        {
            LogManager.LogAction(LogConstants.CASCADE_SLOT_STAGE_FINISHED, 0, new Dictionary<string, object?>
            {
                ["CascadeId"] = stage.CascadeId,
                ["TrackId"] = stage.TrackId,
                ["StageId"] = stage.StageId.ToString(CultureInfo.InvariantCulture),
            });
        }
    }

    private void ClearAlreadyEndedProgressModels()
    {
        var running = ActiveTracks.ToList();
        foreach (var model in _model!.CascadeProgressList.Where(IsOver).ToList()) Remove(model);

        bool IsOver(CascadeProgressModel model) => !running.Exists(r => model.IsOf(r.Info.CascadeId, r.Track.TrackId))
            || (model.Begun > 0 && IsOfFormerTurn(model));
    }

    private bool IsOfFormerTurn(CascadeProgressModel model) =>
        model.Begun != _cascadeInfoManager.GetTrackStart(model.CascadeId, model.TrackId);

    /// <summary>A track that ends is removed before that. Only one that somebody has asked for while it slept is left.</summary>
    private void OnCascadeStatusChanged(CascadeStatusSignal signal)
    {
        if (!signal.IsSleep || _model?.Find(signal.CascadeId, signal.TrackId) is not { } model) return;
        Remove(model);
        _signalBus.Fire(new CascadeProgressModelCreatedSignal(signal.CascadeId, signal.TrackId, 0)); // agreed on, though none is made
    }

    private void Remove(CascadeProgressModel model)
    {
        _model!.CascadeProgressList.Remove(model);
        if (model.Begun > 0) FormerOf(model.CascadeId).Keep(model.Begun, model.ConvertToWisp(), 0);
        SaveData(false);
        _signalBus.Fire(new CascadeProgressModelRemovedSignal(model.CascadeId, model.TrackId, model.Begun));
    }
}
