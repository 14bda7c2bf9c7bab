using System.Globalization;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Tools.Bot.Quests;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot.Hud;

/// <summary>The bar of the machine player: lets it play, faster and faster, and write its report.</summary>
public sealed class AutoPlayArea : HudAreaBaseComponent
{
    private const float MAX_TIME_SCALE = 18;
    private const float Step = 1.35f;
    private const float TurnsPerSecond = 0.4f;

    /// <summary>The buttons at the lower right. In a low window they take more of it.</summary>
    private const float RoomForButtons = 400;

    [Inject] private readonly AutoPlayManager _autoPlayManager = null!;
    [Inject] private readonly CheatManager _cheatManager = null!;
    [Inject] private readonly AutoPlayReportHandler _reportHandler = null!;
    [Inject] private readonly AutoPlayToolTipHandler _toolTipHandler = null!;
    [Inject] private readonly AutoPlayQuestHandler _questHandler = null!;
    [Inject] private readonly AutoPlayTaskController _taskController = null!;

    private float _currentTimeScale;
    private (string Tip, int Quest, QuestTaskModel? Task) _told = ("", -1, null);

    public SceneObject Content { get; set; } = null!; // all of these are set by the scene
    public Image PlayImage { get; set; } = null!;
    public Image PauseImage { get; set; } = null!;
    public Image StopImage { get; set; } = null!;
    public Image ScreenCaptureTick { get; set; } = null!;
    public Image RecordLogsTick { get; set; } = null!;
    public Button PlayStopButton { get; set; } = null!;
    public Button ScreenCaptureButton { get; set; } = null!;
    public Button RecordLogsButton { get; set; } = null!;
    public Button TimeScaleButton { get; set; } = null!;
    public Button ResetTimeScaleButton { get; set; } = null!;
    public Label TimeScaleText { get; set; } = null!;
    public Label TipText { get; set; } = null!;
    public Label TaskText { get; set; } = null!;
    public Transform Key { get; set; } = null!;

    private bool IsIdle => !_autoPlayManager.IsPlaying();

    /// <summary>
    /// Without access it stays hidden. When it goes, the machine player stops, and the clock runs as usual: nobody could see to that any
    /// more.
    /// </summary>
    public void Activate(bool isActive)
    {
        if (isActive && !_cheatManager.IsCheatAllowed(CheatTypes.IN_GAME_OVERLAY)) return;
        Content.SetActive(isActive);
        TakeRoom(isActive);
        if (isActive)
        {
            _autoPlayManager.LazyInit();
            return;
        }

        if (!IsIdle) _autoPlayManager.StopAutoPlay();
        ResetTimeScale();
    }

    public override void RefreshView()
    {
        PauseImage.Object.SetActive(_autoPlayManager.IsPaused());
        PlayImage.Object.SetActive(!_autoPlayManager.IsPaused() && IsIdle);
        StopImage.Object.SetActive(!_autoPlayManager.IsPaused() && !IsIdle);
        ScreenCaptureTick.Object.SetActive(_autoPlayManager.IsScreenCaptureAllowed);
        RecordLogsTick.Object.SetActive(_reportHandler.IsRecording);
        ScreenCaptureButton.Interactable = RecordLogsButton.Interactable = IsIdle;
        _currentTimeScale = Time.Scale;
        TimeScaleText.Text = string.Create(CultureInfo.InvariantCulture, $"x{_currentTimeScale}");
    }

    public void ResetTimeScale() => SetTimeScale(1);

    protected override void OnStart()
    {
        Activate(false);
        base.OnStart();
        PlayStopButton.Clicked.Add(OnPlayStopButtonClicked);
        ScreenCaptureButton.Clicked.Add(OnScreenCaptureButtonClicked);
        RecordLogsButton.Clicked.Add(OnRecordLogsButtonClicked);
        TimeScaleButton.Clicked.Add(OnTimeScaleButtonClicked);
        ResetTimeScaleButton.Clicked.Add(ResetTimeScale);
        Listen<AutoPlayStartedSignal>(RefreshView);
        Listen<AutoPlayPausedSignal>(RefreshView);
        Listen<AutoPlayStoppedSignal>(RefreshView);
    }

    protected override void OnUpdate()
    {
        if (!Content.ActiveSelf) return;
        if (!_cheatManager.IsCheatAllowed(CheatTypes.IN_GAME_OVERLAY))
        {
            Activate(false); // somebody wants to see the game as players see it
            return;
        }

        StandBesideButtons();
        if (Time.Scale != _currentTimeScale) RefreshView(); // cheats set it, too
        var news = (_toolTipHandler.LastTip, _questHandler.CurrentQuestId, _taskController.ActiveTask);
        if (news != _told) Tell(news);

        // Seen from the side, a key that turns grows narrow and wide again.
        if (!IsIdle) Key.LocalScale = new(MathF.Cos((float)(Time.Now * TurnsPerSecond % 1) * MathF.Tau), 1, 1);
    }

    private void Tell((string Tip, int Quest, QuestTaskModel? Task) news)
    {
        _told = news;
        var tip = news.Tip.Split('\n');
        if (tip[0] != "") TipText.Text = tip[0];
        TaskText.Text = news.Quest < 0 ? tip.ElementAtOrDefault(1) ?? ""
            : string.Create(CultureInfo.InvariantCulture, $"Quest {news.Quest}{(news.Task is { } task ? ", " + task.TaskInfo.Type : "")}");
    }

    /// <summary>Windows and scenes hide the rest of the screen, but it plays on. While it is away, nobody has to leave it room.</summary>
    private void TakeRoom(bool isActive)
    {
        if (isActive)
        {
            StandBesideButtons();
            Transform.MoveToFront(); // a narrow window pushes it onto the chest in the corner
            HideLockBin.Remove(nameof(AutoPlayArea));
            SetShown();
            ShowLockBin.Add(nameof(AutoPlayArea));
            return;
        }

        ShowLockBin.Remove(nameof(AutoPlayArea));
        SetHidden();
        HideLockBin.Add(nameof(AutoPlayArea));
    }

    private void StandBesideButtons()
    {
        var bar = this.Rect();
        var free = (((RectTransform)bar.Parent!).Rect.Size.X / 2) - RoomForButtons - (bar.Rect.Size.X / 2);
        bar.AnchoredPosition = new(Math.Min(AutoPlayAreaScene.FromMiddle, free), bar.AnchoredPosition.Y);
    }

    private void OnPlayStopButtonClicked()
    {
        if (IsIdle) _autoPlayManager.StartAutoPlay();
        else _autoPlayManager.StopAutoPlay();
        RefreshView();
    }

    private void OnTimeScaleButtonClicked() => SetTimeScale(Math.Clamp(MathF.Ceiling(Time.Scale * Step), 1, MAX_TIME_SCALE));

    private void OnRecordLogsButtonClicked()
    {
        if (_reportHandler.IsRecording) _reportHandler.StopRecording();
        else _reportHandler.StartRecording();
        RefreshView();
    }

    /// <summary>Nobody has said what it would take pictures of.</summary>
    private static void OnScreenCaptureButtonClicked() { }

    private void SetTimeScale(float scale)
    {
        Time.Scale = scale;
        RefreshView();
    }
}
