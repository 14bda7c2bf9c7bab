/*
 * Opens the window of the running season and replays the progress made since the player last saw
 * it. OnStart sets up theme, countdown and score bar, then LayTrack builds the track over the next
 * frames and only afterwards listens for signals. New points or a refresh signal lead to
 * SlideFromCurrentToFinalStage, which compares what was last shown with the present and starts
 * ShowProgress if they differ. The field _replay lets one replay run at a time, and progress made
 * meanwhile is found by the check at its end.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>The season: its way, its gifts, its pass. When it opens, it shows what has been reached since last time.</summary>
public sealed class GoldPassPopup : BrcBasePopup
{
    private const float SecondsToLook = 0.7f;
    private const float SideMargin = 42;

    [Inject] private readonly GoldPassManager _goldPassManager = null!;
    [Inject] private readonly GoldPassScoreController _scoreController = null!;
    [Inject] private readonly GoldPassThemeApplier _themeApplier = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>
    /// The last step on this player's way, which depends on whether the pass is shown. No replay
    /// goes beyond it.
    /// </summary>
    private int _endOfWay;
    private Routine? _replay;

    public Image Background { get; set; } = null!; // all of these are set by the template
    public SceneObject PassCardRoot { get; set; } = null!;
    public Image PassCardPicture { get; set; } = null!;
    public SeasonScoreBar ScoreBar { get; set; } = null!;
    public GoldPassPopupScrollView Track { get; set; } = null!;
    public ClockParts Countdown { get; set; } = null!;
    public VelButton InfoButton { get; set; } = null!;

    public override void OnOutsideClick() => OnEscapePressed();
    public override void OnEnterPressed() => Track.TakeFirstGift();

    public override void OnClose()
    {
        base.OnClose();
        _signalBus.Fire<GoldPassPopupClosedSignal>();
    }

    protected override void OnStart()
    {
        if (!_goldPassManager.IsEventActive() || _goldPassManager.CurrentGoldPassEventData is not { } season)
        {
            LogManager.sendLogErrorEvent("Event popup opened without an event.", LogPriority.NORMAL, "GoldPassEventPopup", "Start");
            CloseIfOpen();
            return;
        }

        InfoButton.Clicked.Add(() => PopupManager.Show<GoldPassInfoPopup>());
        ApplyThemeForGoldPassPopup(_goldPassManager.CurrentGoldPassTheme);
        Countdown.Count(_goldPassManager.GetRemainingTime());
        PassCardRoot.SetActive(_goldPassManager.ShowsPass);
        // Without the pass card the track takes the width of the window less a margin on both
        // sides: 1000 leaves 1000 - 84 = 916.
        if (!_goldPassManager.ShowsPass) Track.FillWidth(SideMargin, this.Rect().Rect.Width - (2 * SideMargin));
        _endOfWay = season.GetEndOfWay(_goldPassManager.ShowsPass);
        // Keeps the start within the way: if that ends at 20, a stored 25 becomes 20 and -1
        // becomes 0. Bar and track both start from this number.
        var shown = Math.Clamp(_goldPassManager.GetLastShownStage(), 0, _endOfWay);
        ScoreBar.Init(season, _endOfWay, shown, _scoreController.GetLastShownScore());
        StartRoutine(LayTrack(season, shown));
    }

    /// <summary>In the next frames: the one in which the window is built has enough to do.</summary>
    private IEnumerator LayTrack(GoldPassEventData season, int shown)
    {
        yield return null;
        Track.Begin(season, shown);
        yield return null;
        Track.Lay();
        // Listening starts after Begin and Lay because the handlers need the context and the steps
        // that these set up. The call at the end of this routine covers whatever was gained
        // before.
        Listen<GoldPassEventRefreshUISignal>(SlideFromCurrentToFinalStage);
        Listen<GoldPassEventTicketActivatedSignal>(Track.Refresh);
        Listen<DelayedInventoryUpdatedSignal>(signal => // people go on with their work
        {
            if (signal.HasItem(ExchangeType.Score, ScoreType.GoldPassEventScore)) SlideFromCurrentToFinalStage();
        });
        SlideFromCurrentToFinalStage();
    }

    private void ApplyThemeForGoldPassPopup(GoldPassThemeData? theme)
    {
        GoldPassThemeApplier.SetScene(Background, theme?.GoldPassPopupThemeInfo.Background);
        GoldPassThemeApplier.SetScene(PassCardPicture, theme?.GoldPassPopupThemeInfo.PassCard);
        _themeApplier.SetToken(ScoreBar.Token);
        GoldPassThemeApplier.SetFrame(this.Frame(), theme);
    }

    private void SlideFromCurrentToFinalStage()
    {
        if (_replay != null || IsClosing || !_goldPassManager.IsEventActive()) return; // a replay looks again at its end
        // Read before UpdateLastShownStage, as the replay has to know where the player last stood.
        var (stage, score) = (Math.Max(0, _goldPassManager.GetLastShownStage()), _scoreController.GetLastShownScore());
        _goldPassManager.UpdateLastShownStage();
        var (newStage, newScore) = (Math.Min(_goldPassManager.GetStage(), _endOfWay), _scoreController.GetStageScore());
        // Nothing to play if the end had already been shown or nothing has changed. Going from
        // step 3 with 40 points to step 3 with 70 still starts a replay, but no step is completed
        // in it.
        if (stage >= _endOfWay || (stage, score) == (newStage, newScore)) return;
        _replay = StartRoutine(ShowProgress(newStage, newScore));
    }

    /// <summary>
    /// Each animation hands back its length in seconds, and waiting that long keeps them in order.
    /// </summary>
    private IEnumerator ShowProgress(int newStage, int newScore)
    {
        yield return Wait.Seconds(SecondsToLook);
        yield return Wait.Seconds(ScoreBar.FlyIn(Transform.Position));
        SoundManager.PlaySoundIfExists("goldPassTokenOnArrive");
        if (newStage > Track.ShownStage)
        {
            yield return Wait.Seconds(ScoreBar.FillUp());
            // PlayStageCompleteAnimation raises ShownStage itself, which ends the loop. From step
            // 3 to step 5 the bar fills up once, steps 4 and 5 are played in turn, and the bar
            // then moves to the score within step 5.
            while (Track.ShownStage < newStage)
            {
                SoundManager.PlaySoundIfExists("goldPassStepReach");
                yield return Wait.Seconds(Track.PlayStageCompleteAnimation(Track.ShownStage + 1));
            }
        }

        ScoreBar.ProgressScoreSlider(newStage, newScore);
        Track.Refresh();
        // Has to be cleared before the next check, which returns at once while a replay is set.
        _replay = null;
        SlideFromCurrentToFinalStage();
    }
}
