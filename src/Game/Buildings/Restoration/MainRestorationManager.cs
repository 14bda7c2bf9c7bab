/*
 * Keeps, for each map, how many stages of a building are finished and what was handed over for the
 * present one, and moves buildings through their stages. Stages, prices and unlock levels come
 * from the building infos; only the progress is saved here. On the usual path
 * PartialGiveIngredients fills the progress, and FinishRestorationStage raises the stage, starts
 * an empty progress for the next, saves, and then tells the others. AutoCompleteRestoration and
 * AutoCompleteStages reach the same state without payment and hand back what was given. At start
 * InitializeManager loads the save and brings it into line with the present content.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Restoration;

public sealed class MainRestorationManager
    : SavedByMap<MapRestorationsModel, WispRestorationsByMapData, WispRestorationsOfMapData>, IRestorationManager, IDataResettable
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly RestorationRewards _rewards = null!;
    [Inject] private readonly RestorationReports _reports = null!;
    [Inject] private readonly Crossings _crossings = null!;

    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_RESTORATIONSBYMAP;

    public override IReadOnlyList<IService?> GetDependencies() =>
    [
        .. base.GetDependencies(), _mapInfoManager, _expeditionManager, _mapPlacementDataManager, _taskNotifyService, _buildingInfoManager,
        _levelManager, _exchangeManagerWrapper, _unlockManager, _mapLoadManager,
    ];

    public RestorableBuildingInfo? GetRestorableBuildingInfo(MapItemDefinition mapItemDefinition) =>
        GetRestorableBuildingInfo(mapItemDefinition.ItemSubType);

    /// <summary>
    /// Null is how a building without restoration shows itself; StagesOf turns it into an empty
    /// list for the callers below.
    /// </summary>
    public RestorableBuildingInfo? GetRestorableBuildingInfo(string mapItemSubType) =>
        _buildingInfoManager.GetRestorableBuildingInfo(mapItemSubType);

    public int GetRestorationStage(MapItemDefinition mapItemDefinition) =>
        GetRestorationStage(mapItemDefinition.MapIndex, mapItemDefinition.Id!);
    /// <summary>
    /// A map or building without a record counts as stage 0, so untouched buildings need no entry
    /// in the save.
    /// </summary>
    public int GetRestorationStage(string mapIndex, string mapItemDefinitionID) =>
        GetModel(mapIndex)?.Find(mapItemDefinitionID)?.Stage ?? 0;

    /// <summary>
    /// The number of finished stages is also the index of the one in work. With 3 stages and 1
    /// finished, index 1 gives the second stage; with 3 finished, index 3 lies past the end and
    /// gives null.
    /// </summary>
    public RestorationRequirement? GetPresentStage(MapItemDefinition building) =>
        StagesOf(building).ElementAtOrDefault(GetRestorationStage(building));

    /// <summary>
    /// Held at 0 because a saved stage may exceed what the content has now: 5 finished of 4 leaves
    /// 0, not -1.
    /// </summary>
    public int GetRemainingStageAmount(MapItemDefinition mapItemDefinition) =>
        Math.Max(0, StagesOf(mapItemDefinition).Count - GetRestorationStage(mapItemDefinition));

    /// <summary>
    /// Only looks up and creates nothing, so null also means that nobody has opened or worked on
    /// the building yet.
    /// </summary>
    public MapItemRestorationModel? GetMapItemRestorationModel(MapItemDefinition? mapItemDefinition) =>
        mapItemDefinition is null ? null : GetModel(mapItemDefinition.MapIndex)?.Find(mapItemDefinition.Id);

    public bool IsRestorableMapItem(MapItemDefinition mapItemDefinition) => StagesOf(mapItemDefinition).Count > 0;

    public bool IsRestorationFinished(MapItemDefinition mapItemDefinition) =>
        IsRestorationFinished(mapItemDefinition.MapIndex, mapItemDefinition.Id, null);

    /// <summary>
    /// Reads the saved flag instead of comparing stages, so a finished building stays finished when
    /// its content gains a stage.
    /// </summary>
    public bool IsRestorationFinished(string mapIndex, string? mapItemDefinitionId, string? mapItemSubType) =>
        GetModel(mapIndex)?.Find(mapItemDefinitionId)?.IsRestored ?? false;

    /// <summary>
    /// Type and subtype are taken out of the record ids by the map model, so only ids of the
    /// designed form can match.
    /// </summary>
    public bool IsAnyRestorationFinished(string mapIndex, string mapItemType, string mapItemSubtype) =>
        GetModel(mapIndex)?.HasFinished(mapItemType, mapItemSubtype) == true;

    /// <summary>
    /// Goes from the finished subtypes of the map to their infos and asks whether one of them names
    /// this scene.
    /// </summary>
    public bool IsSceneEarned(string mapIndex, string scene) =>
        GetModel(mapIndex)?.FinishedSubTypes.Any(subType => GetRestorableBuildingInfo(subType)?.SceneWhenWhole == scene) == true;

    /// <summary>
    /// A building without a level entry is open from the start; otherwise reaching the unlock level
    /// exactly is enough.
    /// </summary>
    public bool IsUnlocked(string mapItemSubType) =>
        _buildingInfoManager.GetLevelUnlockableBuildingInfo(mapItemSubType) is not { } info || _levelManager.GetLevel() >= info.UnlockLevel;

    /// <summary>
    /// Looks at the present stage and those after it. With 1 of 3 finished, the second and third
    /// are searched and the first is skipped.
    /// </summary>
    public bool IsSpecificExchangeNeededForRestoration(MapItemDefinition mapItemDefinition, int exchangeType, int exchangeSubType) =>
        StagesOf(mapItemDefinition).Skip(GetRestorationStage(mapItemDefinition)).Any(stage =>
            stage.Ingredients.Exists(ingredient => ingredient.Type == exchangeType && ingredient.SubType == exchangeSubType));

    /// <summary>
    /// The price to show and to collect in parts, with the energy buff of this moment. Null when no
    /// stage is left.
    /// </summary>
    public List<ExchangeData>? GetRestorationRequirement(MapItemDefinition mapItemDefinition) =>
        ApplyDecreaseEnergyBuff(GetRestorationRequirementNonBuffed(mapItemDefinition));

    /// <summary>
    /// The stage's own list, without the copy made for the buffed price, so callers must not change
    /// its entries.
    /// </summary>
    public IReadOnlyList<ExchangeData>? GetRestorationRequirementNonBuffed(MapItemDefinition mapItemDefinition) =>
        GetPresentStage(mapItemDefinition)?.Ingredients;

    /// <summary>A copy in which energy costs what it costs today.</summary>
    public List<ExchangeData>? ApplyDecreaseEnergyBuff(IReadOnlyList<ExchangeData>? ingredients)
    {
        if (ingredients == null) return null;
        // The loop below writes into the entries. On the list passed in, that would lower the
        // price in the building info itself, and again with every call.
        var requirement = ingredients.CloneExchangeList();
        foreach (var energy in requirement.Where(price => price is { Type: ExchangeType.Score, SubType: ScoreType.Energy }))
            energy.Value = _buffManager.Reduce(BuffType.EnergyRequirement, energy.Value);
        return requirement;
    }

    /// <summary>
    /// More than a getter: it compares the progress with today's price, which moves with the energy
    /// buff and with content, and saves when something had to be corrected. Null when the building
    /// has no record.
    /// </summary>
    public PartialProgressModel? GetPartialProgressModel(MapItemDefinition? mapItemDefinition)
    {
        if (GetMapItemRestorationModel(mapItemDefinition) is not { } model) return null;
        // The building is not null here, as a null one has no model and has left above. A finished
        // building has no price, so its progress is returned unchecked.
        if (GetRestorationRequirement(mapItemDefinition!) is { } requirement
            && _partialProgressManager.CheckAndFixChangedRequirements(model.PartialProgressModel, requirement)) Save();
        return model.PartialProgressModel;
    }

    /// <summary>
    /// What is missing after counting both what was given and what lies in the inventory. If 10 are
    /// still to be given and 4 are held, the answer is 6; with 15 held it is 0.
    /// </summary>
    public int GetPartialRequiredAmount(PartialProgressModel partialModel, ExchangeData data) =>
        Math.Max(0, partialModel.GetRemainingRequiredData(data) - HeldOf(data));

    /// <summary>One on which nobody has worked yet.</summary>
    public MapItemRestorationModel CreateMapItemRestorationModel(MapItemDefinition mapItemDefinition) => new(
        mapItemDefinition.Id!, mapItemDefinition.Rect.X, mapItemDefinition.Rect.Y, 0, false,
        new(GetRestorationRequirement(mapItemDefinition)));

    public void AddMapItemRestorationModelIfNotExists(MapItemDefinition mapItemDefinition) => GetOrCreateModel(mapItemDefinition);

    public void PartialGiveIngredients(MapItemDefinition? mapItemDefinition, ExchangeData givenIngredients)
    {
        _partialProgressManager.GivePartial(
            GetPartialProgressModel(mapItemDefinition), givenIngredients, LogConstants.RESTORATION_PARTIAL_COMPLETE, reasonItemId: 0);
        Save();
    }

    /// <summary>
    /// Gives one ingredient, but only when the inventory covers all that remains of it: with 10
    /// open and 7 held nothing happens.
    /// </summary>
    public void UsePartial(MapItemDefinition mapItemDefinition, ExchangeData exchangeData, Action? enableRestoreButtonCallback = null)
    {
        if (GetPartialProgressModel(mapItemDefinition) is not { } model
            || HeldOf(exchangeData) < model.GetRemainingRequiredData(exchangeData)) return;
        PartialGiveIngredients(mapItemDefinition, exchangeData);
        // The gift went into this same progress object, so it can be asked directly whether the
        // stage now has everything.
        if (model.IsCompleted()) enableRestoreButtonCallback?.Invoke();
    }

    /// <summary>
    /// False means that the stage did not advance: no info, no stage left, or the price could not
    /// be taken. Callers pass false for the payment when the ingredients were handed over before or
    /// the stage is free. The finished stage is fetched before the counter moves, since
    /// GetPresentStage follows the counter.
    /// </summary>
    public bool FinishRestorationStage(MapItemDefinition mapItemDefinition, bool payRequirementsImmediately)
    {
        if (GetRestorableBuildingInfo(mapItemDefinition) is not { } info || GetPresentStage(mapItemDefinition) is not { } completed)
            return false;
        // Payment comes before any change to the record, so a refused price leaves the stage as it
        // was.
        if (payRequirementsImmediately && !_rewards.TakePrice(mapItemDefinition, info, completed)) return false;

        var model = GetOrCreateModel(mapItemDefinition);
        model.Stage++;
        // With 3 stages, going from 2 to 3 makes the building whole.
        model.IsRestored = model.Stage == info.RestorationRequirements.Count;
        // Has to follow the increment, because the requirement is looked up by the new stage.
        // After the last stage it is null.
        model.PartialProgressModel = new(GetRestorationRequirement(mapItemDefinition));
        LogManager.LogAction(
            LogConstants.RESTORATION_STAGE_COMPLETE, model.Stage, info.ExtraOf(mapItemDefinition));
        // Rewards belong to the stage just finished, which is why the variable is passed on;
        // asking for the present stage would now give the next one.
        var promised = _rewards.Promise(mapItemDefinition, info, completed);
        _unlockManager.SetMapItemUnlocked(mapItemDefinition);
        Save();

        // From here on others are told. The record is complete and saved by now, so whoever reacts
        // reads the new stage.
        _rewards.LetFly(mapItemDefinition, promised);
        _reports.StageCompleted(mapItemDefinition, info, model);
        if (model.IsRestored && info.NavigatableAfterRestoration) _crossings.Announce(mapItemDefinition);
        return true;
    }

    /// <summary>
    /// Finishes all remaining stages in one step and free of charge. A building that is finished
    /// already or has no info is left alone, so repeated calls bring no second reward.
    /// </summary>
    public void AutoCompleteRestoration(string restorableBuildingMapIndex, MapItemDefinition restorableBuildingMapItemDef)
    {
        var building = restorableBuildingMapItemDef;
        if (IsRestorationFinished(building) || GetRestorableBuildingInfo(building) is not { } info) return;
        // The finished count is read before the record is replaced below; afterwards it would
        // equal the number of stages and no reward would be left to give.
        var (stages, done) = (info.RestorationRequirements, GetRestorationStage(restorableBuildingMapIndex, building.Id!));
        var models = GetOrCreateMapModel(restorableBuildingMapIndex).ModelDataById;
        var begun = models.GetValueOrDefault(building.Id!);
        // The whole building takes the place of the old record before the goods go back, so
        // anything that reacts to them finds it finished. The old progress was kept aside for
        // that.
        models[building.Id!] = new(building.Id!, building.Rect.X, building.Rect.Y, stages.Count, true, null);
        GiveBack(begun?.PartialProgressModel);

        // With 4 stages and 1 finished, the rewards of the last three are given. On maps for which
        // the expedition manager says no, completing this way brings none.
        if (_expeditionManager.IsPaidWithoutPlaying(restorableBuildingMapIndex))
            _rewards.Give(building, info, stages.Skip(done)); // the others were paid when they were finished
        _unlockManager.SetMapItemUnlocked(building);
        Save();
        // The data is changed on every map, but the signals are for what can be seen: they go out
        // only if the map is active and the building is found among its items.
        if (_mapLoadManager.GetActiveMapIndex() != restorableBuildingMapIndex || !IsOutOfTheFog(building)) return;
        _signalBus.Fire(new RestorationFinishedSignal(building, stages.Count));
        if (info.NavigatableAfterRestoration) _crossings.Announce(building);
    }

    /// <summary>
    /// Raises a building to at least the given number of finished stages, without price but with
    /// the rewards of each stage. It never lowers one that is further.
    /// </summary>
    public void AutoCompleteStages(MapItemDefinition building, int stages)
    {
        if (GetRestorationStage(building) >= stages) return;
        // Must come first, because finishing a stage replaces the progress model and what was
        // given would be lost with it.
        GiveBack(GetPartialProgressModel(building));
        // From 1 finished stage to 3 this runs twice. If 5 are asked of a building with 3, the
        // failed call ends the loop, which would otherwise turn forever on a counter that no
        // longer moves.
        while (GetRestorationStage(building) < stages)
            if (!FinishRestorationStage(building, payRequirementsImmediately: false)) return;
    }

    /// <summary>
    /// Brings one record into line with the present content. Multi-state items and buildings
    /// without a record are not touched.
    /// </summary>
    public void CheckStageChanges(MapItemDefinition mapItemDefinition)
    {
        if (mapItemDefinition.ItemType.IsMultiStateMapItem() || GetMapItemRestorationModel(mapItemDefinition) is not { } model) return;
        var stages = StagesOf(mapItemDefinition).Count;
        // A whole building stays whole: with 3 saved stages and 5 in the content, its counter
        // becomes 5. An unfinished one with 3 finished stages, where the content now has only 3,
        // has nothing left to work on and is completed instead.
        if (model.IsRestored && model.Stage != stages)
        {
            model.Stage = stages;
            Save();
        }
        else if (!model.IsRestored && model.Stage >= stages) AutoCompleteRestoration(mapItemDefinition.MapIndex, mapItemDefinition);
    }

    /// <summary>At every start, for what the save knows of the maps in use: content may be newer.</summary>
    public void CheckAllRestorableStateChanges()
    {
        foreach (var map in Models.Values.ToList())
        {
            // Without placement data nobody can tell whether a building still stands, so the map's
            // records stay as they are.
            if (_mapPlacementDataManager.GetMapDataModel(map.MapIndex) is not { } data) continue;
            // A copy is walked because AutoCompleteRestoration writes into this dictionary while
            // the loop runs.
            foreach (var (id, model) in map.ModelDataById.ToList())
            {
                // Only an id that has no definition and that the map data does not report either
                // counts as lost; one it still reports is left as it is.
                if (data.MapItemDefinitionsByDefinitionId.TryGetValue(id, out var building)) CheckStageChanges(building);
                else if (!data.Has(id)) LeaveLostRuin(model.PartialProgressModel);
            }
        }
    }

    public void ResetRestoration(MapItemDefinition mapItemDefinition)
    {
        var model = GetOrCreateModel(mapItemDefinition);
        (model.Stage, model.IsRestored) = (0, false);
        // Saved before the signal, so that listeners read stage 0.
        Save();
        _signalBus.Fire(new RestorationResetSignal(mapItemDefinition));
        // A crossing is announced here as well, since one that was open may be closed again.
        if (GetRestorableBuildingInfo(mapItemDefinition) is { NavigatableAfterRestoration: true }) _crossings.Announce(mapItemDefinition);
    }

    /// <summary>
    /// For a stage paid in parts, ready means that everything has been handed over. A blueprint has
    /// no parts, so there the inventory must hold its price.
    /// </summary>
    public bool IsReadyToRestoreStage(MapItemDefinition mapItemDefinition, bool isBlueprintRequirement)
    {
        if (!CanBeMended(mapItemDefinition)) return false;
        return isBlueprintRequirement
            ? CanPayBlueprint(mapItemDefinition)
            : GetPartialProgressModel(mapItemDefinition)?.IsCompleted() ?? false;
    }

    /// <summary>
    /// Differs from IsReadyToRestoreStage for stages paid in parts only: here the partial progress
    /// manager decides whether the model can be completed, so not everything has to be handed over
    /// yet.
    /// </summary>
    public bool IsReadyToCompleteRestorationRequirement(MapItemDefinition mapItemDefinition, bool isBlueprintRequirement)
    {
        if (!CanBeMended(mapItemDefinition)) return false;
        return isBlueprintRequirement
            ? CanPayBlueprint(mapItemDefinition)
            : GetPartialProgressModel(mapItemDefinition) is { } model && _partialProgressManager.IsModelCompletable(model);
    }

    /// <summary>
    /// Buildings without a record count as 0. Of several with the same ratio the first wins: 0.2,
    /// 0.7, 0.7 gives the second building. An empty or fully filtered list gives null.
    /// </summary>
    public MapItemDefinition? GetMostPartiallyFilled(IEnumerable<MapItemDefinition> restorableItems,
        Func<MapItemDefinition, bool>? filter = null) =>
        restorableItems.Where(item => filter?.Invoke(item) ?? true)
            .MaxBy(item => GetMapItemRestorationModel(item)?.PartialProgressModel.GetFillRatio() ?? 0);

    /// <summary>
    /// Adds to the inventory, not to the progress, and only what is lacking. If 20 are needed, 5
    /// given and 8 held, 7 are added. A finished building has no requirement and gets nothing.
    /// </summary>
    public void AddNeededResourceToRestore(MapItemDefinition? mapItemDefinition, PartialProgressModel? partialModel, int reasonId)
    {
        if (mapItemDefinition is null || partialModel == null) return;
        foreach (var needed in GetRestorationRequirement(mapItemDefinition) ?? [])
            if (GetPartialRequiredAmount(partialModel, needed) is > 0 and var amount)
                _exchangeManagerWrapper.ProcessAtomic(new ExchangeData(needed.Type, needed.SubType, amount), reasonId);
    }

    public void RemoveRestorationData(MapItemDefinition mapItemDefinition)
    {
        // Without its record the building reads as stage 0 again. There is nothing to save if it
        // had none.
        if (GetModel(mapItemDefinition.MapIndex)?.ModelDataById.Remove(mapItemDefinition.Id ?? "") == true) Save();
    }

    /// <summary>The island is gone, and what was handed over for its ruins comes home.</summary>
    public override bool RemoveMapData(string mapIndex)
    {
        // Has to happen before the base call, which takes away the records that know what was
        // given.
        foreach (var ruin in GetModel(mapIndex)?.ModelDataById.Values.ToList() ?? []) GiveBack(ruin.PartialProgressModel);
        return base.RemoveMapData(mapIndex);
    }

    protected override Dictionary<string, WispRestorationsOfMapData> MapsIn(WispRestorationsByMapData record) => record.RestorationsOfMap;
    protected override MapRestorationsModel Read(string mapIndex, WispRestorationsOfMapData saved) => new(mapIndex, saved);
    protected override WispRestorationsOfMapData? Write(MapRestorationsModel model) => model.IsEmpty ? null : model.ConvertToWisp();

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        SetManagerReady();
        CheckAllRestorableStateChanges(); // what it changes is saved only by a manager that is ready
        yield break;
    }

    /// <summary>
    /// An empty list instead of null lets the callers count, skip and index without asking whether
    /// the building can be restored at all.
    /// </summary>
    private List<RestorationRequirement> StagesOf(MapItemDefinition building) =>
        GetRestorableBuildingInfo(building)?.RestorationRequirements ?? [];

    /// <param name="building">On the active map.</param>
    private bool IsOutOfTheFog(MapItemDefinition building) =>
        _mapLoadManager.GetActiveMap()?.MapItemsController.Find(building) != null;

    private MapItemRestorationModel GetOrCreateModel(MapItemDefinition building)
    {
        var models = GetOrCreateMapModel(building.MapIndex).ModelDataById;
        // While the new record is being made the lookup still finds none and says stage 0, so its
        // progress starts with the price of the first stage. The building needs an id here.
        return models.TryGetValue(building.Id!, out var known) ? known : models[building.Id!] = CreateMapItemRestorationModel(building);
    }

    /// <summary>It stands on the map no more, so nobody can go on with it.</summary>
    private void LeaveLostRuin(PartialProgressModel begun)
    {
        // Where nothing above zero was given there is nothing to return, and the save is spared.
        if (!begun.GivenExchanges.Exists(given => given.Value > 0)) return;
        GiveBack(begun);
        Save();
    }

    /// <summary>Nobody pays for what comes by itself, or never.</summary>
    private void GiveBack(PartialProgressModel? begun)
    {
        if (begun != null) _partialProgressManager.GiveBack(begun);
    }

    /// <summary>
    /// IsKnown stands last because it logs an error; locked and finished buildings drop out before
    /// it.
    /// </summary>
    private bool CanBeMended(MapItemDefinition building) =>
        IsUnlocked(building.ItemSubType) && !IsRestorationFinished(building) && IsKnown(building);

    private bool IsKnown(MapItemDefinition building)
    {
        if (GetRestorableBuildingInfo(building) != null) return true;
        App.Log(LogKind.Error, $"Missing restorable building info : {building.ItemSubType} in map {_mapLoadManager.GetActiveMapIndex()}");
        return false;
    }

    /// <summary>
    /// Blueprints are measured by the unreduced price, the same that the window shows for them.
    /// False when no stage is left.
    /// </summary>
    private bool CanPayBlueprint(MapItemDefinition building) =>
        GetRestorationRequirementNonBuffed(building)?.All(price => HeldOf(price) >= price.Value) ?? false;

    private int HeldOf(ExchangeData exchange) => _inventoryManager.GetValue(exchange.Type, exchange.SubType);
}
