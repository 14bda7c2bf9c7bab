using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>
/// What lessons have in common. Everything they lock, hear and show through these methods is taken back by itself, however they end.
/// </summary>
/// <param name="lockName">Under this name it holds its locks.</param>
/// <param name="relatedQuestIds">The quests it belongs to.</param>
public abstract class Lesson(string lockName, params IReadOnlyList<int> relatedQuestIds) : TutorialStep
{
    [Inject] protected readonly SignalBus SignalBus = null!;
    [Inject] protected readonly ICameraController CameraController = null!;
    [Inject] protected readonly IGuideManager GuideManager = null!;
    [Inject] protected readonly StoryQuestsArea StoryQuestsArea = null!;
    [Inject] protected readonly LessonPointers Pointers = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly GuidePictures _pictures = null!;

    private readonly IReadOnlyList<int> _relatedQuestIds = relatedQuestIds;
    private Action? _onCompleteCallback;
    private MapItem? _leadsTo;

    public string LockName => lockName;
    protected LessonTrace Trace { get; } = new();

    public sealed override void LockCutscene() => _cutscenePlayQueue.PlayLockBin.Add(lockName);
    public sealed override void UnlockCutscene() => _cutscenePlayQueue.PlayLockBin.Remove(lockName);
    public sealed override IReadOnlyList<int> GetRelatedQuestIds() => _relatedQuestIds;

    public sealed override void OnStartTutorial(Action onComplete)
    {
        _onCompleteCallback = onComplete;
        Begin();
    }

    public sealed override void OnReset()
    {
        Trace.UndoAll();
        Pointers.Hide();
        if (_leadsTo != null) _pictures.RemoveSignpost(_leadsTo.Definition); // all other pictures belong to guides, which go on
        _leadsTo = null;
        OnEnded();
    }

    /// <summary>Locks, listens and points. An error here ends the lesson, and the player goes on without it.</summary>
    protected abstract void Begin();

    /// <summary>All locks are free again. Fields of the lesson go back to their start here, since it may run again.</summary>
    protected virtual void OnEnded() { }

    /// <summary>A scene waits about what the player has just done. It is played before they are paid for it.</summary>
    protected bool IsSceneNext => _cutscenePlayQueue.IsAnyBeforeRewards();

    /// <summary>Lets go of everything, whether the player has done what was asked or not.</summary>
    protected void End()
    {
        var onComplete = _onCompleteCallback;
        _onCompleteCallback = null;
        if (onComplete == null) return;
        Reset();
        onComplete();
    }

    protected void Listen<T>(Action<T> handler) =>
        Trace.Do($"hears {typeof(T).Name} in {handler.Method.Name}", () => SignalBus.Subscribe(handler),
            () => SignalBus.Unsubscribe(handler));

    protected void Listen<T>(Action handler) =>
        Trace.Do($"hears {typeof(T).Name} in {handler.Method.Name}", () => SignalBus.Subscribe<T>(handler),
            () => SignalBus.Unsubscribe<T>(handler));

    /// <summary>In real time, and not any more once the lesson has ended.</summary>
    protected void Later(float seconds, Action call) => Trace.Note($"waits {seconds} s", Tween.Delay(seconds, call).Unscaled().Kill);

    /// <summary>The view is the player's. To what lies beyond the edge of the screen a signpost leads them.</summary>
    protected void PlaceSignpost(MapItem item)
    {
        if (_pictures.PlaceSignpost(item.Definition)) _leadsTo = item;
    }

    /// <summary>The quest that is pointed at doesn't slip away.</summary>
    protected void StopQuestScrolling() =>
        Trace.Do("quest list", () => StoryQuestsArea.Rows.View.Enabled = false, () => StoryQuestsArea.Rows.View.Enabled = true);
}
