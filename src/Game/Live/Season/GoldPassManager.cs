using System.Collections;
using BrindleCove.Calendar;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Live.Frame;
using BrindleCove.Game.Live.Season.Popup;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Live.Season;

/// <summary>
/// The season: four weeks, a way with gifts for everybody, and more of them for whoever has the pass. It follows the calendar and the
/// score; <see cref="GoldPassGifts"/> hands out. What a player has reached is paid when the season ends, however long they stay away.
/// </summary>
public sealed class GoldPassManager : Manager, IGoldPassManager, IDataResettable, IInterruptible, IGreeting, ICountsGoods
{
    private const int DaysOfTheEnd = 7;

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly IDecorationManager _decorationManager = null!;
    [Inject] private readonly IPaymentManager _paymentManager = null!;
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly CheatManager _cheatManager = null!;
    [Inject] private readonly SeasonBook _book = null!;
    [Inject] private readonly GoldPassScoreController _scoreController = null!;
    [Inject] private readonly GoldPassGifts _gifts = null!;
    [Inject] private readonly GoldPassOfferManager _offers = null!;
    [Inject] private readonly SeasonBuffs _buffs = null!;
    [Inject] private readonly SeasonFarewell _farewell = null!;
    [Inject] private readonly SeasonReminders _reminders = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    private readonly LiveSchedule<GoldPassEventData> _schedule;
    private FormerTurns<WispGoldPassEventData> _former = null!; // set by InitializeManager
    private GoldPassEventCollection _content = new();
    private GoldPassThemeCollection _themes = new();
    private SeasonYears? _years;
    private GoldPassEventCollection _made = new();
    private int _madeFor;
    private int _toldStage;
    private Routine? _following;

    public GoldPassManager() => _schedule = new(FindSeasons, CheckGoldPassEvent);

    public GoldPassEventModel GoldPassEventModel => _book.Progress;

    /// <summary>The one that the player's progress belongs to; it may be over.</summary>
    public GoldPassEventData? CurrentGoldPassEventData => _book.Season;
    public GoldPassThemeData? CurrentGoldPassTheme =>
        CurrentGoldPassEventData is { } season ? _themes.GetCurrentTheme(season.ThemeId) : null;

    public bool IsGoldPassActivated => GoldPassEventModel.IsGoldPassActivated;
    public int CurrentGoldPassId => IsEventActive() ? GoldPassEventModel.EventId : 0;
    public GreetingOrder Order => GreetingOrder.Result;

