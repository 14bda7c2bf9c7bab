/*
 * Takes the main scene from its first frame to the moment the player may act. OnStart locks the
 * HUD and the popup queue and starts FinishLoad, which waits for the services, loads the island,
 * prepares the features and then waits until the preloader is gone. After that the HUD appears,
 * the greetings run if the player came through the preloader, and only then are the buttons
 * unlocked. The popup queue follows its own path: it opens with the signal that the loading
 * animation has finished.
 */
using System.Collections;
using BrindleCove.Framework.Program.Device;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Analytics.Sessions;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>Waits for what the main scene needs, puts the player on their island and lets them play.</summary>
public sealed class MainSceneLoader : Component, ILoadingScreen
{
    /// <summary>The name under which it reports its progress.</summary>
    internal const string Tracker = "MainScene";

    /// <summary>
    /// Each lock is removed under the name it was added with, so both sides must use this constant.
    /// </summary>
    private const string LockName = nameof(MainSceneLoader);
    private const string WaitStep = "wait";

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly FPSLimitManager _FPSLimitManager = null!;
    [Inject] private readonly ISessionAnalyticsManager _sessionAnalyticsManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly IMapSideQuestManager _mapSideQuestManager = null!;
    /// <summary>
    /// Waited for after the three managers above, and prepared once they are all ready.
    /// </summary>
    [Inject] private readonly List<INeededForPlay> _needed = [];
    [Inject] private readonly List<IGreeting> _greetings = [];

    private readonly ProgressTracker _progressTracker = new(Tracker);
    private bool _isLoadingComplete;

    /// <summary>Nobody gets to the island before all of them are Ready.</summary>
    public IReadOnlyList<IService> Needed => [_expeditionManager, _storyQuestManager, _mapSideQuestManager, .. _needed];

    /// <summary>
    /// True only while everything is prepared and the preloader scene is still loaded.
    /// </summary>
    public bool AwaitsPlayer { get; private set; }
    public bool IsLoadingComplete() => _isLoadingComplete;

    protected override void OnStart()
    {
        DisableHud();
        LoadCommon();
        // Read now, because FinishLoad needs the answer after the preloader has been unloaded.
        var fromPreloader = Scenes.Active.Name == SceneNames.Preloader;
        if (fromPreloader) LoadFromPreloader();
        _progressTracker.AddProgress(WaitStep, 1);
        StartRoutine(FinishLoad(fromPreloader));
    }

    private void DisableHud()
    {
        // Two locks, since they end at different times: the HUD is shown before the greetings and
        // can be used only after them.
        _hudController.AddInteractableLockToAll(LockName);
        _hudController.AddHideLockToAll(LockName); // or the counters would stand on the loading screen
        _hudController.SetHiddenAll();
    }

    private void EnableHud() => _hudController.RemoveInteractableLockFromAll(LockName);

    private void LoadCommon()
    {
        Listen<LoadingSceneAnimationFinishedSignal>(OnLoadingSceneAnimationFinish);
        // Windows queued while loading, also by a greeting, wait until the loading animation has
        // ended.
        _popupManager.AddQueueLock(LockName);
        App.TargetFrameRate = _FPSLimitManager.GetFPSLimit();
    }

    private void OnLoadingSceneAnimationFinish() => _popupManager.RemoveQueueLock(LockName);

    /// <summary>Its bar shows how far this is.</summary>
    private void LoadFromPreloader() => _progressTracker.BroadcastToSignalBus(_signalBus);

    /// <summary>
    /// The order counts: the ready signal is fired once island and features are prepared, the
    /// visible signal once the player can act.
    /// </summary>
    private IEnumerator FinishLoad(bool fromPreloader)
    {
        yield return PrepareIsland();
        yield return PrepareFeatures();
        _signalBus.Fire<MainSceneReadySignal>();

        // Without a preloader the loop ends at once and no frame passes here.
        AwaitsPlayer = true;
        while (Scenes.IsLoaded(SceneNames.Preloader)) yield return null;
        AwaitsPlayer = false;
        _hudController.RemoveHideLockFromAll(LockName);
        _sessionAnalyticsManager.SetScreenName(SceneNames.Main);
        if (fromPreloader) yield return GreetPlayer();

        EnableHud();
        // Set before the signal, so that a listener who asks IsLoadingComplete gets true. The back
        // button is ignored until then.
        _isLoadingComplete = true;
        _signalBus.Fire(new MainSceneVisibleSignal(_mapLoadManager.GetActiveMapIndex() ?? ""));
    }

    /// <summary>
    /// The three managers must be ready before the island is loaded, and the checks of quests and
    /// expeditions come after it, when there is a map to check.
    /// </summary>
    private IEnumerator PrepareIsland()
    {
        yield return _expeditionManager.WaitForReady(null);
        yield return _storyQuestManager.WaitForReady(null);
        yield return _mapSideQuestManager.WaitForReady(null);
        _progressTracker.UpdateProgress(WaitStep, 0.3f);
        yield return _expeditionManager.LoadInitial();
        _progressTracker.UpdateProgress(WaitStep, 0.9f);
        // No yield lies between these four calls, so no frame shows a state that is only half
        // corrected.
        _expeditionManager.FixWrongExpeditionStates();
        _expeditionManager.CheckCompletedQuestCutscenesForMapActivations();
        _mapSideQuestManager.FixMapSideQuestActivationStatusOfMaps();
        _storyQuestManager.CheckNewQuests();
    }

    private IEnumerator PrepareFeatures()
    {
        // Two loops, so that no feature is prepared while another is still getting ready.
        foreach (var feature in _needed) yield return feature.WaitForReady(null);
        foreach (var feature in _needed) feature.PrepareForPlay();
    }

    /// <summary>
    /// Greetings of equal order keep the order in which they were injected, since OrderBy is
    /// stable.
    /// </summary>
    private IEnumerator GreetPlayer()
    {
        foreach (var greeting in _greetings.OrderBy(greeting => greeting.Order))
        {
            // A greeting that is no service counts as ready. One that is a service is waited for,
            // and passed over if it ends in any other state.
            var state = ServiceState.Ready;
            if (greeting is IService service) yield return service.WaitForTerminalState(ended => state = ended);
            if (state == ServiceState.Ready) Greet(greeting);
        }
    }

    /// <summary>The player gets to their island even if somebody can't say hello.</summary>
    private static void Greet(IGreeting greeting)
    {
        // An exception that got out would end the FinishLoad routine, and the HUD would stay
        // locked. Here it is logged, and the next greeting follows.
        try
        {
            greeting.Greet();
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent("A greeting failed", LogPriority.HIGH, greeting.GetType().Name, nameof(Greet), e.GetExtra());
        }
    }
}
