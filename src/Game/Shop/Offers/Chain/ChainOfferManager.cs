using System.Collections;
using System.Text.Json;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Chain;

/// <summary>
/// The gangway: some stages are free, others have a price, and each opens the next. Who has paid for one and leaves presents behind it gets
/// them when the run is over; the next run waits for that.
/// </summary>
public sealed class ChainOfferManager : Manager, ITimerSubscriber
{
    public const string CheatCollectionPlayerPrefKey = "ChainOfferCheatCollectionKey";
    public const string CheatForceActivePlayerPrefKey = "Cheat.ChainOfferForceActive";
    private const string TimerGroupName = "ChainOfferManager";

    private static readonly TimerIdentifier ChainOfferTimerIdentifier = new(TimerGroupName, "ChainOfferTimer");

    [Inject] private readonly IPaymentManager _paymentManager = null!;
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;
    [Inject] private readonly PaymentSessionTracker _paymentSessionTracker = null!;
    [Inject] private readonly IAPMediator _iapMediator = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfigWrapper = null!;
    [Inject] private readonly RemoteConfigSyncManager _remoteConfigSyncManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private ChainOfferCollection _rawChainOfferPassEventCollection = new();
    private List<ChainOfferData> _chainEvents = [];
    private ChainOfferData? _currentChainOfferData;
    private WispChainOfferData _run = new();
    private bool _isChainOfferRemoteConfigActive;
    private bool _isChainOfferForceActive;

