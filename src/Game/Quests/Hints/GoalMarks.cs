using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Decorations;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>Marks where a task can be done on this island. The view stays where it is.</summary>
public sealed class GoalMarks
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly TaskHandlersManager _taskHandlersManager = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapItemSearcher _mapItemSearcher = null!;
    [Inject] private readonly ResourceItemSearcher _resourceItemSearcher = null!;
    [Inject] private readonly GoalView _goalView = null!;
    [Inject] private readonly ISailManager _sailManager = null!;
    [Inject] private readonly GuidePurpose _purpose = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IFreeStands _freeStands = null!;

    public static bool IsJourney(QuestTaskModel task) => task.TaskInfo.IsOf(TaskType.GoToExpedition);

    /// <summary>Only for what can be done on this island. Out of sight a picture at the edge of the screen shows the way.</summary>
    public void Show(QuestTaskModel task) => _goalView.ShowUnasked(() => _purpose.Lead(task.IsProgressComplete, () => PointAt(task)));

    /// <summary>The player can do something about it on this island.</summary>
    public bool IsHere(QuestTaskModel task)
    {
        var here = _mapLoadManager.GetActiveMapIndex()!;
        if (_taskHandlersManager.FindGoal(task) is { } goal) return goal.MapIndex == here;
        if (IsJourney(task)) return task.TaskInfo.MapIndex() != here && _sailManager.IsMapRequirementMet(task.TaskInfo.MapIndex());
        return Search(task.TaskInfo, here) is { Found: true } found && !found.IsOnlyQuestBounded();
    }

    /// <summary>
    /// What the task names: a stand, things of a kind, or goods, which come from somewhere. Or the building that it can only mean. None:
    /// nothing of that.
    /// </summary>
    public MapItemSearchResult? Search(TaskInfo task, string mapIndex)
    {
        if (task.Stand() is { Length: > 0 } stand)
            return MapTypeHelper.IsBaseMap(mapIndex) ? _mapItemSearcher.FindStand(stand, _freeStands.IsFree) : null;
        if (task.Goods() is not 0 and var goods) return _resourceItemSearcher.FindAllMapItemsInMap(mapIndex, goods);
        if (task.IsOf(TaskType.ClaimFromClaimableBuilding))
            return task.MapIndex() == mapIndex ? _mapItemSearcher.FindAllMapItemsInMap(mapIndex, task.Givers()) : null;
        if (task.IsOf(TaskType.EnergyCapacityUpgrade))
            return _mapItemSearcher.FindAllMapItemsInMap(mapIndex, MapItemType.RestorableBuilding, BuildingTypeConstants.LIGHTHOUSE);
        return task.NamesKind() && task.ItemType() is not MapItemType.None and var type
            ? _mapItemSearcher.FindAllMapItemsInMap(mapIndex, type, task.SubType())
            : null;
    }

    /// <summary>The player wants to know what it is about: places of trade, too, which everybody finds sooner or later.</summary>
    public void TryShowAsked(QuestTaskModel task)
    {
        if (!IsJourney(task) && (IsHere(task) || FindTrader(task) != null)) Show(task);
    }

    /// <summary>The one house where the task is done or paid for, if the player gets there on this island.</summary>
    public MapItemDefinition? FindTrader(QuestTaskModel task) =>
        KindOfTrader(task.TaskInfo) is { } trader ? FindOpen(trader.Type, trader.Subtype) : null;

    private MapItemTypeTuple? KindOfTrader(TaskInfo task)
    {
        var parameters = task.TaskParameters;
        if (parameters.GetOptionalParam(TaskParameterConstants.MERCHANT_TYPE, "") is { Length: > 0 } market)
            return new(MapItemType.MerchantBuilding, market);
        if (parameters.GetOptionalParam(TaskParameterConstants.ANIMAL_TYPE, "") is { Length: > 0 } animal)
            return _buildingInfoManager.FindHouseOf(animal) is { } house ? new(MapItemType.AnimalBuilding, house.Type) : null;
        if (task.IsOf(TaskType.BuyFarm))
            return _buildingInfoManager.FindFarmPostOf(task.SubType()) is { } post ? new(MapItemType.FarmPost, post.Type) : null;
        if (task.IsOf(TaskType.GainEnergy)) return new(MapItemType.FurnaceBuilding, task.SubType());
        return task.IsOf(TaskType.CompleteMergeOrder) ? new(MapItemType.RestorableBuilding, BuildingTypeConstants.NET_LOFT) : null;
    }

    private MapItemDefinition? FindOpen(MapItemType type, string kind) =>
        _mapItemSearcher.FindAllMapItemsInMap(_mapLoadManager.GetActiveMapIndex()!, type, kind).OpenItems.FirstOrDefault();

    private void PointAt(QuestTaskModel task)
    {
        if (_taskHandlersManager.FindGoal(task) is { } goal)
        {
            _guideManager.ResetGuide();
            _guideManager.AddCellPositionGuide(goal.CellPos); // a ruin gets its arrow; its window opens when they tap it
        }
        else if (IsJourney(task))
        {
            _guideManager.ResetGuide();
            _guideManager.AddExpeditionGuide(task.TaskInfo.MapIndex(), indicateExpeditionArea: true);
        }
        else _storyQuestManager.ShowHint(task);
    }
}
