using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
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
    /// <summary>Names of changes that a lesson may want to take back early.</summary>
    private const string AllMapItems = "all map items";
    protected const string FrozenCounters = "frozen counters";

    [Inject] protected readonly SignalBus SignalBus = null!;
    [Inject] protected readonly IMapInteractionManager MapInteractionManager = null!;
    [Inject] protected readonly ICameraController CameraController = null!;
    [Inject] protected readonly IHudController HudController = null!;
    [Inject] protected readonly IGuideManager GuideManager = null!;
    [Inject] protected readonly StoryQuestsArea StoryQuestsArea = null!;
    [Inject] protected readonly LessonPointers Pointers = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly ScreenInteractionHandler _screenInteractionHandler = null!;
    [Inject] private readonly GuidePictures _pictures = null!;

    private Action? _onComplete;
    private MapItem? _leadsTo;

    public string LockName => lockName;
    protected LessonTrace Trace { get; } = new();

    public sealed override void LockCutscene() => _cutscenePlayQueue.PlayLockBin.Add(lockName);
    public sealed override void UnlockCutscene() => _cutscenePlayQueue.PlayLockBin.Remove(lockName);
    public sealed override IReadOnlyList<int> GetRelatedQuestIds() => relatedQuestIds;

    public sealed override void OnStartTutorial(Action onComplete)
    {
        _onComplete = onComplete;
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
    protected bool IsSceneNext => _cutscenePlayQueue.IsPeekBeforeRewards();

    /// <summary>Lets go of everything, whether the player has done what was asked or not.</summary>
    protected void End()
    {
        var onComplete = _onComplete;
        _onComplete = null;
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

    /// <summary>Holds a lock of anybody: of a window that mustn't be closed, of a counter.</summary>
    /// <param name="bin">Whose lock.</param>
    /// <param name="name">What it keeps shut, to free it early with <see cref="Free"/>.</param>
    protected void Lock(StringLockBin bin, string name) => Trace.Do(name, () => bin.Add(lockName), () => bin.Remove(lockName));
    protected void Free(string name) => Trace.Undo(name);

    /// <summary>No item of the map can be touched, until <see cref="FreeMapItems"/>.</summary>
    protected void LockMapItems() => Lock(MapInteractionManager.GetAllMapItemInteractionsLockBin(), AllMapItems);
    protected void FreeMapItems() => Free(AllMapItems);

    /// <summary>Of all items only these can be touched, until <see cref="Forbid"/>.</summary>
    protected void AllowOnly(params IEnumerable<MapItem> items)
    {
        var bin = MapInteractionManager.GetMapItemInteractionsReverseLockBin();
        foreach (var item in items) Trace.Do(NameOf(item), () => bin.Add(item), () => bin.Remove(item));
    }

    protected void Forbid(params IEnumerable<MapItem> items)
    {
        foreach (var item in items.ToList()) Free(NameOf(item));
    }

    /// <summary>
    /// Neither ground nor scenery can be touched, though a word about it may still be heard, and touches beside the point close nothing.
    /// </summary>
    protected void LockSurroundings()
    {
        Lock(MapInteractionManager.GetOtherInteractionsLockBin(), "ground");
        Lock(_screenInteractionHandler.LockBin, "touches of the screen");
    }

    /// <summary>The view is the player's. To what lies beyond the edge of the screen a signpost leads them.</summary>
    protected void PlaceSignpost(MapItem item)
    {
        if (_pictures.PlaceSignpost(item.Definition)) _leadsTo = item;
    }

    /// <summary>Only these counters and buttons can be touched, and the settings.</summary>
    protected void FreezeHudBut(params IReadOnlyList<HudAreaType> usable) => Trace.Do(
        FrozenCounters, () => HudController.AddInteractableLockToOthers(lockName, [.. usable, HudAreaType.Settings]),
        () => HudController.RemoveInteractableLockFromAll(lockName));

    /// <summary>The quest that is pointed at doesn't slip away.</summary>
    protected void StopQuestScrolling() =>
        Trace.Do("quest list", () => StoryQuestsArea.Rows.View.Enabled = false, () => StoryQuestsArea.Rows.View.Enabled = true);

    private static string NameOf(MapItem item) => $"only {item.Definition.Id}";
}
