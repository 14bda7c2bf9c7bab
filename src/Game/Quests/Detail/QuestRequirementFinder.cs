/*
 * Turns a quest task into the QuestRequirement that StoryQuestDetailUI draws: building,
 * controller, ingredients, stage text and whether the goods suffice. The type of the task picks
 * one of four paths, for ruins, workshops, ships and the lighthouse; the last three end in
 * OfUpgrade, which splits the price into goods and coins. A path that can't answer returns null.
 * Finding isn't a pure read: a ruin, a ship or a production building gets its progress data set up
 * on the way, before that data is read.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Detail;

/// <summary>
/// Quests about one building show what it asks for, in place of a list with a single task or below it. A building that is found has
/// a record from then on, which takes what is handed over.
/// </summary>
public sealed class QuestRequirementFinder
{
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly IBuildingUpgradeManager _buildingUpgradeManager = null!;
    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly ISailManager _sailManager = null!;
    [Inject] private readonly IEnergyCapacityManager _energyCapacityManager = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly MapItemSearcher _mapItemSearcher = null!;
    [Inject] private readonly HintableCells _hintableCells = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    /// <summary>
    /// None for a quest with other tasks, where no such building is found, for one that has grown as asked, and for a ship that has to wait
    /// for an island: then the tasks are listed.
    /// </summary>
    public QuestRequirement? Find(IQuestModel quest, bool isCompleted) =>
        quest.GetTaskModels() is [var task] ? Find(task, isCompleted) : null;

    /// <summary>The same for a single task, whatever else its quest is about.</summary>
    public QuestRequirement? Find(QuestTaskModel task, bool isCompleted)
    {
        // Ruins come before the check for completion, since OfRuin can tell from the table of
        // stages what was given, without a building. The other kinds know only the next price.
        if (task.TaskInfo.IsOf(TaskType.RestoreMapItem) || task.TaskInfo.IsOf(TaskType.PartialRestoreMapItem))
            return OfRuin(task.TaskInfo, isCompleted);
        if (isCompleted) return null; // what the building asks for now is for its next step
        if (task.TaskInfo.IsOf(TaskType.Upgrade)) return OfWorkshop(task);
        if (task.TaskInfo.IsOf(TaskType.UpgradeSail)) return OfShip(task);
        return task.TaskInfo.IsOf(TaskType.EnergyCapacityUpgrade) ? OfLighthouse(task) : null;
    }

    private QuestRequirement? OfRuin(TaskInfo task, bool isCompleted)
    {
        if (_restorationManager.GetRestorableBuildingInfo(task.SubType()) is not { RestorationRequirements: { Count: > 0 } stages } info)
            return null;
        var isPartial = task.IsOf(TaskType.PartialRestoreMapItem);
        // The last stage that the task asks for, counted from one. With four stages, a partial
        // target of 2 gives 2 and a target of 9 gives 4. The pattern above rules out an empty
        // list, for which Clamp would throw, so total - 1 is a valid index.
        var total = isPartial ? Math.Clamp(task.Target, 1, stages.Count) : stages.Count;
        // With any other target the line of the task tells the count, so the stage text is left
        // out below.
        var hasTasks = task.Target != 1;
        if (isCompleted)
        {
            // Only the goods of the last stage asked for are listed. No building is named;
            // GetGiven then reports each ingredient as full because of IsCompleted.
            var last = stages[total - 1];
            return new(null, _restorationManager, last.IsBlueprintRequirement() ? [] : last.Ingredients,
                hasTasks ? null : StageText(info, total, total), CanBuild: false)
            {
                HasTasks = hasTasks,
                IsCompleted = true,
            };
        }

        var ruins = _mapItemSearcher.FindAllMapItemsInMap(task.MapIndex(), task.ItemType(), task.SubType())
            .GetGuidableDefinitions(_hintableCells.Viewpoint);
        // Finished ruins are passed over. If none is left, null makes the panel fall back to the
        // task.
        if (_restorationManager.GetMostPartiallyFilled(ruins, ruin => !_restorationManager.IsRestorationFinished(ruin)) is not { } building)
            return null;
        // Must precede the reads below: without a model IsCompletable says false and GetGiven says
        // 0.
        _restorationManager.AddMapItemRestorationModelIfNotExists(building);
        // Counted from zero and held within the task: if two stages are asked for and the ruin is
        // at index 3, this gives 1, shown as 2/2.
        var stage = Math.Min(_restorationManager.GetRestorationStage(building), total - 1);
        var isPlan = stages[stage].IsBlueprintRequirement();
        return new(
            building, _restorationManager, isPlan ? [] : _restorationManager.GetRestorationRequirement(building) ?? [],
            hasTasks ? null : StageText(info, stage + 1, total),
            IsCompletable(_restorationManager, building))
        {
            HasTasks = hasTasks,
        };
    }

    private QuestRequirement? OfWorkshop(QuestTaskModel task)
    {
        if (Nearest(task.TaskInfo.ItemType(), task.TaskInfo.SubType()) is not { } building
            || _buildingUpgradeManager.GetIUpgradeableBuildingManager(building.ItemType) is not { } manager
            || _buildingUpgradeManager.IsMaxStageReached(building)) return null;
        // Comes before OfUpgrade, which asks the manager for the progress model of this building.
        if (building.ItemType == MapItemType.ProductionBuilding) _productionManager.InitializeProductionModel(building);
        // LevelText counts the stage from zero and names the level to be reached. At stage 0 with
        // target 2 and progress 0 it writes 2/3; at stage 1 with progress 1, 3/3, so the goal
        // stays put.
        return OfUpgrade(
            building, manager, _buildingUpgradeManager.GetActiveUpgradeStageRequirements(building),
            LevelText(task, _buildingUpgradeManager.GetActiveUpgradeStage(building)));
    }

    /// <summary>
    /// Without a price for a next stage there is nothing to ask for, and the result is null.
    /// </summary>
    private QuestRequirement? OfLighthouse(QuestTaskModel task) =>
        Nearest(MapItemType.RestorableBuilding, BuildingTypeConstants.LIGHTHOUSE) is { } lighthouse
        && _energyCapacityManager.GetNextStageUpgradeRequirements() is { } price
            ? OfUpgrade(lighthouse, _energyCapacityManager, price, LevelText(task, _energyCapacityManager.Stage))
            : null;

    private QuestRequirement? OfShip(QuestTaskModel task)
    {
        if (Nearest(MapItemType.SailBuilding, task.TaskInfo.SubType()) is not { } ship || _sailManager.IsSailUpgradeFinished(ship))
            return null;
        // Checked before the record is added, so a ship that still waits gets none from here.
        if (!_sailManager.IsMapRequirementCompleted(ship)) return null;
        _sailManager.AddProgressDataIfNotExists(ship);
        var (stage, info) = (_sailManager.GetStage(ship), _sailManager.GetSailBuildingInfo(ship.ItemSubType));
        return OfUpgrade(
            ship, _sailManager, info.ActiveUpgradeRequirements[stage].Ingredients, ShipLevel.Write(_localizationManager, stage, info));
    }

    private QuestRequirement OfUpgrade(
        MapItemDefinition building, IPartialProgressController controller, IReadOnlyList<ExchangeData> price, string stage)
    {
        // Looks at the goods only; a building without a model can't be built.
        var canBuild = controller.GetPartialProgressModel(building) is { } model
            && _partialProgressManager.IsResourceItemRequirementMet(model);
        // Coins leave the list of ingredients: 500 coins and 3 planks become Coins 500 and one
        // ingredient. Without a coin entry it is 0, and the panel writes no price.
        var coins = price.FirstOrDefault(part => part is { Type: ExchangeType.Score, SubType: ScoreType.Coin });
        return new(building, controller, [.. price.Where(ingredient => ingredient.Type != ExchangeType.Score)], stage, canBuild)
        {
            Coins = coins?.Value ?? 0,
        };
    }

    /// <summary>
    /// Relies on the order in which GetGuidableDefinitions returns them for the viewpoint; null if
    /// there are none.
    /// </summary>
    private MapItemDefinition? Nearest(MapItemType type, string subType) =>
        _mapItemSearcher.FindMapItem(type, subType).GetGuidableDefinitions(_hintableCells.Viewpoint).FirstOrDefault();

    private bool IsCompletable(IPartialProgressController controller, MapItemDefinition building) =>
        controller.GetPartialProgressModel(building) is { } model && _partialProgressManager.IsModelCompletable(model);

    /// <summary>One of one would tell nothing: then the building stands there, to which the magnifier beside it leads.</summary>
    private string StageText(RestorableBuildingInfo building, int number, int all) =>
        all == 1
            ? _localizationManager.GetLocalizedString(building.TranslationKey)
            : Text("hud.quest.restorationstage", "stage", number, all);

    /// <summary>Counts up to the level that the task wants, not to the last one there is.</summary>
    private string LevelText(QuestTaskModel task, int level) =>
        Text("hud.quest.upgrade.level", "level", level + 2, level + task.TaskInfo.Target - task.Progress + 1);

    /// <summary>
    /// Both numbers fill one placeholder, as in 2/3, and the invariant culture keeps their format
    /// the same in every language.
    /// </summary>
    private string Text(string key, string placeholder, int number, int all) =>
        _localizationManager.GetLocalizedString(key, placeholder, string.Create(CultureInfo.InvariantCulture, $"{number}/{all}"));
}
