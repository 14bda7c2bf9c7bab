using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>
/// Everything beside what a lesson marks. If it is shut, the player may clear things there by the way once they have found what is marked.
/// If not, it is only watched: the lesson wants to know when they turn to something else.
/// </summary>
/// <param name="lockName">Under this name it holds its locks.</param>
/// <param name="trace">That of the lesson, which takes everything back.</param>
/// <param name="isShut">Only what is marked can be touched, and what the <see cref="Detours"/> open.</param>
/// <param name="findGoal">What the quest is about.</param>
public sealed class RestOfIsland(string lockName, LessonTrace trace, bool isShut, Func<MapItem?> findGoal)
{
    // Names of changes that are taken back early
    private const string AllMapItems = "all map items";
    private const string FrozenCounters = "frozen counters";
    private const string OtherThings = "other things";

    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly ScreenInteractionHandler _screenInteractionHandler = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly LessonPointers _pointers = null!;
    [Inject] private readonly Detours _detours = null!;

    public bool IsShut => isShut;

    /// <summary>Something else is marked now, and has to be found first.</summary>
    /// <param name="next">None: nothing is.</param>
    /// <param name="last">What was marked before.</param>
    public void BeginAnew(Prompt? next, Prompt? last)
    {
        trace.Undo(OtherThings);
        if (isShut) ShutAllBut(next, last);
    }

    /// <summary>
    /// Nobody is kept from a tree in their way, and nobody who knows what comes next from their work or from a look at the island.
    /// </summary>
    /// <param name="marked">On the island.</param>
    /// <param name="markedAt">Since when.</param>
    public void Loosen(IReadOnlyList<MapItem> marked, double markedAt)
    {
        if (!isShut) trace.Do(OtherThings, () => _detours.Watch(marked), _detours.Close);
        else if (Time.UnscaledNow - markedAt > LessonTouches.SecondsToStopReading)
        {
            OpenDetours(marked);
            _detours.KeepAffordable();
        }

        if (IsFound(markedAt)) _pointers.UnmarkMap();
    }

    /// <summary>Whoever may roam already does so as long as they can afford it: what they clear costs energy.</summary>
    public void KeepAffordable()
    {
        if (trace.Has(OtherThings)) LetPlayerRoam();
    }

    /// <summary>Whoever would rather go straight to the thing than press the button that leads there may do so.</summary>
    /// <param name="markedAt">Since when the button is marked.</param>
    public void FreeScreen(double markedAt)
    {
        if (!isShut || !IsFound(markedAt) || trace.Has(OtherThings)) return;
        _pointers.FreeScreen();
        LetPlayerRoam();
    }

    /// <summary>The player has seen what is marked.</summary>
    private static bool IsFound(double markedAt) => Time.UnscaledNow - markedAt >= LessonTouches.SecondsToFind;

    private void ShutAllBut(Prompt? next, Prompt? last)
    {
        foreach (var item in last?.Items ?? []) trace.Undo(NameOf(item));
        LockMapItems();
        LockSurroundings();
        if (next is { Items.Count: > 0 })
        {
            Allow(next.Items);
            FreeMapItems();
        }
        else if (next == null) LetPlayerRoam(); // nobody has to look on while somebody else works

        trace.Undo(FrozenCounters);
        if (next?.Control?.Object.GetAbove<HudAreaBaseComponent>() is { } area) FreezeHudBut(area.HudAreaType);
        else FreezeHudBut();
    }

    private void OpenDetours(IReadOnlyList<MapItem> marked) =>
        trace.Do(OtherThings, () => _detours.Open(marked, findGoal()), _detours.Close);

    private void LetPlayerRoam()
    {
        OpenDetours([]);
        _detours.KeepAffordable();
        if (_detours.AreOpen) FreeMapItems();
        else LockMapItems();
    }

    private void Lock(StringLockBin bin, string name) => trace.Do(name, () => bin.Add(lockName), () => bin.Remove(lockName));

    /// <summary>Not even those that are allowed can be touched.</summary>
    private void LockMapItems() => Lock(_mapInteractionManager.GetAllMapItemInteractionsLockBin(), AllMapItems);
    private void FreeMapItems() => trace.Undo(AllMapItems);

    /// <summary>Of all items only these can be touched.</summary>
    private void Allow(IReadOnlyList<MapItem> items)
    {
        var bin = _mapInteractionManager.GetMapItemInteractionsReverseLockBin();
        foreach (var item in items) trace.Do(NameOf(item), () => bin.Add(item), () => bin.Remove(item));
    }

    /// <summary>
    /// Neither ground nor scenery can be touched, though a word about it may still be heard, and touches beside the point close nothing.
    /// </summary>
    private void LockSurroundings()
    {
        Lock(_mapInteractionManager.GetOtherInteractionsLockBin(), "ground");
        Lock(_screenInteractionHandler.LockBin, "touches of the screen");
    }

    /// <summary>Only these counters and buttons can be touched, and the settings.</summary>
    private void FreezeHudBut(params IReadOnlyList<HudAreaType> usable) => trace.Do(
        FrozenCounters, () => _hudController.AddInteractableLockToOthers(lockName, [.. usable, HudAreaType.Settings]),
        () => _hudController.RemoveInteractableLockFromAll(lockName));

    private static string NameOf(MapItem item) => $"only {item.Definition.Id}";
}
