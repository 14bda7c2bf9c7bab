using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Rewards.Peek;

namespace BrindleCove.Game.Economy.Rewards.Track;

/// <summary>
/// A bar with gifts on it. It shows how far the player is, moves on when they make progress, and opens what they have reached, one window
/// after the other. Whoever counts the progress pays the gifts; here they are only shown and handed over.
/// </summary>
public sealed class RewardBar : Component
{
    private const string REWARD_BAR_PROGRESS_CLOSE_LOCK_NAME = nameof(REWARD_BAR_PROGRESS_CLOSE_LOCK_NAME);
    private const string SHOW_REWARD_POPUPS_CLOSE_LOCK_NAME = nameof(SHOW_REWARD_POPUPS_CLOSE_LOCK_NAME);
    private const float CenterSeconds = 0.5f;
    private const float HintDelaySeconds = 0.15f;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly RewardSettler _rewardSettler = null!;

    private readonly Dictionary<int, RewardStop> _rewardContainersByProgress = [];
    private readonly List<Component> _marks = [];
    private readonly Queue<Action> _showRewardsQueue = [];
    private IReadOnlyList<RewardTrackTarget> _rewardsPerTarget = []; // this and the next five: set by Activate
    private TrackScale _scale = new([], IsEven: true);
    private StringLockBin _closeLockBin = new();
    private string _rewardTranslationKey = "";
    private ReachedGifts _gifts = new();
    private int _currentProgress;
    private float? _visibleLength;
    private int? _nextProgress; // while the bar moves there
    private bool _animatedPopupVisible;

    // Set by the template.
    public GoalBar ProgressSlider { get; set; } = null!;
    public RectTransform RewardContainersRoot { get; set; } = null!;
    public RectTransform FocusedRewardContainersRoot { get; set; } = null!;

    /// <summary>Only bars that may be longer than their window have one.</summary>
    public ScrollView? ScrollRect { get; set; }
    public ScrollArrows? Arrows { get; set; }
    public float SlideTweenDuration { get; set; } = 0.3f;

    /// <summary>See <see cref="TrackScale"/>. Bars with single steps also show a line for each.</summary>
    public bool IsEven { get; set; } = true;

    /// <summary>How much larger the last gift is than the others.</summary>
    public float LastScale { get; set; } = 1;

    /// <summary>Told when the player has taken everything they had reached.</summary>
    public Action? Claimed { get; set; }

    /// <summary>How far one page is, as a share of the way that can be scrolled; 0 if all of it is in sight.</summary>
    public float RewardTrackPageLength { get; private set; }

    private static Sprite Gift => Pictures.Icon("gift");

    /// <param name="closeLockBin">Holds the window open while the bar moves or gifts wait.</param>
    /// <param name="milestones">In any order.</param>
    /// <param name="progress">How far the player is.</param>
    /// <param name="rewardTranslationKey">The title of the windows.</param>
    /// <param name="gifts">To which the rewards are added before the bar moves on.</param>
    public void Activate(
        StringLockBin closeLockBin, IEnumerable<RewardTrackTarget> milestones, int progress, string rewardTranslationKey,
        ReachedGifts gifts)
    {
        if (_nextProgress is { } reached) Arrive(reached); // the track begins anew, and what was reached on the old one is still theirs
        (_closeLockBin, _rewardTranslationKey, _gifts) = (closeLockBin, rewardTranslationKey, gifts);
        _rewardsPerTarget = [.. milestones.OrderBy(milestone => milestone.Target)];
        _scale = new([.. _rewardsPerTarget.Select(milestone => milestone.Target)], IsEven);
        _currentProgress = progress;
        FitTrack();
        ProgressSlider.Set(_scale.PlaceOf(progress));
        Clear();
        if (!IsEven) AddLines();
        foreach (var milestone in _rewardsPerTarget) AddStop(milestone);
        ShowTargets();
        HoldRow();
        if (RewardTrackPageLength > 0 && NextOf(progress) is { } next)
            ScrollRect!.BringIntoView(_rewardContainersByProgress[next.Target].Rect());
    }

    /// <summary>Moves on, and opens what has been reached.</summary>
    public void OnProgress(int progress)
    {
        if (progress == _currentProgress) return;
        _closeLockBin.Add(REWARD_BAR_PROGRESS_CLOSE_LOCK_NAME);
        _nextProgress = progress;
        ProgressSlider.MoveTo(_scale.PlaceOf(progress), SlideTweenDuration, () => Arrive(progress));
    }

    /// <summary>Its window closes, be it that somebody leads the player away: what isn't opened yet is theirs all the same.</summary>
    public void HandOverRest()
    {
        if (_gifts.TakeAll() is { Count: > 0 } left) _rewardSettler.Settle(left);
    }

    /// <summary>Shows the next gift in which there is some of this.</summary>
    public void ShowRewardHint(int type, int subType)
    {
        var next = _rewardsPerTarget.FirstOrDefault(
            milestone => milestone.Target > _currentProgress
                && milestone.Rewards.Exists(reward => reward.Type == type && reward.SubType == subType));
        if (next != null) StartRoutine(ShowHint(_rewardContainersByProgress[next.Target]));
    }

    protected override void OnEnable()
    {
        Listen<PeekableRewardShowSignal>(HoldRow);
        Listen<PeekableRewardHideSignal>(HoldRow);
    }

    private void Arrive(int progress)
    {
        var reached = _rewardsPerTarget.Where(milestone => milestone.Target > _currentProgress && milestone.Target <= progress).ToList();
        (_currentProgress, _nextProgress) = (progress, null);
        ShowTargets();
        if (reached.Count > 0) ShowRewards(reached);
        _closeLockBin.Remove(REWARD_BAR_PROGRESS_CLOSE_LOCK_NAME);
    }

