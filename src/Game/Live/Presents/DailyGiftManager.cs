using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Data.SoftReset;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Live.Presents.Popup;

namespace BrindleCove.Game.Live.Presents;

/// <summary>A gift a day, out of a round of seven. It waits for whoever doesn't come: nobody counts days in a row.</summary>
public sealed class DailyGiftManager : Manager, ITimerSubscriber, IInterruptible, IGreeting
{
    public const int TOTAL_DAY_COUNT = 7;
    internal const string UnlockLevelKey = "DailyGift.UnlockLevel";

    private const int MostDatesKept = 60;
    private const string TIMER_GROUP_NAME = SoftDataReset.DailyGifts;
    private const string TIMER_KEY_NAME = "DailyGift";
    private const string REWARD_PACK_BASE_NAME = "DailyGift-";
    private const string ForceOpenKey = "DailyGift.ForceOpenPopup";

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly IRewardPackManager _rewardPackManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly Introductions _introductions = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private int _timeInterval;
    private int _unlockLevel;
    private int _lastClaimedDay;
    private int _currentGiftDay;
    private bool _isOffered;

    /// <summary>On which a gift has come. A clock that was ahead for a while has brought those of days that are yet to come.</summary>
    private List<int> _giftDates = [];

    public static TimerIdentifier TimerIdentifier { get; } = new(TIMER_GROUP_NAME, TIMER_KEY_NAME);

