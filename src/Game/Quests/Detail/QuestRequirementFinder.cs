using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Deeds;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Detail;

/// <summary>
/// Quests about one building show what it asks for in place of a list with a single task.
/// </summary>
public sealed class QuestRequirementFinder
{
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly IEnergyCapacityManager _energyCapacityManager = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly MapItemSearcher _mapItemSearcher = null!;
    [Inject] private readonly HintableCells _hintableCells = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    /// <summary>None for a quest with other tasks, and where no such building is found: then the tasks are listed.</summary>
    public QuestRequirement? Find(IQuestModel quest)
    {
        // TODO Workshops and the ship show their prices here as soon as they can grow.
        if (quest.GetTaskModels() is not [var task]) return null;
        if (IsOf(task, TaskType.RestoreMapItem) || IsOf(task, TaskType.PartialRestoreMapItem)) return OfRuin(task.TaskInfo);
        return IsOf(task, TaskType.EnergyCapacityUpgrade) ? OfLighthouse() : null;
    }

    private QuestRequirement? OfRuin(TaskInfo task)
    {
        var ruins = _mapItemSearcher.FindAllMapItemsInMap(task.MapIndex(), task.ItemType(), task.SubType()).GetGuidableDefinitions(_hintableCells.Viewpoint);
        if (_restorationManager.GetMostPartiallyFilled(ruins) is not { } building
            || _restorationManager.GetRestorableBuildingInfo(building) is not { RestorationRequirements: { Count: > 0 } stages }) return null;

        var stage = Math.Min(_restorationManager.GetRestorationStage(building), stages.Count - 1);
        var isPlan = stages[stage].IsBlueprintRequirement();
        return new(
            building, _restorationManager, isPlan ? [] : _restorationManager.GetRestorationRequirement(building) ?? [],
            Text("hud.quest.restorationstage", "stage", stage + 1, stages.Count), _localizationManager.GetLocalizedString(stages[stage].RestoreButtonTranslationKey),
            IsCompletable(_restorationManager, building));
    }

    private QuestRequirement? OfLighthouse()
    {
        var lighthouse = _mapItemSearcher.FindMapItem(MapItemType.RestorableBuilding, BuildingTypeConstants.LIGHTHOUSE)
            .GetGuidableDefinitions(_hintableCells.Viewpoint).FirstOrDefault();
        if (lighthouse is null || _energyCapacityManager.GetNextStageUpgradeRequirements() is not { } price) return null;
        return new(
            lighthouse, _energyCapacityManager, [.. price.Where(ingredient => ingredient.Type != ExchangeType.Score)],
            Text("hud.quest.upgrade.level", "level", _energyCapacityManager.NextStage, _energyCapacityManager.MaxStage),
            _localizationManager.GetLocalizedString("task.building.upgrade"), IsCompletable(_energyCapacityManager, lighthouse));
    }

    private bool IsCompletable(IPartialProgressController controller, MapItemDefinition building) =>
        controller.GetPartialProgressModel(building) is { } model && _partialProgressManager.IsModelCompletable(model);

    private string Text(string key, string placeholder, int number, int all) =>
        _localizationManager.GetLocalizedString(key, placeholder, string.Create(CultureInfo.InvariantCulture, $"{number}/{all}"));

    private static bool IsOf(QuestTaskModel task, TaskType type) => task.TaskInfo.Type == type.ToString();
}
