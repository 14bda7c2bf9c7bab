/*
 * Works out whether a rewarded film can be offered at a place, shows it, and keeps the counts and
 * timers that limit it. InitializeManager reads the settings first, since the checks depend on
 * them, then starts the ad service and the timers. IsAdActivateable gives the full answer for a
 * place; Ask or ShowAd then leads through the consent flow to the film, which is counted once its
 * reward comes. While a film is open _adHiddenTriggerFlag is up and the camera is locked, until
 * OnAdHidden undoes both. The cheat flag makes IsAdActivateable say yes at once, but ShowAd still
 * needs a loaded film.
 */
using System.Collections;
using System.Text.Json;
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Shop.Ads.Consent;
using BrindleCove.Game.Shop.Ads.Popup;
using BrindleCove.Game.Shop.Ads.Provider;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Ads;

/// <summary>Decides who may see a film where, counts them, and closes places for a while.</summary>
public sealed class AdActivationManager : Service, IAdActivationManager, ITimerSubscriber
{
    private const string TitleKey = "ui.popup.confirmation.rewarded.ad.title";

    private static readonly TimerIdentifier DailyReset = new(nameof(AdActivationManager), "AD_DAILY_LIMIT_KEY");

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IPaymentManager _paymentManager = null!;
    [Inject] private readonly RewardedAdInfoManager _rewardedAdInfoManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly AdService _adService = null!;
    [Inject] private readonly AdConsentFlow _consentFlow = null!;
    [Inject] private readonly AdUnits _adUnits = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly RewardedAdsModel _rewardedAdsModel = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private RewardedAdSettings _rewardedAdSettings = new();
    /// <summary>
    /// Read once in InitializeManager, so a payment made later in the session doesn't change the
    /// answer of IsPaymentRequirementMet.
    /// </summary>
    private int _totalPaymentCache;
    private int _rewardedAdsMinMemory;
    private string[] _lowProfileDevices = [];
    private bool _adHiddenTriggerFlag; // a film is on the screen
    private bool _isConfirmationEnabled;
    private bool _cheatEnabled;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_userManager, _dataManager, _configurationManager, _paymentManager, _rewardedAdInfoManager, _timerManager, _remoteConfig];

    /// <summary>What the server's setting says.</summary>
    public bool EnableAdService { get; private set; }
    private bool EnableDelayedInit => _userManager.IsSettingOn("RewardedAdsDelayedInit");

    /// <summary>
    /// Without the cheat this is false until InitializeManager has set EnableAdService. The remote
    /// value ads_available defaults to false, so films need an explicit yes from there.
    /// </summary>
    public bool AdsAvailable() => _cheatEnabled || (EnableAdService && IsDeviceAdCompatible() && IsAdsAvailableInRemoteConfig());
    public bool IsAdsAvailableInRemoteConfig() => _remoteConfig.GetBool("ads_available", false);
    public bool IsAdLoaded() => _adService.IsRewardAdAvailable();
    /// <summary>
    /// The count must be below the limit: with a limit of 3, two films seen give true and three
    /// give false. A limit of 0 lets nothing through without the cheat.
    /// </summary>
    public bool CheckDailyLimit(string adKey) => _cheatEnabled || GetDailyUsedLimit(adKey) < GetAdLimitForChannel(adKey);
    public int GetDailyUsedLimit(string adKey) => _rewardedAdsModel.Get(adKey);
    public int GetAdLimitForChannel(string adKey) => _rewardedAdSettings.GetIntValue(adKey);

    /// <summary>For the makers: films may be offered everywhere until the next start, whatever the player or the machine lacks.</summary>
    public void SetCheatAds()
    {
        if (_cheatEnabled) return;
        _cheatEnabled = true;
        // InitializeManager starts the service only if AdsAvailable was true at that time, so it
        // may still have to be started here.
        if (!IsAdLoaded()) InitService();
    }

    /// <summary>For the makers: nobody has seen any film today.</summary>
    public void ResetAdLimitsCheat() => _rewardedAdsModel.ResetAllCounts();

    public bool IsDeviceAdCompatible() => _cheatEnabled || (CheckMemoryLimit() && !IsLowEndDevice());

    /// <summary>The machine has the memory that films need.</summary>
    public bool CheckMemoryLimit() => DeviceCategorizationHelper.SystemInfo.GetSystemMemory() > _rewardedAdsMinMemory;

    /// <summary>The server names it among those that are too weak.</summary>
    public bool IsLowEndDevice() => Array.Exists(_lowProfileDevices, model => App.Device.Model.Contains(model, StringComparison.Ordinal));

    /// <summary>
    /// A key without an entry in RewardedAdInfoManager is refused, since the pattern fails on null.
    /// Requirements and cooldown are judged here; ShowAd looks at neither.
    /// </summary>
    public bool IsAdActivateable(string adKey) => _cheatEnabled
        || (IsReady() && AdsAvailable() && _rewardedAdInfoManager.GetRewardedAdInfo(adKey) is { } info && IsAdLimitAvailable(adKey)
            && IsAllRequirementsMet(info) && !IsTimerRunning(adKey));

    public bool IsTimerRunning(string adKey) => _timerManager.IsTimerExist(CooldownOf(adKey));

    /// <summary>
    /// Both waits must be over, so the longer one counts. With 300 seconds of cooldown and 5000
    /// until the new day, the answer is 5000 if today's films are used up, and 300 otherwise.
    /// </summary>
    public float GetSecondsToNextFilm(string adKey) =>
        Math.Max(AreAllSeenToday(adKey) ? GetDailyAdLimitCooldown() : 0, _timerManager.GetSecondsToFinish(CooldownOf(adKey)));

    public int GetLevelAhead(string adKey) =>
        !_cheatEnabled && _rewardedAdInfoManager.GetRewardedAdInfo(adKey) is { } info ? GetLevelAhead(info.MinLevel, adKey) : 0;

    /// <summary>The player is one of those for whom designers and server mean the place.</summary>
    public bool IsAllRequirementsMet(RewardedAdInfo rewardedAdInfo) =>
        IsLevelRequirementMet(rewardedAdInfo.MinLevel, rewardedAdInfo.AdType)
            && IsQuestRequirementMet(rewardedAdInfo.QuestRequirement)
            && IsPaymentRequirementMet(rewardedAdInfo.MinPayment, rewardedAdInfo.MaxPayment)
            && IsRemoteConfigRequirementMet(rewardedAdInfo.AdType);

    public bool IsLevelRequirementMet(int levelRequirement, string adType) => GetLevelAhead(levelRequirement, adType) == 0;

    /// <param name="storyQuestRequirement">0 for none.</param>
    public bool IsQuestRequirementMet(int storyQuestRequirement) =>
        storyQuestRequirement == 0 || _storyQuestManager.GetFinishedQuestsIds().Contains(storyQuestRequirement);

    /// <summary>
    /// Both ends belong to the range: a minimum and maximum of 0 admit only players whose cached
    /// total is 0.
    /// </summary>
    public bool IsPaymentRequirementMet(int paymentMinRequirement, int paymentMaxRequirement) =>
        paymentMinRequirement <= _totalPaymentCache && _totalPaymentCache <= paymentMaxRequirement;

    /// <summary>
    /// The default is true, so a place stays open unless the remote value closes it; ads_available
    /// works the other way round.
    /// </summary>
    public bool IsRemoteConfigRequirementMet(string adType) => _remoteConfig.GetBool(adType, true);

    /// <summary>
    /// Starts the cooldown that IsTimerRunning looks for. It runs once, for TimeBetweenInSeconds,
    /// or for a whole day if the key has no entry.
    /// </summary>
    public void InitCustomTimeRegister(string adKey) => _timerManager.StartTimer(
        this, CooldownOf(adKey), _rewardedAdInfoManager.GetRewardedAdInfo(adKey)?.TimeBetweenInSeconds ?? LiveCalendar.Day,
        isRepeating: false);

    public bool IsDailyLimitTimerRunning() => _timerManager.IsTimerExist(DailyReset);
    public float GetDailyAdLimitCooldown() => _timerManager.GetSecondsToFinish(DailyReset);

    public void ShowAd(string adKey, Action completeCallback)
    {
        if (!AdsAvailable() || !IsAdLimitAvailable(adKey)) return;
        // BeforeFilm may run this at once, after consent has come, or never, so nothing is logged
        // or locked before it.
        _consentFlow.BeforeFilm(() =>
        {
            if (!IsAdLimitAvailable(adKey)) return; // the answer took its time
            LogManager.LogAction(GetLogConstant(adKey, isCompleteLog: false));
            if (_userManager.IsSettingOn("RewardedAdsPauseHelper")) PauseHelper.GetInstance().TriggerPauseEvents(Show);
            else Show();
        });

        void Show()
        {
            // completeCallback runs before the count goes up, so code in it still sees this film
            // as not counted.
            _adService.SetRewardCallback(() =>
            {
                completeCallback();
                LogManager.LogAction(GetLogConstant(adKey, isCompleteLog: true));
                _rewardedAdsModel.Add(adKey);
            });
            _adHiddenTriggerFlag = _adService.ShowRewardAd();
            // If no film has opened, the flag is down and OnAdHidden would return early, so the
            // save has to be freed here.
            if (_adHiddenTriggerFlag) _cameraController.LockMove(nameof(AdActivationManager));
            else FreeSave();
        }
    }

    public void ShowAdConfirmationPopUp(
        string adKey, Action completeAction, Action? cancelAction = null, bool forcedConfirmationEnable = false) =>
        Ask(adKey, FindOnlyReward(adKey), completeAction, cancelAction, forcedConfirmationEnable);

    public void ShowAdMapItemConfirmationPopup(
        string adKey, MapItemDefinition adMapItem, Action completeAction, Action? cancelAction = null,
        bool forcedConfirmationEnable = false) =>
        Ask(adKey, _mapItemInfoManager.GetItemFilteredRewards(adMapItem), completeAction, cancelAction, forcedConfirmationEnable);

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        // The counts are cleared before the signal goes out, so whoever hears it and asks again
        // gets the new day's answer. The end of a cooldown changes no count.
        if (identifier.Equals(DailyReset)) _rewardedAdsModel.ResetAllCounts();
        _signalBus.Fire(new AdTimerFinishedSignal(identifier));
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (!paused) OnAdHidden(); // the service's window may have ended without a word
    }

    protected override IEnumerator InitializeManager()
    {
        // Kept for the consent step below, which has to know whether the click on "Play" has
        // already been waited for.
        var comesLate = EnableDelayedInit;
        if (comesLate) yield return WaitForPlay();
        _totalPaymentCache = _paymentManager.GetTotalPayment();
        _rewardedAdSettings = Read<RewardedAdSettings>("RewardedAdSettings");
        _rewardedAdsMinMemory = _userManager.getSettings("RewardedAdsMinMemory").ParseOrDefault(2048);
        EnableAdService = _userManager.IsSettingOn("RewardedAdsEnabled");
        _lowProfileDevices = Read<Dictionary<string, string[]>>("LowProfileDevices").GetValueOrDefault("ad", []);
        _isConfirmationEnabled = _configurationManager.GetBoolConfiguration("Rewarded.Ads.Confirmation.Popup.Enabled", true);

        LogManager.LogAction(
            AdsAvailable() ? LogConstants.AD_SERVICE_ENABLED_CURRENT_SESSION : LogConstants.AD_SERVICE_DISABLED_CURRENT_SESSION);
        Listen<AdLoadNoFillSignal>(OnNoFill);
        // AdsAvailable relies on the settings read above, so this can't move up.
        if (AdsAvailable())
        {
            InitService();
            // After a late start the click on "Play" is already past, and a listener added now
            // would miss it.
            if (comesLate) _consentFlow.StartConsentAskCheck();
            else Listen<PlayButtonClickedSignal>(_consentFlow.StartConsentAskCheck);
        }

        var day = _rewardedAdSettings.AD_REFRESH_TIME_IN_SECONDS;
        // A day of 0 or fewer seconds is replaced by a calendar day. The timer repeats, and
        // TimerFinished clears the counts each time.
        _timerManager.StartTimer(this, DailyReset, day > 0 ? day : LiveCalendar.Day, isRepeating: true);
        foreach (var place in AdKeys.Places) _timerManager.BindTimer(this, CooldownOf(place)); // or a place that was closed would stay so
        // The empty callback is why such a film pays nothing. ShowAd's checks still apply, and a
        // film that earns its reward is counted.
        Listen<CheatAdsSignal>(signal => ShowAd(signal.ChannelKey, () => { }));
        SetManagerReady();
    }

    private IEnumerator WaitForPlay()
    {
        var isPlaying = false;
        Listen<PlayButtonClickedSignal>(() => isPlaying = true);
        while (!isPlaying) yield return null;
    }

    /// <summary>Staff see films of their own, unless they want to see what players see.</summary>
    private void InitService()
    {
        // The preference outweighs the rest: at 1 it brings production films even to staff, and
        // even with TestAdsForEveryone on. Otherwise staff get test films, and players get them
        // only with that flag.
        var isTest = (_adUnits.TestAdsForEveryone || _userManager.GetUserType() != UserType.Player)
            && Preferences.GetInt(AdKeys.IGNORE_TEST_ADS) != 1;
        _adService.SetHiddenCallback(OnAdHidden);
        _adService.Init(isTest ? _adUnits.Test : _adUnits.Production);
    }

    private void OnAdHidden()
    {
        // The service's callback and the return from a pause may both come for one film, and a
        // pause may end without any film. The flag lets only the first call after a film through.
        if (!_adHiddenTriggerFlag) return;
        _adHiddenTriggerFlag = false;
        _cameraController.UnlockMove(nameof(AdActivationManager));
        FreeSave();
    }

    private void FreeSave() => _dataManager.ForceDisableLocalSync.Remove(PauseHelper.SaveLock);

    private void OnNoFill()
    {
        LogManager.LogAction(LogConstants.AD_SERVICE_NO_FILL);
        if (!_userManager.IsSettingOn("EnableConsentResetOnNoFill")) return;
        // The mark lies in the preferences, and StartConsentAskCheck asks anew when it finds it.
        // AdConsentFlow clears it once a consent update ends without an error.
        AdConsentController.EnableConsentQuery();
        _consentFlow.Reset();
        LogManager.LogDev(
            DevLogLevel.INFO, "Ad consent information reset", LogPriority.HIGH, nameof(AdActivationManager), nameof(OnNoFill),
            errorCode: LogErrorCodeConstants.ProjectDependentErrorCodeBase + ProjectLogErrorCodeConstants.AD_CONSENT_RESET);
    }

    /// <summary>
    /// Starting, binding and checking a cooldown must use the same identifier, so they all build it
    /// here.
    /// </summary>
    private static TimerIdentifier CooldownOf(string adKey) => new(adKey, adKey);

    /// <summary>
    /// Covers the service, a loaded film and the counts. The cheat stands in for the server's
    /// setting, but not for the loaded film.
    /// </summary>
    public bool IsAdLimitAvailable(string adKey) =>
        (_cheatEnabled || EnableAdService) && IsAdLoaded() && AreFilmsLeftToday(adKey);

    /// <summary>
    /// Two limits hold together. With 10 for all places and 3 for this one, it closes after its own
    /// third film, or earlier if the day's tenth was seen elsewhere.
    /// </summary>
    private bool AreFilmsLeftToday(string adKey) => CheckDailyLimit(AdKeys.AD_DAILY_LIMIT) && CheckDailyLimit(adKey);

    /// <summary>A place that never has any isn't meant: the next day brings it nothing.</summary>
    private bool AreAllSeenToday(string adKey) => !AreFilmsLeftToday(adKey)
        && GetAdLimitForChannel(AdKeys.AD_DAILY_LIMIT) > 0 && GetAdLimitForChannel(adKey) > 0;

    private int GetLevelAhead(int levelRequirement, string adType)
    {
        // A remote level replaces the designers' one, and -1 means there is none. If they want
        // level 12 and the player has 10, the answer is 12; a remote 8 makes it 0.
        var remote = _remoteConfig.GetInt("ads_level_requirement_" + adType, -1);
        var level = _levelManager.GetLevel();
        // At level 0 without a remote level the requirement counts as met, whatever the designers
        // want. A remote 5 would give the same player 5.
        if (remote == -1 && level == 0) return 0;
        var needed = remote == -1 ? levelRequirement : remote;
        return level >= needed ? 0 : needed;
    }

    /// <summary>Where several are possible, the first one may not be the one that comes.</summary>
    private IReadOnlyList<ExchangeData> FindOnlyReward(string adKey) =>
        _rewardedAdInfoManager.GetRewardedAdInfo(adKey)?.AdRewards is [var reward] ? [reward] : [];

    /// <summary>
    /// ShowAd runs at the player's yes, not when the question opens, so its checks see the state of
    /// that moment. Without the question cancelAction isn't used.
    /// </summary>
    private void Ask(string adKey, IReadOnlyList<ExchangeData> rewards, Action completeAction, Action? cancelAction, bool isForced)
    {
        if (isForced || _isConfirmationEnabled)
            _popupManager.Show(new RewardedAdConfirmationPopupData(rewards, TitleKey, () => ShowAd(adKey, completeAction), cancelAction));
        else ShowAd(adKey, completeAction);
    }

    private T Read<T>(string setting) where T : class, new()
    {
        // Text that can't be parsed costs only its own setting: the caller gets a new T and
        // InitializeManager goes on. Unreadable LowProfileDevices, for example, leave no machine
        // listed as weak.
        try
        {
            return JsonSupport.LoadFromString<T>(_userManager.getSettings(setting));
        }
        catch (JsonException e)
        {
            LogManager.sendLogErrorEvent(
                "Cannot read ad settings", LogPriority.HIGH, nameof(AdActivationManager), nameof(Read), e.GetExtra());
            return new();
        }
    }

    /// <summary>
    /// A new place needs a line here as well as in AdKeys.Places; without one, both its start and
    /// its end are logged as -1.
    /// </summary>
    public static int GetLogConstant(string adLimitKey, bool isCompleteLog) => adLimitKey switch
    {
        AdKeys.ENERGY_BUY_POPUP_AD => isCompleteLog ? LogConstants.WATCH_FINISHED_ENERGYBANK : LogConstants.WATCH_REWARD_ENERGYBANK,
        AdKeys.HUD_ENERGY_AD => isCompleteLog ? LogConstants.WATCH_FINISHED_HUD : LogConstants.WATCH_REWARD_HUD,
        AdKeys.CHEST_AD => isCompleteLog ? LogConstants.WATCH_FINISHED_MAPITEM : LogConstants.WATCH_REWARD_MAPITEM,
        AdKeys.FURNACE_POPUP_AD => isCompleteLog ? LogConstants.WATCH_FINISHED_FURNACE : LogConstants.WATCH_REWARD_FURNACE,
        AdKeys.HEIST_POPUP_AD => isCompleteLog ? LogConstants.WATCH_FINISHED_HEIST : LogConstants.WATCH_REWARD_HEIST,
        AdKeys.SLOT_SHOP_POPUP_AD => isCompleteLog ? LogConstants.WATCH_FINISHED_SLOTSHOP : LogConstants.WATCH_REWARD_SLOTSHOP,
        AdKeys.MERGE_SHOP_POPUP_AD => isCompleteLog ? LogConstants.WATCH_FINISHED_MERGESHOP : LogConstants.WATCH_REWARD_MERGESHOP,
        AdKeys.MERCHANT_ORDER_AD => isCompleteLog ? LogConstants.WATCH_FINISHED_MERCHANT : LogConstants.WATCH_REWARD_MERCHANT,
        _ => -1,
    };
}