    public GreetingOrder Order => GreetingOrder.Gift;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_dataManager, _timerManager, _rewardPackManager, _exchangeManagerWrapper, _configurationManager, _popupManager, _levelManager];

    public void Greet() => AskForDailyGift();

    /// <summary>The reward pack of a day of the round, from 1 on.</summary>
    public static string PackOf(int day) => REWARD_PACK_BASE_NAME + day.ToString(CultureInfo.InvariantCulture);

    public IReadOnlyList<ExchangeData> GetRewardsForDay(int day) => _rewardPackManager.GetRewards(PackOf(day));

    public int GetCurrentGiftDay() => Math.Max(1, _currentGiftDay);
    public int GetLastClaimedDay() => _lastClaimedDay;
    public bool IsCurrentGiftClaimed() => _lastClaimedDay == GetCurrentGiftDay();
    public bool IsDailyGiftTimerReady() => !_timerManager.IsTimerExist(TimerIdentifier);

    /// <summary>Until the next gift.</summary>
    public float GetRemainingTimeInSeconds() => _timerManager.GetSecondsToFinish(TimerIdentifier);

    /// <summary>There is one to take, and the player knows where.</summary>
    public bool IsGiftInReach => _isOffered && !IsCurrentGiftClaimed() && _introductions.IsOver(nameof(DailyGiftPopup));

    /// <summary>Lays out the gift of the day if there is one to take. The first of all brings itself.</summary>
    public void AskForDailyGift()
    {
        if (TakeForceOpen())
        {
            OnDailyGiftValidated();
            if (!_popupManager.IsInQueue<DailyGiftPopup>()) _popupManager.Queue(MakeWindow());
        }
        else if (_levelManager.GetLevel() >= _unlockLevel && !IsCurrentGiftClaimed() && !_isOffered) OnDailyGiftValidated();
    }

    /// <summary>The player has looked for it.</summary>
    public void ShowGifts() => _popupManager.Show(MakeWindow());

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        var today = (int)(Timestamp.GetServerTimeInSeconds() / _timeInterval); // a day here is as long as the time between two gifts
        if (_giftDates.Contains(today))
        {
            StartTimer();
            return;
        }

        if (IsCurrentGiftClaimed())
        {
            _giftDates.Add(today);
            _currentGiftDay = (GetCurrentGiftDay() % TOTAL_DAY_COUNT) + 1;
        }

        if (!IsReady())
        {
            SaveData(false); // it ran out while the game was closed: the greeting offers it, once the quests can count that
            return;
        }

        Save(); // it waits, also for whoever ends the game in front of it
        AskForDailyGift();
    }

    /// <summary>Promises the gift of the day. None if it was taken before.</summary>
    public IReadOnlyList<PromisedReward> ClaimDailyGift()
    {
        if (IsCurrentGiftClaimed()) return [];
        LogManager.LogAction(LogConstants.DAILYGIFT_REWARD_CLAIM);
        var rewards =
            _exchangeManagerWrapper.HandleConditionalExchange(GetRewardsForDay(GetCurrentGiftDay()), LogConstants.DAILYGIFT_REWARD_CLAIM);
        _lastClaimedDay = GetCurrentGiftDay();
        _isOffered = false;
        if (IsDailyGiftTimerReady()) StartTimer(); // it has waited for longer than a day
        Save();
        _signalBus.Fire<DailyGiftClaimedSignal>();
        return rewards;
    }

    public void LockInterrupt() => _timerManager.UnbindGroup(TIMER_GROUP_NAME);
    public void UnlockInterrupt() => _timerManager.BindAllUnboundedTimers(this, TIMER_GROUP_NAME);

    /// <summary>For the makers: shows the window once, whatever was taken.</summary>
    public void SetForceOpen() => Preferences.Set(ForceOpenKey, 1);

    /// <summary>For the makers: the next gift is that of this day.</summary>
    public void SetGiftDay(int day)
    {
        _lastClaimedDay = _currentGiftDay = day > 1 ? Math.Min(day, TOTAL_DAY_COUNT) - 1 : TOTAL_DAY_COUNT;
        _isOffered = false;
        Save();
    }

    /// <summary>For the makers: the next gift is due.</summary>
    public void ResetWaitTime()
    {
        _giftDates.Clear();
        _timerManager.DeleteTimer(TimerIdentifier);
        _timerManager.StartTimer(this, TimerIdentifier, 0, isRepeating: false);
    }

    public override void LoadData()
    {
        _lastClaimedDay = Record?.LastClaimedDay ?? 0;
        _currentGiftDay = Record is { OfferedDay: > 0 } record ? record.OfferedDay : _lastClaimedDay;
        _giftDates = [.. Record?.GiftDates ?? []];
    }

    public override void SaveData(bool isImmediate)
    {
        if (Record is not { } record) return;
        record.LastClaimedDay = Math.Clamp(_lastClaimedDay, 0, TOTAL_DAY_COUNT);
        record.OfferedDay = IsCurrentGiftClaimed() ? 0 : _currentGiftDay;
        record.GiftDates = [.. _giftDates.TakeLast(MostDatesKept)];
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_DAILYGIFT, record, isImmediate);
    }

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        _unlockLevel = _configurationManager.GetIntConfiguration(UnlockLevelKey, 3);
        // Without any time between them each gift would bring the next within the same call.
        _timeInterval = Math.Max(1, _configurationManager.GetIntConfiguration("DailyGift.TimeInterval", 86400));
        TryFixMissingDailyGiftTimer();
        UnlockInterrupt();
        Listen<LevelChangedSignal>(AskForDailyGift);
        SetManagerReady();
        yield break;
    }

    private WispDailyGiftData? Record => _dataManager.GetData<WispDailyGiftData>(WispDataConstants.WISPDATA_KEYWORD_DAILYGIFT);

    private void TryFixMissingDailyGiftTimer()
    {
        if (!IsDailyGiftTimerReady()) return;
        StartTimer();
        LogManager.sendLogEvent("Daily gift timer fixed", LogPriority.NORMAL, nameof(DailyGiftManager),
            nameof(TryFixMissingDailyGiftTimer));
    }

    private void OnDailyGiftValidated()
    {
        StartTimer();
        _isOffered = !IsCurrentGiftClaimed(); // makers can open its window again
        _introductions.Queue(MakeWindow());
        _signalBus.Fire<DailyGiftOfferedSignal>();
        _taskNotifyService.NotifyProgress(TaskType.DailyLogin, new KeyValueParameters(), GetCurrentGiftDay(), QuestNotifyStrategy.Changing);
    }

    private static DailyGiftPopupData MakeWindow() => new(PopupQueueOrders.DailyGiftPopup) { IsTreat = true };

    private void StartTimer() => _timerManager.StartTimer(this, TimerIdentifier, _timeInterval, isRepeating: false);

    private static bool TakeForceOpen()
    {
        var isForced = Preferences.GetInt(ForceOpenKey) == 1;
        if (isForced) Preferences.Set(ForceOpenKey, 0);
        return isForced;
    }
}
