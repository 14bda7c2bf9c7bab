/*
 * Brings a start from the loading screen to the island: it waits for the services, loads the game
 * context and the main scene additively, then offers "Play" or goes in by itself. Load runs as a
 * routine from OnStart, while callbacks for login, data and assets report their steps to one
 * ProgressTracker, which ProgressUpdate polls to move the bar. Load ends with the main scene
 * active but not yet ready. MainSceneReadySignal takes over from there, through OnMainSceneReady
 * and OfferPlay to OnPlayButtonClicked, where the fade begins.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.SoftReset;
using BrindleCove.Framework.Program.Consent;
using BrindleCove.Framework.Program.Device;
using BrindleCove.Framework.Ui.Badges;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.SoftReset;
using BrindleCove.Game.Analytics;
using BrindleCove.Game.Analytics.Sessions;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Start.MainScene;

namespace BrindleCove.Game.Start.Preloading;

/// <summary>Loads the main scene behind the loading screen, offers the way in and fades into the map.</summary>
public sealed class PreloaderSceneLoader : Component
{
    /// <summary>
    /// The bar starts at this share, and real progress is spread over the rest: 0.5 becomes 0.5 *
    /// 0.85 + 0.15 = 0.575.
    /// </summary>
    private const float FirstShare = 0.15f;
    /// <summary>
    /// Pause between two looks at the progress, and also the length of the last move to the full
    /// bar.
    /// </summary>
    private const float BarSeconds = 0.16f;
    /// <summary>
    /// Share of the bar covered in a second, so a gap of 0.1 takes 0.4 seconds.
    /// </summary>
    private const float BarSpeed = 0.25f;
    private const float FadeSeconds = 0.75f;
    private const float QuickFadeSeconds = 0.15f;
    private const float ActivationProgress = 0.9f;

    /// <summary>Each island needs them, and they take longest to read.</summary>
    private static readonly string[] LargeAtlases = [MapItemBuilder.WorldAtlas, CharacterFigureManager.Bundle];

    /// <summary>
    /// Static, so that it outlives this component: GoStraightIn sets it before the next start, and
    /// OfferPlay uses it up.
    /// </summary>
    private static readonly PerGame<bool> IsStraightWay = new();

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly AssetBundleManager _assetBundleManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly ISessionAnalyticsManager _sessionAnalyticsManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly BadgeManager _badgeManager = null!;
    [Inject] private readonly LogExtraHandler _logExtraHandler = null!;
    [Inject] private readonly APTunerManager _apTunerManager = null!;
    [Inject] private readonly PreloaderView _view = null!;
    [Inject] private readonly TitlePlayer _player = null!;
    [Inject] private readonly IslandEntrance _entrance = null!;
    [Inject] private readonly LoadingReport _report = null!;
    [Inject] private readonly ConnectionRequiredStop _stop = null!;
    [Inject] private readonly DamagedGameStop _damagedGameStop = null!;

    private readonly ProgressTracker _progressTracker = new("Preloader");
    private Routine? _barRoutine;
    /// <summary>
    /// From 0 on, a running download drives the bar instead of the step tracker. Below 0 there is
    /// none.
    /// </summary>
    private float _downloadingProgress = -1;

    /// <summary>Something still gets ready. A window may ask the player something meanwhile.</summary>
    private bool _isUnderWay;
    /// <summary>
    /// Together with the next flag it marks the time in which PreloaderBackButtonListener lets
    /// Escape through: loading is complete and "Play" not yet clicked.
    /// </summary>
    private bool _isLoadingComplete;
    private bool _isPlayButtonClicked;
    /// <summary>
    /// Read at the click, so a quicker fade has to be set before OnPlayButtonClicked is called.
    /// </summary>
    private float _fadeSeconds = FadeSeconds;

    /// <summary>The next start within this process leads to the island without asking: whoever has begun it wants to be there.</summary>
    public static void GoStraightIn() => IsStraightWay.Value = true;

    public bool IsLoadingComplete() => _isLoadingComplete;
    public bool IsPlayButtonClicked() => _isPlayButtonClicked;

    protected override void OnCreate()
    {
        // The parent stays off until ShowButtons. TitlePlayer can therefore switch its own two
        // buttons on or off earlier without their being seen.
        _view.ButtonsParent.SetActive(false);
        _view.PlayButton.Object.SetActive(false);
        _view.SaveProgressButton.Object.SetActive(false);
        _view.PlayerButton.Object.SetActive(false);
    }

    protected override void OnStart() => StartRoutine(Load());

    protected override void OnApplicationPause(bool paused)
    {
        if (paused)
        {
            _report.PauseCount++;
            TimerHelper.StartTimer(LoadingReport.PauseDuration);
        }
        else TimerHelper.EndTimer(LoadingReport.PauseDuration);
    }

    protected override void OnDestroy()
    {
        // These three events are static and would otherwise keep calling into a destroyed
        // component. Whatever PrepareParameters adds to them must be taken off here.
        DataManager.OnDataError -= OnDataError;
        DataManager.OnLocalReady -= OnDataLocalReady;
        JsonSupport.FileWaitEvent -= OnFileWait;
    }

    private IEnumerator Load()
    {
        TimerHelper.StartTimer(LoadingReport.TotalDuration);
        TimerHelper.StartTimer(LoadingReport.Login);
        TimerHelper.StartTimer(LoadingReport.Data);
        PreloaderProgress.AddSteps(_progressTracker);
        // May start before PrepareParameters has set the first value of the bar, because the
        // routine waits before it reads anything.
        _barRoutine = StartRoutine(ProgressUpdate());
        TimerHelper.StartTimer("PrepareParameters");
        PrepareParameters();
        TimerHelper.EndTimer("PrepareParameters");
        if (!DiskUtils.AllocateBufferFile())
        {
            // The player is told by whoever looks after the disk.
            EndHurry();
            _barRoutine.Stop();
            _view.HideBar();
            yield break;
        }

        // Must be set before the waits below: a failure reported by one of them clears it through
        // EndHurry, and setting it later would undo that.
        _isUnderWay = true;
        Listen<ConsentSignal>(OnConsentChanged); // it brings back the bar, so not where nothing loads
        // The three waits run side by side and end in callbacks. Load itself goes on without them.
        StartRoutine(_userManager.WaitForTerminalState(OnWispTerminalState));
        StartRoutine(_dataManager.WaitForActivation(OnDataManagerReady));
        StartRoutine(_configurationManager.WaitForActivation(OnConfigurationManagerReady));
        while (!_assetBundleManager.IsReady()) yield return null;
        // Needs the bundle manager to be ready, and comes before the wait for the managers so that
        // reading uses that time.
        Assets.ReadAhead(LargeAtlases);
        // The container needs no preparation, but the report has a line for it.
        TimerHelper.StartTimer(LoadingReport.Injection);
        TimerHelper.EndTimer(LoadingReport.Injection);
        _progressTracker.UpdateProgress(PreloaderProgress.Injection, 1);
        // WaitAllManagers ends only when these three are ready, so the watch has to run beside it
        // and not after it.
        StartRoutine(_damagedGameStop.Watch([_configurationManager, _timerManager, _apTunerManager]));
        yield return WaitAllManagers();
        yield return LoadMainScene();
    }

    private IEnumerator WaitAllManagers()
    {
        // The main scene asks for settings at once, and its errors would lie over the notice that they are missing.
        while (!_configurationManager.IsReady() || !_timerManager.IsReady() || !_apTunerManager.IsReady()) yield return null;
    }

    private void PrepareParameters()
    {
        LogManager.SetVelLogReasonCodes(LogCommonCodes.VelReasonCodes);
        _sessionAnalyticsManager.SetScreenName("Preloader");
        DataManager.OnDataError += OnDataError;
        DataManager.OnLocalReady += OnDataLocalReady;
        JsonSupport.FileWaitEvent += OnFileWait;
        // Set directly, without a movement, so the bar never shows less than its first share.
        _view.Value = FirstShare;
        _view.PlayButton.Clicked.Add(OnPlayButtonClicked);
        Listen<AssetBundleManager.StatusInfo>(OnAssetStatusUpdated);
        Listen<MainSceneReadySignal>(OnMainSceneReady);
        Listen<PopupStateChangeSignal>(signal => OnWindowChanged(isOpen: signal.PopupData != null));
    }

    private static SceneLoad LoadGameContext() => Scenes.Load(SceneNames.GameContext, LoadMode.Additive);

    private IEnumerator LoadMainScene()
    {
        var recording = _apTunerManager.StartRecordingLoadingEvent(3); // the main scene's place among the scenes
        var all = _apTunerManager.StartRecordingLoadingGroup();
        // Loaded to the end before the main scene is even requested.
        yield return LoadGameContext();
        TimerHelper.StartTimer(LoadingReport.MainScene, "LoadScene");
        var load = Scenes.Load(SceneNames.Main, LoadMode.Additive);
        // Activation is held back until the load has reached ActivationProgress. The loop below
        // must keep running to release it, or the load would not be done.
        load.AllowActivation = false;
        while (!load.IsDone)
        {
            _progressTracker.UpdateProgress(PreloaderProgress.MainSceneLoad, load.Progress);
            // The "|=" keeps the permission once it is given: at 0.89 it is still false, from 0.9
            // on it stays true.
            load.AllowActivation |= load.Progress >= ActivationProgress;
            yield return null;
        }

        // The loop may leave before it has reported a full load, so the step is closed here.
        _progressTracker.UpdateProgress(PreloaderProgress.MainSceneLoad, 1);
        TimerHelper.EndTimer(LoadingReport.MainScene, "LoadScene");
        TimerHelper.StartTimer(LoadingReport.MainScene, "ActivateScene");
        // First throws if no loaded scene has this name, so this can only follow a finished load.
        // The context of the scene is looked up below for the same reason.
        Scenes.Active = Scenes.AllLoaded.First(scene => scene.Name == SceneNames.Main);
        IslandEntrance.Hide();
        StartRoutine(_damagedGameStop.Watch(Contexts.Of(SceneNames.Main).Resolve<MainSceneLoader>().Needed));
        Listen<ProgressTracker>(OnProgressUpdated);
        TimerHelper.EndTimer(LoadingReport.MainScene, "ActivateScene");
        // Ended in OnMainSceneReady, not here: this routine does not wait for the scene to become
        // ready.
        TimerHelper.StartTimer(LoadingReport.MainScene, "WaitReady");
        _apTunerManager.StopRecordingLoadingEvent(recording);
        _apTunerManager.StopRecordingLoadingGroup(all);
    }

    /// <summary>Who is asked something takes their time.</summary>
    private void OnWindowChanged(bool isOpen)
    {
        // A closed window restores the hurry only while something still loads and nothing else
        // covers the screen.
        App.IsInHurry = _isUnderWay && !isOpen && !PopupManager.IsCovered;
        // After the click on "Play" the buttons stay away, even when a window closes.
        _view.MakeWay(isOpen || _isPlayButtonClicked);
    }

    /// <summary>The island is there, or will never be.</summary>
    private void EndHurry() => _isUnderWay = App.IsInHurry = false;

    private IEnumerator ProgressUpdate()
    {
        // Has no end of its own. It runs until _barRoutine is stopped.
        while (true)
        {
            yield return Wait.Seconds(BarSeconds);
            var progress = _downloadingProgress >= 0 ? _downloadingProgress : _progressTracker.GetProgress();
            var target = (progress * (1 - FirstShare)) + FirstShare;
            // Progress can fall, as when a download takes over: from 0.4 the bar drops at once to
            // 0.15. Without this the duration below would be negative.
            if (_view.Value > target) _view.Value = target;
            // Each move replaces the one before, so a long one is cut off after BarSeconds and
            // aimed anew.
            _view.MoveTo(target, (target - _view.Value) / BarSpeed);
        }
    }

    private void OnWispTerminalState(ServiceState state)
    {
        if (state == ServiceState.Ready)
        {
            TimerHelper.EndTimer(LoadingReport.Login);
            _report.NoteLogin();
            // Players find it where they write to us
            if (_userManager.GetUserType() != UserType.Player) _view.wispId.Text = _userManager.GetWispAppUID();
            _view.AppVersion.Text = App.Version;
            _progressTracker.UpdateProgress(PreloaderProgress.User, 1);
        }
        else if (state == ServiceState.Failed)
        {
            EndHurry();
            // The order matters: an open notice is enough, then come the ban and the opt-out, and
            // a connection problem is named only when neither applies.
            if (_popupManager.IsOpen<BannedPopup>() || _popupManager.IsOpen<OptOutPopup>()) return; // the backend has just said so
            if (_userManager.IsLocalUserBanned()) _popupManager.Show<BannedPopup>();
            else if (_userManager.IsUserOptOut()) _popupManager.Show<OptOutPopup>();
            else _stop.Show("Preloader.ConnectionRequired", "WispFailed", nameof(OnWispTerminalState));
        }
    }

    private void OnDataManagerReady()
    {
        TimerHelper.EndTimer(LoadingReport.Data);
        _report.NoteData();
        _progressTracker.UpdateProgress(PreloaderProgress.Data, 1);
    }

    private void OnConfigurationManagerReady() => _logExtraHandler.SettingVersionCode = _configurationManager.GetSettingCollectionVersion();
    private void OnDataLocalReady() => _report.IsDataLocalReady = true;

    private void OnDataError(DataErrorType type)
    {
        EndHurry();
        // Three kinds of error pass their name on to the stop, the others pass null.
        var isLogged = type is DataErrorType.ServerUpdaterFailed or DataErrorType.Local or DataErrorType.LocalUpdaterFailed;
        _stop.Show("Preloader.OnDataError", isLogged ? type.ToString() : null, nameof(OnDataError));
    }

    private void OnFileWait(bool isWaiting)
    {
        _view.LoadingText.Object.SetActive(isWaiting && _isUnderWay);
        if (isWaiting) _view.LoadingText.SetLocalizationTextKey("preloader.ui.filewait");
    }

    private void OnConsentChanged(ConsentSignal signal)
    {
        _view.MakeWayForWelcome(!signal.IsConsentGiven);
        if (signal.IsConsentGiven) TimerHelper.EndTimer(LoadingReport.ConsentDuration);
        else TimerHelper.StartTimer(LoadingReport.ConsentDuration);
    }

    private void OnProgressUpdated(ProgressTracker tracker)
    {
        // Trackers with other names arrive here too, and must not move this step.
        if (tracker.TrackerName == MainSceneLoader.Tracker)
            _progressTracker.UpdateProgress(PreloaderProgress.MainSceneWait, tracker.GetProgress());
    }

    private void OnAssetStatusUpdated(AssetBundleManager.StatusInfo status)
    {
        if (status.State == AssetBundleManagerState.Ready)
        {
            // Gives the bar back to the step tracker.
            _downloadingProgress = -1;
            _view.LoadingText.Object.SetActive(false);
            if (_dataManager.IsReady() && _levelManager.GetLevel() <= 1) LogManager.LogAction(LogConstants.BUNDLE_SYSTEM_READY_LVL1);
        }
        else if (status.State == AssetBundleManagerState.Error)
        {
            EndHurry();
            _stop.Show("Preloader.OnAssetStatusUpdated", "AssetBundleError", nameof(OnAssetStatusUpdated));
        }
        else if (status.InitDownloadFileSize > 0)
        {
            // Takes over the bar. Half of 41 MB is 20.5, which the text shows as 21 of 41, as
            // PrettyBytes rounds up.
            _downloadingProgress = status.GetProgress();
            _view.LoadingText.Object.SetActive(true);
            _view.LoadingText.SetLocalizationTextKey(
                "preloader.ui.downloading", "DownloadedFileSize",
                PreloaderProgress.PrettyBytes(_downloadingProgress * status.InitDownloadFileSize),
                "ExpectedDownloadSize", PreloaderProgress.PrettyBytes(status.InitDownloadFileSize));
        }

        if (_logExtraHandler.BundleVersion == "") _logExtraHandler.BundleVersion = status.DownloaderHash;
        if (_view.contentVersion.Text == "") _view.contentVersion.Text = status.ShownHash;
        _report.DownloadedFileSize = status.RealDownloadedFileSize;
        // Reached in each state, after an error too. The step already counts as 1 while assets are
        // updating, since the download then has the bar to itself.
        _progressTracker.UpdateProgress(PreloaderProgress.Bundles, PreloaderProgress.GetBundleTotalProgress(status.State));
    }

    private void OnMainSceneReady()
    {
        EndHurry();
        TimerHelper.EndTimer(LoadingReport.MainScene, "WaitReady");
        _progressTracker.UpdateProgress(PreloaderProgress.MainSceneWait, 1);
        // The timers have to end before the report is sent.
        TimerHelper.EndTimer(LoadingReport.TotalDuration);
        _report.Send();
        // Otherwise its next step would replace the move to the full bar in OfferPlay.
        _barRoutine?.Stop();
        StartRoutine(OfferPlay());
    }

    private IEnumerator OfferPlay()
    {
        // The flag is cleared at once, so it serves a single start. This way shows no buttons and
        // doesn't wait for the bar to fill.
        if (IsStraightWay.Value)
        {
            (IsStraightWay.Value, _isLoadingComplete, _fadeSeconds) = (false, true, QuickFadeSeconds);
            _view.HideBar();
            OnPlayButtonClicked();
            yield break;
        }

        var isReset = _badgeManager.HasBadge(SoftDataReset.SOFT_DATA_RESET_BADGE_KEY);
        var skipLevel = _configurationManager.GetIntConfiguration("Preloader.Skip.Play.Button.Level", -1);
        if (App.IsSeen) Pictures.ReadAhead();
        _view.MoveTo(1, BarSeconds);
        // Twice the length of the move, so the full bar stands for a moment before it is hidden.
        yield return Wait.Seconds(BarSeconds * 2);

        _sessionAnalyticsManager.SetScreenName("WaitingStart");
        _view.HideBar();
        _view.TipText.SetActive(false);
        _isLoadingComplete = true;
        // Before ShowButtons, so that the buttons beside "Play" are already right when their
        // parent appears.
        _player.Show();
        StartRoutine(_entrance.Prepare());
        // With a skip level of 5, level 5 goes straight in and level 4 gets the button. -1 turns
        // this off, and after a reset the button is shown at any level, as a window follows.
        if (skipLevel != -1 && _levelManager.GetLevel() >= skipLevel && !isReset) OnPlayButtonClicked();
        else _view.ShowButtons();
        if (!isReset) yield break;
        _popupManager.Show(new PopupData(
            nameof(SoftDataResetPopup), () => _badgeManager.ClearBadge(SoftDataReset.SOFT_DATA_RESET_BADGE_KEY)));
    }

    private void OnPlayButtonClicked()
    {
        // The button, the straight way and the skipped button all lead here, and the island must
        // be entered once.
        if (_isPlayButtonClicked) return;
        _isPlayButtonClicked = true;
        LogManager.LogAction(LogConstants.PRELOADER_PLAY_BUTTON_CLICK);
        if (_levelManager.GetLevel() == 1) LogManager.LogAction(LogConstants.PRELOADER_PLAY_BUTTON_CLICK_LVL1);
        _view.Buttons.Interactable = false;
        _view.Fade.Object.SetActive(true);
        _signalBus.Fire<PlayButtonClickedSignal>();
        StartRoutine(_entrance.Enter(_fadeSeconds));
    }
}
