/*
 * Decides whether a given cell has been reached, and clears a way to it when the task is completed
 * automatically. GetTrueProgress asks the navigation about the cell and the item that covers it.
 * AutoCompleteTask starts from the cells that are already reachable, has a path searched to the
 * target, and passes each obstacle on that path to Overcome. Obstacles and AutomaticClearing do
 * the actual removal, so their needs are part of this handler's Needs.
 */
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Quests.Tasks.Clearing;

namespace BrindleCove.Game.Quests.Tasks.Travel;

/// <summary>Open a way to a cell.</summary>
public sealed class RevealPositionTaskHandler : BasicTaskHandler, IMapCellHintableTask, IInitializable
{
    [Inject] private readonly IRevealPathSearcher _revealPathSearcher = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapClearDataManager _clearDataManager = null!;
    [Inject] private readonly Obstacles _obstacles = null!;
    [Inject] private readonly AutomaticClearing _automaticClearing = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>
    /// Set when the jump starts and not reset in this class, so from then on GetTrueProgress
    /// returns 0.
    /// </summary>
    private bool _isStoryJumping;

    public override TaskType TaskType => TaskType.RevealPosition;

    protected override IEnumerable<IService> Needs =>
        [.. base.Needs, _navigationManager, _mapPlacementDataManager, .. _obstacles.Needs, .. _automaticClearing.Needs];

    public void Initialize() => _signalBus.Subscribe<StoryQuestCheatStartedSignal>(() => _isStoryJumping = true);

    /// <summary>While the makers' tools clear the way to another quest nothing counts: after that the game starts anew.</summary>
    public override int GetTrueProgress(QuestTaskModel task)
    {
        // This test comes before the lookup because cells opened during the jump would otherwise
        // be reported as reached.
        if (_isStoryJumping) return 0;

        var (mapIndex, cell) = (task.TaskInfo.MapIndex(), task.TaskInfo.Cell());
        // The lookup goes by each cell that an item covers, not just its main position, so a
        // target in the middle of a large building finds that building. For bare ground the item
        // is null.
        var item = _mapPlacementDataManager.GetMapDataModel(mapIndex)?.MapItemDefinitionsByRectPositions.GetValueOrDefault(cell);
        // Reaching the cell is all or nothing: the full Target or the progress counted so far.
        return _navigationManager.IsReached(mapIndex, cell, item) ? task.TaskInfo.Target : task.Progress;
    }

    public override void ShowHint(QuestTaskModel task) => TaskHintHelper.ShowPosition(task.TaskInfo.MapIndex(), task.TaskInfo.Cell());

    public override void AutoCompleteTask(string mapIndex, TaskInfo task)
    {
        var (map, target) = (_mapPlacementDataManager.GetMapDataModel(task.MapIndex()), task.Cell());
        if (map == null) return;
        // The reachable cells are both the early exit and the start of the search: a target among
        // them needs no clearing.
        var reachable = _navigationManager.GetNavigationPositions(task.MapIndex(), NavigationGroupType.Reachable, allowDirtiedMap: false);
        if (reachable.Contains(target)) return;

        var obstacles = ObstaclesOn(map);
        // Only path cells with an entry among the obstacles need work; free cells are skipped. The
        // step runs per cell, so an item that the path crosses in two cells is passed to Overcome
        // twice.
        foreach (var cell in _revealPathSearcher.FindPath(task.MapIndex(), reachable, map.MapDefinitionsRawData.MapRect, target).Path)
            if (obstacles.TryGetValue(cell, out var obstacle)) Overcome(obstacle);
    }

    public MapCellHintData? GetHintableMapCell(QuestTaskModel task) => new(task.TaskInfo.MapIndex(), task.TaskInfo.Cell());

    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.find";

    /// <summary>
    /// Gives each covered cell its item, so a path can be checked cell by cell: an item of 2 by 3
    /// cells makes six entries. Where two items cover one cell, the later in the list wins.
    /// </summary>
    private Dictionary<Vector2I, MapItemDefinition> ObstaclesOn(UnifiedMapDataModel map)
    {
        var obstacles = new Dictionary<Vector2I, MapItemDefinition>();
        foreach (var item in map.MapDefinitionsRawData.MapItemDefinitions)
        {
            // An item whose position has been cleared no longer blocks the way, though it remains
            // in the designers' definitions.
            if (_clearDataManager.IsPositionCleared(item.MapIndex, item.Rect.Position)) continue;
            foreach (var cell in item.Rect) obstacles[cell] = item;
        }
        return obstacles;
    }

    private void Overcome(MapItemDefinition item)
    {
        // Whatever the item itself requires is completed first; only basic map items are then
        // taken away, while others stay where they are.
        _obstacles.AutoCompleteItemIfNeeded(item);
        if (item.ItemType.IsBasicMapItem()) _automaticClearing.TakeAway(item);
    }
}