    private static long Now => Timestamp.GetServerTimeInSeconds();

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_paymentManager, _paymentHandler, _timerManager, _keptDoors, _dataManager, _remoteConfigWrapper, _remoteConfigSyncManager];

    /// <summary>The stages of the running event, or of the last one while something from it may be owed.</summary>
    public ChainOfferStages? ChainOfferPackages { get; private set; }

    /// <summary>The gangway is switched on, from afar or by the makers.</summary>
    public bool IsRemoteActive() => _isChainOfferRemoteConfigActive || _isChainOfferForceActive;

    /// <summary>It runs, for players of that level, and the catalogue has come.</summary>
    public bool IsActive(int level) =>
        IsRemoteActive() && _currentChainOfferData != null && ChainOfferPackages is { IsSound: true } && AreRequirementsPassed(level);
    public bool AreRequirementsPassed(int level) =>
        _keptDoors.IsOpen(LiveDoor.Gangway, _currentChainOfferData!.LevelRequirement, level);

    public ChainOfferData? GetCurrentChainOfferData() => _currentChainOfferData;
    public ChainOfferCollection GetRawChainOfferCollection() => _rawChainOfferPassEventCollection;
    public ChainOfferStatus GetStatus() => (ChainOfferStatus)_run.EventStatus;
    public bool HasStatus(ChainOfferStatus status) => GetStatus().HasFlag(status);

    /// <summary>How many stages the player has taken, and so the number of the one that is open.</summary>
    public int GetLastCompletedStageIndex() => _run.LastClaimedStageIndex;

    /// <summary>To the end of the run, or to the next one.</summary>
    public float GetRemainingTime() => _timerManager.GetSecondsToFinish(ChainOfferTimerIdentifier);

    public Package? GetPackageForIndex(int index)
    {
        if (ChainOfferPackages is { IsEmpty: true })
            LogManager.sendLogErrorEvent(
                "Chain offer packages empty", LogPriority.HIGH, nameof(ChainOfferManager), nameof(GetPackageForIndex));
        return ChainOfferPackages?.Find(index);
    }

    /// <summary>Sells what lies on a stage; see <see cref="IAPMediator.BuyPackage"/>. Nothing happens if there is none.</summary>
    public void PurchaseStage(
        int index, IReadOnlyList<IAPStateAction> actions, Action onIAPDisabled, Action showLoading, Action hideLoading)
    {
        if (GetPackageForIndex(index) is { } package)
            _iapMediator.BuyPackage(package, actions, onIAPDisabled, showLoading, hideLoading);
    }

    public bool IsChainOfferPackage(Package package) => ChainOfferPackages?.Contains(package) == true;

    /// <summary>It lies on the stage that is open: whoever buys it opens the next one.</summary>
    public bool IsPrimary(Package? package) => package?.AppReferenceId is { } name
        && GetPackageForIndex(_run.LastClaimedStageIndex)?.AppReferenceId == name;

    /// <summary>How many presents can be taken before one has to pay.</summary>
    public int GetRemainingOfferCountUntilNextPaid() =>
        ChainOfferPackages?.GetRemainingPackagesUntilNextPaid(_run.LastClaimedStageIndex).Count ?? 0;

    /// <summary>The last run is over, and the player may have left presents behind one that they had paid for.</summary>
    public bool CheckCompensation() =>
        HasStatus(ChainOfferStatus.Finished) && !HasStatus(ChainOfferStatus.CompensationClaimed)
            && ChainOfferPackages?.HasPaidForAnyStage(_run.LastClaimedStageIndex) == true;

    /// <summary>
    /// Those presents. They are asked for once: from then on they count as given. One that can't be given holds back neither the others nor
    /// the next run.
    /// </summary>
    public List<ExchangeData> GetRemainingRewardsUntilNextPaid()
    {
        var packages = ChainOfferPackages?.GetRemainingPackagesUntilNextPaid(_run.LastClaimedStageIndex) ?? [];
        AddEventStatus(ChainOfferStatus.CompensationClaimed);
        return _paymentHandler.GetRewardsForPackages(packages);
    }

    public void AddEventStatus(ChainOfferStatus status) => SetEventStatus(GetStatus() | status);

    public void SetEventStatus(ChainOfferStatus status)
    {
        _run.EventStatus = (int)status;
        SaveData(false);
    }

    /// <summary>Ends what is over and begins what runs now.</summary>
    public void CheckChainOffer()
    {
        // If it began at a time yet to come, the clock was ahead then or is behind now. It goes on with the turn that runs.
        if (!HasStatus(ChainOfferStatus.Finished) && FindTurns().Exists(turn => turn.EventData.Id == _run.EventId))
            _run.StartTime = Math.Min(_run.StartTime, Now);
        var running = FindRunning();
        var isOver = running != null || _run.StartTime <= Now;
        var hasWaited = isOver && GetStatus() == ChainOfferStatus.Started; // for a clock that is right by now: something may be owed
        if (!IsSameRun(running) && (_currentChainOfferData != null || hasWaited)) Leave(isOver);
        var isNew = _currentChainOfferData == null && running is { } turn && !CheckCompensation() && SetNewEvent(turn);
        Save();
        SetTimer();
        if (isNew) _signalBus.Fire<ChainOfferStartSignal>(); // whoever hears it asks how long it lasts
    }

    /// <summary>For the makers: this event begins now, and comes round as they say. It holds until the preferences are deleted.</summary>
    /// <param name="beginRepeatStage">Below 0: as it was.</param>
    /// <exception cref="ArgumentException">It would never come.</exception>
    public void SetOffer(int offerId, int duration, int interval, int beginRepeatStage = -1)
    {
        if (_rawChainOfferPassEventCollection.ChainOfferData.Find(data => data.Id == offerId) is not { } offer) return;
        if (beginRepeatStage < 0) beginRepeatStage = offer.BeginRepeatStage;
        if (duration < 1 || !IsSound(new() { Id = offerId, Interval = interval, BeginRepeatStage = beginRepeatStage }))
            throw new ArgumentException("The offer needs a duration, an interval and a paid stage among those that repeat");
        (offer.Duration, offer.Interval, offer.BeginRepeatStage) = (duration, interval, beginRepeatStage);
        (offer.StartDate, offer.EndDate) = (Now - 1, TimeUtils.Never);
        Preferences.Set(CheatForceActivePlayerPrefKey, 1);
        Preferences.Set(CheatCollectionPlayerPrefKey, JsonSupport.Serialize(_rawChainOfferPassEventCollection));
        Preferences.Flush();
        (_run, _currentChainOfferData, _chainEvents) = (new(), null, [offer]);
        var hasStarted = IsRemoteActive();
        _isChainOfferForceActive = true;
        if (hasStarted) CheckChainOffer();
        else Start();
    }

    /// <summary>For the makers: so many stages are taken.</summary>
    public void UpdateLastStageIndex(int index)
    {
        _run.LastClaimedStageIndex = index;
        Save();
        _signalBus.Fire<ChainOfferDataRefreshSignal>();
    }

    public void TimerFinished(TimerIdentifier identifier, int callTimes) => CheckChainOffer();

    public override void LoadData() =>
        _run = _dataManager.GetData<WispChainOfferData>(WispDataConstants.WISPDATA_KEYWORD_CHAINOFFER) ?? new();
    public override void SaveData(bool isImmediate) =>
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_CHAINOFFER, _run, isImmediate);

    public override void Dispose()
    {
        base.Dispose();
        _timerManager.UnbindGroup(TimerGroupName);
    }

    protected override IEnumerator PreloadAssets() =>
        ReadNeededTable<ChainOfferCollection>(collection => _rawChainOfferPassEventCollection = collection);

    protected override IEnumerator InitializeManager()
    {
        _chainEvents = FilterChainOffers();
        LoadData();
        SetManagerReady();
        _isChainOfferRemoteConfigActive = _remoteConfigWrapper.GetBool(OfferConstants.ABChainOfferActiveKey, false);
        _isChainOfferForceActive = Preferences.GetInt(CheatForceActivePlayerPrefKey) == 1;
        if (IsRemoteActive()) Start();
        yield break;
    }

    private void Start()
    {
        Resume();
        Listen<PaymentSuccessSignal>(OnPaymentSuccess);
        Listen<PaymentFailSignal>(signal =>
        {
            if (IsPrimary(signal.Package)) _signalBus.Fire<ChainOfferStageClaimFailedSignal>();
        });
        Listen<OnlinePackagesReceivedSignal>(UpdatePackages);
        CheckChainOffer();
    }

    /// <summary>Takes up the run of the save, also one that ended while the game was closed.</summary>
    private void Resume()
    {
        if (FindOfRun() is not { } data) return;
        ChainOfferPackages = GetPackagesForOffer(data);
        if (_run.StartTime == 0) return;
        if (!HasStatus(ChainOfferStatus.Finished)) _currentChainOfferData = data;

        // The store has delivered what was bought before the game ended.
        if (ChainOfferPackages.Find(_run.LastClaimedStageIndex)?.AppReferenceId is { } primary
            && _paymentSessionTracker.HasPurchasedPackage(primary))
            CountStage();
        if (_currentChainOfferData != null) _signalBus.Fire<ChainOfferDataRefreshSignal>();
    }

    /// <summary>Players may have been moved on to other gangways meanwhile. What they have left on theirs is owed all the same.</summary>
    private ChainOfferData? FindOfRun() => ReadChainOffers().Find(data => data.Id == _run.EventId);

    /// <summary>Those that may begin or go on.</summary>
    private List<ChainOfferData> FilterChainOffers()
    {
        var allowed = Read<ConfigIds>(_remoteConfigSyncManager.GetRemoteConfig(
            OfferConstants.ABChainOfferEventIds, OfferConstants.ABChainOfferEventIdsIndexKey, null))?.eventIds;
        return ReadChainOffers().FindAll(data => allowed?.Contains(data.Id) != false);
    }

    private List<ChainOfferData> ReadChainOffers() =>
        (Read<ChainOfferCollection>(Preferences.GetText(CheatCollectionPlayerPrefKey)) ?? _rawChainOfferPassEventCollection).ChainOfferData;

    private static T? Read<T>(string? text) where T : class
    {
        try
        {
            return string.IsNullOrEmpty(text) ? null : JsonSupport.LoadFromString<T>(text);
        }
        catch (JsonException e)
        {
            LogManager.sendLogErrorEvent(
                "Cannot read chain offers", LogPriority.HIGH, nameof(ChainOfferManager), nameof(FilterChainOffers), e.GetExtra());
            return null;
        }
    }

    /// <summary>One that never ends a turn, or gives presents for ever, doesn't begin.</summary>
    private bool IsSound(ChainOfferData data) => data.Interval > 0 && GetPackagesForOffer(data).IsSound;

    private ChainOfferStages GetPackagesForOffer(ChainOfferData data) =>
        new(data, _paymentManager.GetPackages(OfferConstants.IapChainOfferCategory));

    /// <summary>
    /// The run of the save goes on to its end, whatever else may have begun meanwhile, and even if its packages are still to come.
    /// </summary>
    private ChainOfferTime? FindRunning()
    {
        var turns = FindTurns().FindAll(turn => IsOfSave(turn) || IsSound(turn.EventData));
        return turns.Exists(IsOfSave) ? turns.Find(IsOfSave) : turns.Count > 0 ? turns[0] : null;
    }

    private List<ChainOfferTime> FindTurns() =>
        [.. _chainEvents.Select(data => ChainOfferTime.RunningAt(data, Now)).OfType<ChainOfferTime>()];

    private bool IsOfSave(ChainOfferTime turn) =>
        turn.EventData.Id == _run.EventId && _run.StartTime >= turn.StartDate && _run.StartTime < turn.EndDate;
    private bool IsSameRun(ChainOfferTime? running) => running is { } turn && IsOfSave(turn);

    /// <summary>False for a run that has ended in its own turn: a clock that was ahead ends one so, and the makers do.</summary>
    private bool SetNewEvent(ChainOfferTime turn)
    {
        if (IsOfSave(turn) && HasStatus(ChainOfferStatus.Finished)) return false;
        _currentChainOfferData = turn.EventData;
        ChainOfferPackages = GetPackagesForOffer(turn.EventData);
        if (IsOfSave(turn)) return true; // it has waited for the clock
        _run = new() { EventId = turn.EventData.Id, EventStatus = (int)ChainOfferStatus.Started, StartTime = Now };
        LogManager.LogAction(VelLogConstants.CHAIN_OFFER_ACTIVATED, _run.EventId);
        return true;
    }

    /// <param name="isOver">False: by the clock it hasn't begun yet, and waits until that is right.</param>
    private void Leave(bool isOver)
    {
        _currentChainOfferData = null;
        if (isOver)
        {
            AddEventStatus(ChainOfferStatus.Finished);
            LogManager.LogAction(VelLogConstants.CHAIN_OFFER_FINISHED, _run.EventId);
        }

        _signalBus.Fire<ChainOfferFinishSignal>();
    }

    private void SetTimer()
    {
        _timerManager.DeleteTimer(ChainOfferTimerIdentifier);
        if (FindNextOfferTime() is > 0 and var next)
            _timerManager.StartTimer(this, ChainOfferTimerIdentifier, TimeUtils.SecondsToDateTime(next));
    }

    /// <summary>When the running turn ends, or else the next one would begin; 0 if no row is on.</summary>
    private long FindNextOfferTime() => FindRunning()?.EndDate ?? _chainEvents.Select(data => ChainOfferTime.NextAfter(data, Now))
        .OfType<ChainOfferTime>().Select(turn => turn.StartDate).DefaultIfEmpty(0).Min();

    private void UpdatePackages()
    {
        foreach (var unsound in _chainEvents.Where(data => !IsSound(data)))
        {
            LogManager.sendLogErrorEvent(
                $"Chain offer {unsound.Id} needs an interval and a paid stage in its tail", LogPriority.HIGH, nameof(ChainOfferManager),
                nameof(UpdatePackages));
        }
        if (FindOfRun() is { } running) ChainOfferPackages = GetPackagesForOffer(running);
        CheckChainOffer();
        _signalBus.Fire<ChainOfferDataRefreshSignal>();
    }

    private void OnPaymentSuccess(PaymentSuccessSignal signal)
    {
        if (!IsPrimary(signal.Package)) return;
        CountStage();
        Save();
        _signalBus.Fire<ChainOfferPrimaryStageChangedSignal>();
    }

    /// <summary>
    /// Who pays in a store may come to the till after the run's end. Then the presents behind what they have bought are still owed.
    /// </summary>
    private void CountStage()
    {
        _run.LastClaimedStageIndex++;
        _run.EventStatus &= ~(int)ChainOfferStatus.CompensationClaimed;
    }

    private sealed class ConfigIds
    {
        public List<int>? eventIds { get; set; }
    }
}
