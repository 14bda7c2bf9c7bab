using System.Collections;
using BrindleCove.Framework.Ui.Animations;
using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Game.Expeditions.Voyages;

/// <summary>The screen that covers the change from one map to another, and the way to the merge table and back.</summary>
public sealed class TransitionUI : Component
{
    private const float LongestAnimation = 5;
    private const double MostSecondsForPicture = 1;
    private const float ProgressSeconds = 0.2f;

    /// <summary>Most ways are over before: a bar that only flashes would look like an obstacle.</summary>
    private const float SecondsBeforeBar = 5;
    internal const string ExitTrigger = "Exit";

    private readonly Dictionary<string, int> _startedAnimDic = new(StringComparer.Ordinal);
    private int _endedAnimCount;
    private float _progress;
    private Tweener? _progressTween;
    private Routine? _patience;

    /// <summary>Somebody tells how far it is. On the way to the merge table nobody does, and a bar would stand still.</summary>
    private bool _hasProgress;

    public BarParts LoadingSlider { get; set; } = null!; // this and the following: set by TransitionScreen
    public BackgroundFitterUI BackgroundFitterUI { get; set; } = null!;
    public SceneObject LoadingText { get; set; } = null!;

    /// <summary>Of the whole screen. The one that we build only moves in its parts, so this has nothing to play.</summary>
    public StatePlayer ParentAnimator { get; set; } = null!;
    public SceneObject Root { get; set; } = null!;

    /// <summary>The animated parts of the screen: each plays one clip when it comes and one when it goes.</summary>
    public List<AnimationEventListener> Listeners { get; } = [];

    /// <summary>Nothing else is seen.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>Ends when everything has come.</summary>
    public IEnumerator Show()
    {
        yield return PicturesInView.WaitBelow(Root, MostSecondsForPicture);
        Root.SetActive(true);
        SetDetailsActive(false);
        BackgroundFitterUI.FitBackgroundImage();
        ShowProgress(0.1f);
        RegisterToListeners();
        yield return WaitAllAnimEndOrSecond(LongestAnimation);
        UnRegisterFomListeners();
        IsClosed = true;
        _patience = StartRoutine(ShowBarOnLongWay());
    }

    public IEnumerator Hide()
    {
        _patience?.Stop();
        (IsClosed, _hasProgress) = (false, false);
        SetDetailsActive(false);
        RegisterToListeners();
        foreach (var listener in Listeners) listener.Animator.Trigger(ExitTrigger);
        yield return WaitAllAnimEndOrSecond(LongestAnimation);
        ParentAnimator.Trigger(ExitTrigger);
        UnRegisterFomListeners();
        Root.SetActive(false);
    }

    /// <param name="normalizedValue">From 0 to 1.</param>
    public void SetProgress(float normalizedValue)
    {
        _hasProgress = true;
        _progressTween?.Kill();
        _progressTween = Tween.Value(_progress, normalizedValue, ProgressSeconds, ShowProgress);
    }

    public bool CheckAllAnimEnded() => _endedAnimCount == Listeners.Count;

    private IEnumerator ShowBarOnLongWay()
    {
        yield return Wait.Seconds(SecondsBeforeBar);
        SetDetailsActive(true);
    }

    private IEnumerator WaitAllAnimEndOrSecond(float timeout)
    {
        while (!CheckAllAnimEnded() && timeout > 0)
        {
            yield return null;
            timeout -= Time.Delta;
        }
    }

    private void SetDetailsActive(bool isActive)
    {
        LoadingSlider.Track.Object.SetActive(isActive && _hasProgress);
        LoadingText.SetActive(isActive);
    }

    private void ShowProgress(float share)
    {
        _progress = share;
        LoadingSlider.Show(share);
    }

    private void RegisterToListeners()
    {
        foreach (var listener in Listeners)
        {
            listener.OnAnimationStartedEvent += OnAnimationStarted;
            listener.OnAnimationCompleteEvent += OnAnimationEnded;
        }
    }

    private void UnRegisterFomListeners()
    {
        foreach (var listener in Listeners)
        {
            listener.OnAnimationStartedEvent -= OnAnimationStarted;
            listener.OnAnimationCompleteEvent -= OnAnimationEnded;
        }

        _endedAnimCount = 0;
        _startedAnimDic.Clear();
    }

    private void OnAnimationStarted(string name) => _startedAnimDic[name] = _startedAnimDic.GetValueOrDefault(name) + 1;

    /// <summary>An end without a beginning belongs to an earlier animation.</summary>
    private void OnAnimationEnded(string name)
    {
        if (!_startedAnimDic.TryGetValue(name, out var count)) return;
        if (count == 1) _startedAnimDic.Remove(name);
        else _startedAnimDic[name] = count - 1;
        _endedAnimCount++;
    }
}