    private void ShowRewards(List<RewardTrackTarget> reached)
    {
        _closeLockBin.Add(SHOW_REWARD_POPUPS_CLOSE_LOCK_NAME);
        if (_animatedPopupVisible) _showRewardsQueue.Enqueue(() => OpenRewards(reached));
        else OpenRewards(reached);
    }

    private void OpenRewards(List<RewardTrackTarget> reached)
    {
        _animatedPopupVisible = true;
        foreach (var milestone in reached) _rewardContainersByProgress[milestone.Target].SetClaimed();
        var last = _rewardContainersByProgress[reached[^1].Target];
        HoldRow();
        Center(last, () => _popupManager.Show(new AnimatedRewardPopupData
        {
            ChestSprite = Gift,
            TranslationKey = _rewardTranslationKey,
            Promises = [.. reached.SelectMany(_gifts.Take)],
            ChestAnimStartPos = new(last.Transform.Position.X, last.Transform.Position.Y),
            ChestWidthHeight = last.Peek.IconImage.RectTransform.Rect.Size,
            ComesByItself = true,
            OnRewardsClaimed = OnClaimed,
        }));
    }

    private void OnClaimed()
    {
        _animatedPopupVisible = false;
        if (_showRewardsQueue.TryDequeue(out var next))
        {
            next();
            return;
        }
        HoldRow();
        _closeLockBin.Remove(SHOW_REWARD_POPUPS_CLOSE_LOCK_NAME);
        Claimed?.Invoke();
    }

    /// <summary>It stands still while the player looks into a gift, or is handed what they have reached.</summary>
    private void HoldRow()
    {
        if (ScrollRect.IsAlive())
            ScrollRect.Enabled = !_animatedPopupVisible && !_rewardContainersByProgress.Values.Any(stop => stop.Peek.IsAway);
    }

    private IEnumerator ShowHint(RewardStop stop)
    {
        yield return null;
        if (_nextProgress != null) yield break;
        Center(stop, () => Tween.Delay(HintDelaySeconds, stop.Peek.ShowContainer).On(stop));
    }

    private void Center(RewardStop stop, Action onArrived)
    {
        if (ScrollRect?.Object.Get<ScrollRectEnsureVisible>() is { } centering && RewardTrackPageLength > 0)
            centering.CenterOnItem(stop.Rect(), CenterSeconds, onArrived);
        else onArrived();
    }

    /// <summary>The track is as long as its gifts need.</summary>
    private void FitTrack()
    {
        if (ScrollRect == null || _rewardsPerTarget.Count == 0) return;
        var perPage = _configurationManager.GetFloatConfiguration("EventPopup.RewardBar.RewardPerPage", 4);
        var ratio = _configurationManager.GetFloatConfiguration("EventPopup.RewardBar.SpaceRatioBetweenRewards", 0.3f);
        var (count, window) = (_rewardsPerTarget.Count, _visibleLength ??= ProgressSlider.Rect().Rect.Width);
        var width = Math.Max(1, ratio * count) * window;
        ProgressSlider.Resize(width);
        Arrows?.Page = width * perPage / count;
        Arrows?.Refresh();
        RewardTrackPageLength = width - window > 1 ? width / (width - window) * perPage / count : 0;
    }

    private RewardTrackTarget? NextOf(int progress) => _rewardsPerTarget.FirstOrDefault(milestone => milestone.Target > progress);

    private void Clear()
    {
        // One that the player looks into has left its stop
        foreach (var stop in _rewardContainersByProgress.Values) stop.Peek.Object.Destroy();
        foreach (var mark in _marks) mark.Object.Destroy();
        _marks.Clear();
        _rewardContainersByProgress.Clear();
    }

    private void AddLines()
    {
        for (var step = 1; step < _scale.Targets.LastOrDefault(); step++) Place(TrackTemplates.Line.Create(RewardContainersRoot), step);
    }

    private void AddStop(RewardTrackTarget milestone)
    {
        var stop = TrackTemplates.Stop.Create(RewardContainersRoot);
        Place(stop, milestone.Target);
        if (milestone == _rewardsPerTarget[^1]) Enlarge(stop);
        stop.Init(milestone.Rewards, Gift, FocusedRewardContainersRoot, _currentProgress >= milestone.Target);
        _rewardContainersByProgress[milestone.Target] = stop;
    }

    /// <summary>The gift alone: what it asks for stays in line with the others.</summary>
    private void Enlarge(RewardStop stop)
    {
        var target = stop.Peek.TargetText.RectTransform;
        stop.Transform.LocalScale = new(LastScale);
        target.LocalScale = new(1 / LastScale);
        target.LocalPosition /= LastScale;
    }

    private void Place(Component mark, int progress)
    {
        mark.CenteredAt(Align.MiddleLeft, ProgressSlider.Rect().Rect.Width * _scale.PlaceOf(progress), 0);
        _marks.Add(mark);
    }

    /// <summary>
    /// Below each gift what it asks for, and below the next one also how far they are. Where each step has a line nothing stands there.
    /// </summary>
    private void ShowTargets()
    {
        var next = NextOf(_currentProgress);
        foreach (var milestone in _rewardsPerTarget)
        {
            var stop = _rewardContainersByProgress[milestone.Target];
            stop.Glow.Object.SetActive(milestone == next);
            stop.Peek.TargetText.Object.SetActive(IsEven);
            var progress = milestone == next ? _currentProgress.ToString(CultureInfo.InvariantCulture) + "/" : "";
            stop.Peek.SetTargetText(progress + milestone.Target.ToString(CultureInfo.InvariantCulture));
        }
    }
}
