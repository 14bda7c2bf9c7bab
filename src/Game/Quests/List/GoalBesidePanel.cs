using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Quests.List;

/// <summary>While the player reads a quest's panel, arrows on the island point only at what it is about, if that has a place.</summary>
public sealed class GoalBesidePanel : Component
{
    [Inject] private readonly QuestRequirementFinder _requirementFinder = null!;
    [Inject] private readonly TaskGoals _taskGoals = null!;
    [Inject] private readonly MapItemSearcher _mapItemSearcher = null!;
    [Inject] private readonly HintableCells _hintableCells = null!;
    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _priceBubbles = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly GuidePath _guidePath = null!;
    [Inject] private readonly GoalView _goalView = null!;
    [Inject] private readonly GoalMarks _goalMarks = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;

    /// <summary>The panel is about to open.</summary>
    public void Uncover(IQuestModel quest)
    {
        _priceBubbles.FoldChests();
        _stationaryGuideManager.PointOnlyAt(Find(quest));
    }

    /// <summary>
    /// The player has asked what a quest is about: that comes beside the panel, or what lies in the way, if it can be seen on this island.
    /// Whoever finds such things by themselves has it marked now, since nothing else did.
    /// </summary>
    /// <param name="quest">The quest.</param>
    /// <param name="endOfPanel">Its right edge, in pixels.</param>
    /// <param name="isMarked">False: a lesson points at something already.</param>
    public void Bring(IQuestModel quest, float endOfPanel, bool isMarked)
    {
        if (isMarked && _restingPlayer.IsFinder && quest.GetFirstUnfinishedTaskModel() is { } task)
        {
            // What the quest before was about may stay marked otherwise. What somebody is led to stays: nothing else would mark it again.
            if (!_guideManager.IsAnyContinuousGuideActive()) _priceBubbles.LetGo();
            _goalMarks.TryShowAsked(task);
        }

        if (Find(quest) is { } goal && goal.MapIndex == _mapLoadManager.GetActiveMapIndex() && FindPlaces(goal) is { Count: > 0 } places)
            _goalView.Uncover(places, left: endOfPanel);
    }

    protected override void OnCreate()
    {
        Listen<StoryQuestDetailHideStartedSignal>(() => _stationaryGuideManager.PointOnlyAt(null));
        Listen<MapLoadingStartedSignal>(() => _stationaryGuideManager.PointOnlyAt(null));
    }

    /// <summary>Fog hides the goal itself: then the player sees with what the way there begins.</summary>
    private IReadOnlyList<Vector3> FindPlaces(MapItemDefinition goal)
    {
        var isClear = _cloudManager.IsClearPosition(goal.Rect.Position);
        var seen = isClear
            ? _mapLoadManager.GetActiveMap()?.MapItemsController.Find(goal)
            : _guidePath.FindFirstItemOnWayTo(goal.Rect.Position);
        if (seen != null) return _goalView.ExtentOf(seen);
        return isClear ? [goal.GetRectCenterWorldPosition()] : [];
    }

    /// <summary>The one thing that the quest is about, or one of them.</summary>
    private MapItemDefinition? Find(IQuestModel quest)
    {
        if (_requirementFinder.Find(quest, isCompleted: false)?.Building is { } building) return building;
        if (quest.GetFirstUnfinishedTaskModel() is not { } task || _mapLoadManager.GetActiveMapIndex() is not { } here) return null;
        if (_taskGoals.Find(task) is { } goal) return goal.Definition;
        if (_goalMarks.FindTrader(task) is { } trader) return trader; // a customer may name goods
        if (task.TaskInfo.IsOf(TaskType.FeedAnimal)) return FindEaters(here, task.TaskInfo.Goods());
        var found = _goalMarks.Search(task.TaskInfo, here);
        return found?.AnimalSlotBuildingMapItem ?? found?.GetGuidableDefinitions(_hintableCells.Viewpoint).FirstOrDefault();
    }

    /// <summary>Where animals live that eat it, if possible hungry ones.</summary>
    private MapItemDefinition? FindEaters(string mapIndex, int feed) =>
        _mapItemSearcher.FindAllMapItemsInMap(mapIndex, MapItemType.AnimalBuilding,
            filter: house => _animalBuildingManager.GetEaters(house, feed).Any())
            .OpenItems.MaxBy(_animalBuildingManager.IsAnySlotWaitingInBuilding);
}