    /// <summary>All seasons that can be asked for, with their dates.</summary>
    private GoldPassEventCollection Calendar
    {
        get
        {
            var id = SeasonYears.IdAt(_schedule.Now);
            if (_madeFor != id && _years != null) (_made, _madeFor) = (_years.Around(_schedule.Now), id);
            return _made;
        }
    }

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_keptDoors, _exchangeManagerWrapper, _dataManager, _inventoryManager, _buffManager, _decorationManager, _paymentManager,
            _popupManager, _remoteConfig, _cheatManager];

    /// <summary>The player has that level, or had seasons before they moved to it.</summary>
    public bool IsOpenFrom(int level) => _keptDoors.IsOpen(LiveDoor.Season, level);

    /// <summary>A maker tries seasons of their own, and has said from which level on they come.</summary>
    public bool AreSeasonsOnTrial => _years?.OnTrial != null;

    public bool IsEventActive() => _book.IsActive;
    public bool HasStatus(EventStatus status) => GoldPassEventModel.Status.HasFlag(status);
    public EventStatus GetStatus() => GoldPassEventModel.Status;

    /// <summary>The furthest step that has been reached.</summary>
    public int GetStage() => _book.Stage;
    public int GetLastShownStage() => GoldPassEventModel.LastShownStage;
    public bool IsGoldPassStagesCompleted() => _book.IsWholeWayDone;
    public bool IsStagesActive() => IsEventActive() && !IsGoldPassStagesCompleted();

    /// <summary>Too late to promise anybody the whole way.</summary>
    public bool IsEndingSoon => IsStagesActive() && GetRemainingTime() < DaysOfTheEnd * LiveCalendar.Day;
    public float GetRemainingTime() => IsEventActive() ? _schedule.SecondsLeft : 0;

    /// <summary>Whatever the player's level is.</summary>
    public GoldPassEventData? GetOngoingGoldPassEvent() =>
        Calendar.GoldPassEventData.Find(season => season.Start <= _schedule.Now && _schedule.Now < season.End);

    /// <summary>Server seconds; -1 for none.</summary>
    public long FindNextGoldPassEventTime() =>
        Calendar.GoldPassEventData.Where(season => season.Start > _schedule.Now).Select(season => season.StartDate).DefaultIfEmpty(-1)
            .Min();

    /// <summary>Something in this season holds that.</summary>
    public bool IsGoldPassContainsReward(int type, int subType) =>
        CurrentGoldPassEventData?.AllRewards.ContainsKey(new(type, subType, 0)) == true;

    public bool HasBuff(string buffName) => CurrentGoldPassEventData?.AllBuffs.Exists(buff => buff.GetCleanBuffName() == buffName) == true;

    public Package? GetPassOnSale() => _offers.GetPassOnSale();

    /// <summary>Nobody looks at locked gifts who has neither the pass nor asked for offers.</summary>
    public bool ShowsPass => IsGoldPassActivated || _gemOffers.AreOn;

    public void ShowOffer(int logActionId) => _offers.Show(logActionId);

    public void ShowEventPopup()
    {
        if (!IsEventActive() || _popupManager.IsOpen<GoldPassPopup>()) return;
        if (_farewell.SayFirst()) _popupManager.Queue(new PopupData(nameof(GoldPassPopup)));
        else _popupManager.Show<GoldPassPopup>();
    }

    /// <summary>The window has shown how far the player is.</summary>
    public void UpdateLastShownStage()
    {
        (GoldPassEventModel.LastShownStage, GoldPassEventModel.LastShownScore) = (GetStage(), _scoreController.GetStageScore());
        Save();
    }

    /// <summary>The score of a whole step at once.</summary>
    public void SkipTier()
    {
        if (CurrentGoldPassEventData == null) return;
        LogAction(LogConstants.GOLD_PASS_STAGE_TIER_SKIP, GetStage());
        _scoreController.SetScore(_scoreController.GetCumulativeScore() + GetTargetForNextStage());
        UpdateStage();
        Tween.Delay(0, _signalBus.Fire<GoldPassEventRefreshUISignal>);
    }

    /// <summary>The pass is the player's, whoever gave it to them. One that comes when no season runs opens the next one.</summary>
    public void ActivateGoldPassTicket()
    {
        if (!IsEventActive())
        {
            KeepPassForLater();
            return;
        }
        if (IsGoldPassActivated) return;

        GoldPassEventModel.IsGoldPassActivated = true;
        Save();
        CheckBoughtStatus();
        _buffs.AddOfPass(CurrentGoldPassEventData!);
        LogAction(LogConstants.GOLD_PASS_PREMIUM_ACTIVATE, GetStage());
        if (CurrentGoldPassEventData!.GoldPassActivatedBuffs.Count > 0) LogAction(LogConstants.GOLD_PASS_BUFF_ACTIVATE, GetStage());
        LogPlaceOfSale();
        _soundManager.PlaySoundIfExists("goldPassUnlock");
        _signalBus.Fire<GoldPassEventTicketActivatedSignal>();
    }

    public void CompensationActivateGoldPass()
    {
        if (IsEventActive()) ActivateGoldPassTicket();
    }

    public void LogAction(int reasonId, int reasonItemId = 0) => _book.LogAction(reasonId, reasonItemId);
    public void SendEventStartSignal() => _signalBus.Fire<GoldPassEventStartSignal>();
    public void SendEventFinishSignal() => _signalBus.Fire<GoldPassEventFinishSignal>();

    public void Greet()
    {
        _farewell.CheckEventFinishPopupForAll();
        Remind();
    }

    public void LockInterrupt() => _following?.Stop();

    public void UnlockInterrupt()
    {
        _following?.Stop();
        _following = StartRoutine(_schedule.Follow());
    }

    /// <summary>Seconds; -1 if no other one is known.</summary>
    public float GetNextEventRemainingTime() => FindNextGoldPassEventTime() is > 0 and var next ? next - _schedule.Now : -1;

    public int GetTargetForNextStage() => CurrentGoldPassEventData?.GetTargetForStage(GetStage()) ?? 0;
    public int GetSkipTierGemAmount() => CurrentGoldPassEventData?.SkipTierGemAmount ?? 0;
    public int GetCumulativeTarget(int stageOrder) => CurrentGoldPassEventData?.GetCumulativeTarget(stageOrder) ?? 0;

    /// <summary>For the makers: as it was shipped, with the dates of these weeks.</summary>
    public GoldPassEventCollection GetGoldPassEvenFromCollectionDataForCheat() => (_years! with { OnTrial = null }).Around(_schedule.Now);

    /// <summary>For the makers: seasons of their own, from the next start on; none for the usual ones.</summary>
    public static void SetCheatGoldPassCollection(GoldPassEventCollection? collection) => SeasonsOnTrial.Keep(collection);

    /// <inheritdoc cref="SetCheatGoldPassCollection"/>
    public static GoldPassEventCollection? GetCheatGoldPassCollection() => SeasonsOnTrial.Find();

    /// <summary>For the makers: nobody has played any season yet.</summary>
    public void CheatResetData()
    {
        _buffs.RemoveAllBuffs(CurrentGoldPassEventData, GoldPassEventModel);
        _book.ForgetPass();
        _book.Forget();
        _former.Forget();
        _scoreController.SetScore(0);
        Save();
    }

    /// <summary>For the makers: writes into the log how far the player is.</summary>
    public void LogGoldPassModel(string text) =>
        LogManager.LogDev(DevLogLevel.INFO, text + _scoreController.Describe(), LogPriority.NORMAL);

    public void CheatActivateTicket() => ActivateGoldPassTicket();

    /// <summary>As <see cref="CheatResetData"/>. The next start begins the season anew, if the player has its level then.</summary>
    public IEnumerator ResetData()
    {
        CheatResetData();
        yield break;
    }

    public override void LoadData() => _book.Load(_years!.Make);

    public override void SaveData(bool isImmediate) => _book.Save(isImmediate);

    protected override IEnumerator PreloadAssets()
    {
        ReadCollection<GoldPassEventCollection>(collection => _content = collection ?? new());
        ReadCollection<GoldPassThemeCollection>(collection => _themes = collection ?? new());
        yield return WaitForAssets();
    }

    protected override IEnumerator InitializeManager()
    {
        _years = new(_content, LoadRemoteValues())
        {
            OnTrial = _cheatManager.IsCheatAllowed(CheatTypes.IN_GAME_OVERLAY) ? GetCheatGoldPassCollection() : null,
        };
        _former = new(_dataManager, "season");
        LoadData();
        SetManagerReady(); // from here on everything is saved
        if (IsEventActive()) _buffs.CheckBuffs(CurrentGoldPassEventData!, GoldPassEventModel); // also those of a season that ends now
        TakeTicketFromRecord(); // what an earlier run still owed; a season that begins forgets what isn't counted
        _schedule.Begin(CurrentGoldPassEventData?.Start ?? 0);
        if (!IsEventActive() && _schedule.Running is { } ended) CheckGoldPassEvent(ended); // a clock beyond all seasons may have ended it
        if (IsEventActive() && IsGoldPassActivated) CheckBoughtStatus();
        _toldStage = GetStage();
        Listen<LevelChangedSignal>(_schedule.Look); // it begins with a level
        Listen<OnlinePackagesReceivedSignal>(_schedule.Look); // and with a pass that can be had
        Listen<PaymentSuccessSignal>(signal => TakePassAmong(_paymentHandler.PackageToExchange(signal.Package) ?? []));
        Listen<ExchangeTransactionSignal>(signal => TakePassAmong(signal.ExchangeDatas));
        Listen<DelayedInventoryUpdatedSignal>(OnInventoryUpdated);
        Listen<NotificationQueueStartSignal>(Remind);
        UnlockInterrupt();
        yield break;
    }

    private (int Id, long End) LoadRemoteValues() =>
        (_remoteConfig.GetInt("goldpass_enddate_override_id", -1), _remoteConfig.GetLong("goldpass_enddate_override_epoch", 0));

    /// <summary>One that has begun goes on, whatever is sold meanwhile.</summary>
    private IEnumerable<GoldPassEventData> FindSeasons() =>
        Calendar.GoldPassEventData.Where(season => season.Id == GoldPassEventModel.EventId || IsAvailable(season));

    private bool IsAvailable(GoldPassEventData season) =>
        IsOpenFrom(season.LevelRequirement) && _paymentManager.GetPackage(season.PackageAppRefId) != null;

    private void CheckGoldPassEvent(GoldPassEventData? season)
    {
        // It goes on. Or an old save has ended it, which remembers nothing of it: then it is over, whatever the clock says.
        if (season != null && season.Id == GoldPassEventModel.EventId && (IsEventActive() || !_former.Has(season.Id))) return;
        if (IsEventActive()) EndSeason(CurrentGoldPassEventData!);
        if (season != null) BeginSeason(season);
        Remind();
    }

    /// <summary>Nobody is told of a season that isn't open to them.</summary>
    private void Remind()
    {
        var next = _schedule.Next;
        _reminders.Plan(GetRemainingTime(), next == null ? 0 : next.Start - _schedule.Now);
    }

    /// <summary>Books what is left of its gifts, so nothing is lost if the game ends here.</summary>
    private void EndSeason(GoldPassEventData season)
    {
        var left = _gifts.ClaimAllGiftsAfterEventFinish(season);
        _buffs.RemoveAllBuffs(season, GoldPassEventModel);
        LogAction(LogConstants.GOLD_PASS_FINISH_TIMEOUT);
        _gifts.NoteAllClaimed(season);
        _former.Keep(season.Id, GoldPassEventModel.ConvertToWisp(), _scoreController.GetCumulativeScore());
        GoldPassEventModel.Status = EventStatus.Finished | EventStatus.AllGiftsClaimed | EventStatus.CompensationClaimed;
        _book.ForgetPass();
        Save();
        SendEventFinishSignal();
        _farewell.Say(_themes.GetCurrentTheme(season.ThemeId), left, GetLastShownStage() >= 0);
    }

    private void BeginSeason(GoldPassEventData season)
    {
        var waitingPasses = GoldPassEventModel.WaitingPasses;
        _book.ForgetPass();
        var (record, score) = _former.TakeUp(season.Id)
            ?? (new() { GoldPassEventId = season.Id, EventStatus = (int)EventStatus.Active, LastShownStage = -1 }, 0);
        _book.Begin(season, new(record) { WaitingPasses = waitingPasses });
        _scoreController.SetScore(score);
        _toldStage = GetStage();
        _buffs.CheckBuffs(season, GoldPassEventModel);
        Save();
        LogAction(LogConstants.GOLD_PASS_STARTED);
        SendEventStartSignal();
        if (waitingPasses == 0 || IsGoldPassActivated) return;
        GoldPassEventModel.WaitingPasses--;
        ActivateGoldPassTicket();
    }

    private void TakePassAmong(IReadOnlyList<ExchangeData> gains)
    {
        if (!gains.Any(gain => gain.Type == ExchangeType.GoldPass)) return;
        if (IsEventActive() && IsGoldPassActivated) KeepPassForLater(); // the record had one already, and shows no second
        else TakeTicketFromRecord();
    }

    private void KeepPassForLater()
    {
        GoldPassEventModel.WaitingPasses++;
        Save();
    }

    /// <summary>Whoever gives a pass, be it the shop or a letter, the exchange notes it in the record.</summary>
    private void TakeTicketFromRecord()
    {
        if (!_book.HasNewPass) return;
        _book.ForgetNewPass();
        ActivateGoldPassTicket();
    }

    /// <summary>The bank notes itself what is sold there.</summary>
    private void LogPlaceOfSale()
    {
        if (_popupManager.IsOpen<BankPopup>()) return;
        if (_popupManager.IsOpen<GoldPassOfferPopup>()) LogAction(LogConstants.GOLD_PASS_ACTIVATE_FROM_TICKET, GetStage());
        else if (_popupManager.IsOpen<GoldPassPopup>()) LogAction(LogConstants.GOLD_PASS_ACTIVATE_FROM_GRANDREWARD, GetStage());
    }

    /// <summary>Notes the season whose pass the player has: gold rings round faces ask for it.</summary>
    private void CheckBoughtStatus()
    {
        var common = _dataManager.GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON);
        if (common == null || common.LastGoldPassId == GoldPassEventModel.EventId) return;
        common.LastGoldPassId = GoldPassEventModel.EventId;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_COMMON, common);
    }

    private void OnInventoryUpdated(DelayedInventoryUpdatedSignal signal)
    {
        if (signal.HasItem(ExchangeType.Score, ScoreType.GoldPassEventScore)) UpdateStage();
    }

    private void UpdateStage()
    {
        if (!IsEventActive()) return;
        var stage = GetStage();
        for (var reached = _toldStage + 1; reached <= stage; reached++) LogAction(LogConstants.GOLD_PASS_STAGE_COMPLETE, reached);
        if (stage > _toldStage && IsGoldPassStagesCompleted()) LogAction(LogConstants.GOLD_PASS_COMPLETE_SUCCESS);
        _toldStage = stage;
    }
}
