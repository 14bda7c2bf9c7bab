/*
 * Advances a ruin by one stage per call and keeps the stages in memory, by map and item id.
 * Finishing a stage raises the count, fires the signals, opens the way across the building if its
 * info says so, and books the stage's ingredients and rewards in the report. A model exists only
 * once a first stage has been finished, so the queries treat a missing one as stage 0 and not
 * restored. What the building needs comes from its info, looked up by subtype.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Sorting;
using BrindleCove.Tools.Designer.Island.Report;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>Mends ruins by a stage for each tap. What a stage would cost and give goes into the report.</summary>
public sealed class MapDesignerRestorationManager : Manager, IRestorationManager, IDataResettable
{
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly BuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly MapDesignerReportManager _mapDesignerReportManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;

    /// <summary>
    /// Filled only by GetOrCreate; the queries read it and never add to it.
    /// </summary>
    private readonly MapModelCollection<MapRestorationsModel> _mapModels = new();

    public override IReadOnlyList<IService?> GetDependencies() => [_mapInfoManager, _dataManager];

    public bool FinishRestorationStage(MapItemDefinition mapItemDefinition, bool payRequirementsImmediately)
    {
        // Checked before a model is made, so an item that can't be restored throws without leaving
        // an entry behind.
        var info = GetRestorableBuildingInfo(mapItemDefinition)
            ?? throw new InvalidOperationException($"{mapItemDefinition} was never a ruin");
        var model = GetOrCreate(mapItemDefinition);
        model.Stage++;
        // With 3 requirements the first two calls give stages 1 and 2, and the third gives 3 and
        // marks the building restored. The flag is never taken back here.
        if (model.Stage == info.RestorationRequirements.Count) model.IsRestored = true;
        // Fired after the count and the flag have changed, so listeners get the new stage; for the
        // last stage it comes before the finished signal.
        _signalBus.Fire(new RestorationStageCompletedSignal(mapItemDefinition, model.Stage, model.IsRestored));
        if (model.IsRestored)
        {
            _signalBus.Fire(new RestorationFinishedSignal(mapItemDefinition, model.Stage));
            // Only buildings one can cross afterwards change the ways and the fog; the others skip
            // that work.
            if (info.NavigatableAfterRestoration) OpenWay(mapItemDefinition);
        }

        // The count can run past the list: with 3 requirements, stage 4 would ask for index 3,
        // where the last is 2. Such a call books nothing.
        if (model.Stage <= info.RestorationRequirements.Count)
        {
            // Stages count from 1 and the list from 0, so finishing stage 1 books entry 0.
            var stage = info.RestorationRequirements[model.Stage - 1];
            _mapDesignerReportManager.AddResource(ReportType.Consumed, stage.Ingredients);
            _mapDesignerReportManager.AddResource(ReportType.Collected, stage.Rewards);
        }

        return true;
    }

    /// <summary>
    /// Only the subtype matters, so buildings of one subtype share their requirements while each
    /// has its own stage.
    /// </summary>
    public RestorableBuildingInfo? GetRestorableBuildingInfo(MapItemDefinition mapItemDefinition) =>
        GetRestorableBuildingInfo(mapItemDefinition.ItemSubType);
    public RestorableBuildingInfo? GetRestorableBuildingInfo(string mapItemSubType) =>
        _buildingInfoManager.GetRestorableBuildingInfo(mapItemSubType);
    /// <summary>
    /// An untouched ruin and an item that never was one both give 0; IsRestorableMapItem tells them
    /// apart.
    /// </summary>
    public int GetRestorationStage(MapItemDefinition mapItemDefinition) => GetMapItemRestorationModel(mapItemDefinition)?.Stage ?? 0;
    public int GetRestorationStage(string mapIndex, string mapItemDefinitionID) =>
        _mapModels.GetModel(mapIndex)?.Find(mapItemDefinitionID)?.Stage ?? 0;
    /// <summary>
    /// Not worked out from the stage: it is 0 for a half-mended ruin too.
    /// </summary>
    public int GetRemainingStageAmount(MapItemDefinition mapItemDefinition) => 0;

    /// <summary>
    /// Passes null through, and also gives null until the item's first stage has been finished.
    /// </summary>
    public MapItemRestorationModel? GetMapItemRestorationModel(MapItemDefinition? mapItemDefinition) =>
        mapItemDefinition == null ? null : _mapModels.GetModel(mapItemDefinition.MapIndex)?.Find(mapItemDefinition.Id);

    /// <summary>
    /// False both for a subtype without info and for one whose list of requirements is empty.
    /// </summary>
    public bool IsRestorableMapItem(MapItemDefinition mapItemDefinition) =>
        GetRestorableBuildingInfo(mapItemDefinition) is { RestorationRequirements.Count: > 0 };

    public void CheckStageChanges(MapItemDefinition mapItemDefinition)
    {
        // Brings the stage of a restored building to the number of its requirements: with 3 of
        // them, a stage of 4 becomes 3. Unfinished ruins are left alone. The info is there because
        // no model is made without it.
        if (GetMapItemRestorationModel(mapItemDefinition) is { IsRestored: true } model)
            model.Stage = GetRestorableBuildingInfo(mapItemDefinition)!.RestorationRequirements.Count;
    }

    public bool IsRestorationFinished(MapItemDefinition mapItemDefinition) =>
        GetMapItemRestorationModel(mapItemDefinition) is { IsRestored: true };

    /// <summary>
    /// Goes by map and id alone; the subtype isn't consulted.
    /// </summary>
    public bool IsRestorationFinished(string mapIndex, string? mapItemDefinitionId, string? mapItemSubType) =>
        _mapModels.GetModel(mapIndex)?.Find(mapItemDefinitionId) is { IsRestored: true };

    public bool IsAnyRestorationFinished(string mapIndex, string mapItemType, string mapItemSubtype) =>
        _mapModels.GetModel(mapIndex)?.HasFinished(mapItemType, mapItemSubtype) == true;

    // Nobody hands anything over, nothing is locked, and nothing becomes a ruin again.
    public void UsePartial(MapItemDefinition mapItemDefinition, ExchangeData exchangeData, Action? enableRestoreButtonCallback = null) { }
    /// <summary>
    /// Creates nothing, so calling it beforehand doesn't make GetMapItemRestorationModel return a
    /// model.
    /// </summary>
    public void AddMapItemRestorationModelIfNotExists(MapItemDefinition mapItemDefinition) { }
    public RestorationRequirement? GetPresentStage(MapItemDefinition building) => null;
    public void ResetRestoration(MapItemDefinition mapItemDefinition) { }
    public bool IsReadyToCompleteRestorationRequirement(MapItemDefinition mapItemDefinition, bool isBlueprintRequirement) => false;
    /// <summary>
    /// FinishRestorationStage doesn't ask this, so the false here doesn't stop a tap from mending.
    /// </summary>
    public bool IsReadyToRestoreStage(MapItemDefinition mapItemDefinition, bool isBlueprintRequirement) => false;
    public bool IsUnlocked(string mapItemSubType) => true;
    public bool IsSceneEarned(string mapIndex, string scene) => false;
    public void AutoCompleteRestoration(string restorableBuildingMapIndex, MapItemDefinition restorableBuildingMapItemDef) { }
    public void AutoCompleteStages(MapItemDefinition building, int stages) { }
    public bool IsSpecificExchangeNeededForRestoration(MapItemDefinition mapItemDefinition, int exchangeType, int exchangeSubType) => false;
    /// <summary>
    /// Null and not an empty list, so callers must test before going through it.
    /// </summary>
    public List<ExchangeData>? GetRestorationRequirement(MapItemDefinition mapItemDefinition) => null;
    public IReadOnlyList<ExchangeData>? GetRestorationRequirementNonBuffed(MapItemDefinition mapItemDefinition) => null;
    public void AddNeededResourceToRestore(MapItemDefinition? mapItemDefinition, PartialProgressModel? partialModel, int reasonId) { }
    /// <summary>
    /// Negative, so it can't be confused with an amount of 0.
    /// </summary>
    public int GetPartialRequiredAmount(PartialProgressModel partialModel, ExchangeData data) => -1;
    public void RemoveRestorationData(MapItemDefinition mapItemDefinition) { }
    public MapItemDefinition? GetMostPartiallyFilled(IEnumerable<MapItemDefinition> restorableItems,
        Func<MapItemDefinition, bool>? filter = null) => null;
    public void PartialGiveIngredients(MapItemDefinition? mapItemDefinition, ExchangeData givenIngredients) { }
    public PartialProgressModel? GetPartialProgressModel(MapItemDefinition? mapItemDefinition) => null;

    public IEnumerator ResetData()
    {
        // Leaves the models alone: stages reached before a reset are still there after it.
        yield break;
    }

    private MapItemRestorationModel GetOrCreate(MapItemDefinition definition)
    {
        // The map's collection is made at its first mended building, so maps without one have no
        // entry.
        var map = _mapModels.GetModel(definition.MapIndex) ?? _mapModels.Add(definition.MapIndex, new(definition.MapIndex));
        if (map.Find(definition.Id) is { } known) return known;
        // Stores the new model and returns the same instance, so the caller's change to Stage is
        // kept. It begins at stage 0 and not restored, with the item's corner as its position.
        return map.ModelDataById[definition.Id!] = new(definition.Id!, definition.Rect.X, definition.Rect.Y, 0, false, null);
    }

    /// <summary>One walks across it from now on, and sees what lies behind.</summary>
    private void OpenWay(MapItemDefinition definition)
    {
        // Goes first because the fog is worked out from the ground one can reach: whoever updates
        // the ways must hear of the opened building before the fog is built.
        _signalBus.Fire(new NavigatableRestorationUpdatedSignal(definition));
        _cloudManager.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        // The positions must be built by now, as this only shows them. It runs on after the call,
        // and the sortings are refreshed once the fog has finished opening.
        _cloudManager.RefreshComponentsAsync(_mapSortingManager.RefreshSortings);
    }
}
