using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Core.Stability;
using BrindleCove.Framework.Program.Device;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Analytics;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Devices;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Gifts;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Messages;
using BrindleCove.Game.Moments;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.SeasonPass;
using BrindleCove.Game.Social;
using BrindleCove.Game.Tournaments;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>Waits for what the main scene needs, puts the player on his island and lets him play.</summary>
public sealed class MainSceneLoader : Component
{
    private const string LockName = nameof(MainSceneLoader);
    private const string WaitStep = "wait";
    private const int SupportPriority = 100;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly FPSLimitManager _fpsLimitManager = null!;
    [Inject] private readonly ScreenTimeoutManager _screenTimeoutManager = null!;
    [Inject] private readonly ISessionAnalyticsManager _sessionAnalyticsManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly IMapSideQuestManager _mapSideQuestManager = null!;
    [Inject] private readonly IEnergyCapacityManager _energyCapacityManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly IDecorationManager _decorationManager = null!;
    [Inject] private readonly ITournamentManager _tournamentManager = null!;
    [Inject] private readonly List<IOnlineEventHandler> _leaderboardManagers = [];
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly IComebackManager _comebackManager = null!;
    [Inject] private readonly IDailyGiftManager _dailyGiftManager = null!;
    [Inject] private readonly IGoldPassManager _goldPassManager = null!;
    [Inject] private readonly IUnsupportedDeviceManager _unsupportedDeviceManager = null!;
    [Inject] private readonly IVendorAutoLoginHelper _vendorAutoLoginHelper = null!;
    [Inject] private readonly VersionReminder _versionReminder = null!;

    private readonly ProgressTracker _progressTracker = new("MainScene");
    private bool _isLoadingComplete;

    public bool IsLoadingComplete() => _isLoadingComplete;

    protected override void OnStart()
    {
        _hudController.AddInteractableLockToAll(LockName);
        _hudController.AddHideLockToAll(LockName); // or the counters would stand on the loading screen
        _hudController.SetHiddenAll();
        _signalBus.Subscribe<LoadingSceneAnimationFinishedSignal>(OnLoadingSceneAnimationFinish);
        _screenTimeoutManager.SetScreenTimeout();
        _popupManager.AddQueueLock(LockName);
        App.TargetFrameRate = _fpsLimitManager.GetFPSLimit();
        var fromPreloader = Scenes.Active.Name == SceneNames.Preloader;
        if (fromPreloader) _progressTracker.BroadcastToSignalBus(_signalBus);
        _progressTracker.AddProgress(WaitStep, 1);
        StartRoutine(FinishLoad(fromPreloader));
    }

    protected override void OnDestroy()
    {
        _signalBus.TryUnsubscribe<LoadingSceneAnimationFinishedSignal>(OnLoadingSceneAnimationFinish);
        _messageManager.StopMessageSync();
    }

    private IEnumerator FinishLoad(bool fromPreloader)
    {
        yield return PrepareIsland();
        yield return PrepareEvents();
        _messageManager.StartMessageSync();
        _signalBus.Fire<MainSceneReadySignal>();

        while (Scenes.IsLoaded(SceneNames.Preloader)) yield return null;
        _hudController.RemoveHideLockFromAll(LockName);
        _sessionAnalyticsManager.SetScreenName(SceneNames.Main);
        StabilityService.SetKeyValue("Screen", SceneNames.Main, save: true);
        if (fromPreloader) yield return GreetPlayer();

        _tournamentManager.RefreshTournaments();
        _hudController.RemoveInteractableLockFromAll(LockName);
        _isLoadingComplete = true;
        _signalBus.Fire(new MainSceneVisibleSignal(_mapLoadManager.GetActiveMapIndex() ?? ""));
    }

    private IEnumerator PrepareIsland()
    {
        yield return WaitFor(_expeditionManager);
        yield return WaitFor(_storyQuestManager);
        yield return WaitFor(_mapSideQuestManager);
        _progressTracker.UpdateProgress(WaitStep, 0.3f);
        yield return _expeditionManager.LoadInitial();
        _progressTracker.UpdateProgress(WaitStep, 0.9f);
        _expeditionManager.FixWrongExpeditionStates();
        _expeditionManager.CheckCompletedQuestCutscenesForMapActivations();
        _mapSideQuestManager.FixMapSideQuestActivationStatusOfMaps();
        _storyQuestManager.CheckNewQuests();
    }

    private IEnumerator PrepareEvents()
    {
        yield return WaitFor(_energyCapacityManager);
        yield return WaitFor(_buffManager);
        _energyCapacityManager.FixMaxEnergy(_buffManager);
        yield return WaitFor(_tournamentManager);
        foreach (var leaderboard in _leaderboardManagers) yield return WaitFor(leaderboard);
        _tournamentManager.CheckUnSyncScores();
        yield return WaitFor(_decorationManager);
        yield return WaitFor(_configurationManager);
    }

    /// <summary>What the player is told first. The windows open after the fade, by their priority.</summary>
    private IEnumerator GreetPlayer()
    {
        _versionReminder.CheckMaxVersion();
        CheckSupportMessages();
        var skipRewards = _comebackManager.IsIgnoreRewardPopups();
        _comebackManager.AskForComebackReward();
        _dailyGiftManager.AskForDailyGift();
        _goldPassManager.CheckEventFinishPopupForAll(skipRewards);
        _tournamentManager.CheckInitialFinalization(skipRewards);
        yield return WaitFor(_unsupportedDeviceManager);
        if (_unsupportedDeviceManager.IsDeviceUnsupported()) _popupManager.Queue(new PopupData("UnsupportedDeviceWarningPopup"));
        _vendorAutoLoginHelper.TryLogin();
    }

    private void CheckSupportMessages()
    {
        foreach (var message in _messageManager.GetSupportMessages())
            _popupManager.Queue(new PopupData("SupportPopup", "SupportPopup", SupportPriority, null, [message]));
    }

    private void OnLoadingSceneAnimationFinish() => _popupManager.RemoveQueueLock(LockName);

    private static IEnumerator WaitFor(IService service)
    {
        while (!service.IsReady()) yield return null;
    }
}
