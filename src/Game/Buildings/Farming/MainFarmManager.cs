/*
 * Keeps the state of the beds by map and leads each through its round: StartFarm makes an empty
 * bed Producing, Ripen makes it Complete, and ClaimCompletedFarm empties it again. Ripen is
 * reached by the timer, by gems, or by fertilizer that uses up the remaining time. Timers belong
 * to BuildingClock and not to the models, so code that changes one must keep the other in step. In
 * play, a change of state is saved before its signal is fired. InitializeManager repairs loaded
 * data before it reports the manager as ready.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Reminders;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Farming;

/// <inheritdoc cref="IFarmManager"/>
public sealed class MainFarmManager
    : SavedByMap<MapFarmsModel, WispFarmsByMapData, WispFarmsOfMapData>, IFarmManager, IGoodsSource, ITimerSubscriber, IDataResettable
{
    private static readonly TimedKind Time =
        new() { TimerGroup = "FarmManager-Map", PriceKey = "Farm", TimeMultiplierKey = "farm_time_multiplier" };
    private static readonly FertilizerKind Compost = FertilizerKind.CompostFor(
        LogConstants.FARM_TIME_REDUCTION_WITH_FERTILIZER, BankPopupShowSource.FarmGem, BankPopupShowSource.FarmFertilizer);

    [Inject] private readonly Container _container = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly NotificationManager _notificationManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly IEarlyGameAbTestManager _earlyGameAbTestManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly LevelClosePayout _levelClosePayout = null!;
    [Inject] private readonly FarmWork _work = null!;
    [Inject] private readonly WorkReminder _reminder = null!;

    private readonly BedNumbers _numbers = new();
    private BuildingClock _clock = null!; // both are set by OnCreate
    private Shortcuts _shortcuts = null!;
    private FarmItemBehaviour? _lastSelectedFarm;

    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_FARMSBYMAP;

    /// <summary>
    /// Reads _clock, so OnCreate must have run before. What the clock needs is added to the
    /// manager's own needs.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() =>
    [
        .. base.GetDependencies(), _mapPlacementDataManager, _mapInfoManager, _exchangeManagerWrapper, _taskNotifyService,
        _notificationManager, _buildingInfoManager, _expeditionManager, _unlockManager, _earlyGameAbTestManager, .. _clock.Needs,
    ];

    /// <summary>
    /// Adds only what is missing, so it can be called again for a bed with a crop without losing
    /// that crop.
    /// </summary>
    public void CheckInitial(MapItemDefinition mapItemDefinition)
    {
        if (GetModel(mapItemDefinition.MapIndex)?.Find(mapItemDefinition.Id) == null)
            AddFarmModel(new(mapItemDefinition), mapItemDefinition.MapIndex);
    }

    /// <summary>
    /// Changes to the model made up for an unknown bed are lost, as it is in no map model. That is
    /// why StartFarm calls CheckInitial first.
    /// </summary>
    public FarmModel GetFarmModel(MapItemDefinition mapItemDefinition) =>
        GetModel(mapItemDefinition.MapIndex)?.Find(mapItemDefinition.Id) ?? new(mapItemDefinition);

    /// <summary>
    /// Replaces whatever was known under the same id, crop included, and creates the map's model if
    /// there is none yet.
    /// </summary>
    public void AddFarmModel(FarmModel farmModel, string mapIndex)
    {
        GetOrCreateMapModel(mapIndex).Add(farmModel);
        Save();
    }

    public void DeleteFarmModel(string mapItemDefinitionId, string mapIndex)
    {
        if (GetModel(mapIndex)?.ModelDataById.Remove(mapItemDefinitionId) == true) Save();
    }

    public bool IsFarm(MapItemDefinition mapItemDefinition) => _buildingInfoManager.IsFarmBuilding(mapItemDefinition.ItemSubType);

    /// <summary>
    /// A harvest changes the state but leaves ResourceItemType, so an empty bed still answers with
    /// its last crop. Whoever means the present crop must look at the state too.
    /// </summary>
    public FarmRecipe? GetRecipeOfModel(MapItemDefinition mapItemDefinition, FarmModel farmModel) =>
        RecipesOf(mapItemDefinition.ItemSubType).Find(recipe => recipe.Product == farmModel.ResourceItemType);

    public bool IsRecipeReady(FarmRecipe recipe) => _inventoryManager.GetValue(ExchangeType.Score, ScoreType.Coin) >= recipe.SeedPrice;

    public void SetSelectedFarm(MapItem? mapItem, bool isSelected)
    {
        // The last bed may have been destroyed since it was lit, hence the check by Alive. It goes
        // dark even if the same bed is lit again just below.
        _lastSelectedFarm.Alive()?.SetSelected(false);
        _lastSelectedFarm = null;
        if (mapItem?.GetMapItemBehaviour<FarmItemBehaviour>() is not { } bed) return;
        bed.SetSelected(isSelected);
        if (isSelected) _lastSelectedFarm = bed;
    }

    public void StartFarm(MapItemDefinition mapItemDefinition, FarmRecipe recipe)
    {
        CheckInitial(mapItemDefinition);
        var model = GetFarmModel(mapItemDefinition);
        // The state is asked first, so a bed in use costs nothing. PaySeeds must stay last,
        // because it doesn't only ask but takes the coins.
        if (model.State != FarmState.Empty || !_work.PaySeeds(recipe)) return;

        (model.ResourceItemType, model.State) = (recipe.Product, FarmState.Producing);
        // The clock gets the time with all that speeds up this bed, not the plain time of the
        // recipe.
        _clock.Begin(mapItemDefinition, GetRecipeTime(mapItemDefinition, recipe));
        _unlockManager.SetMapItemUnlocked(mapItemDefinition);
        Save();
        _work.ReportSowing(recipe);
        _work.ShowSowing(recipe, PlaceOf(mapItemDefinition));
        _signalBus.Fire(new FarmStartedSignal(mapItemDefinition, recipe, model));
        // The new crop may change LongestWaitAtHome, from which the reminder gets its seconds.
        _reminder.RefreshSoon(this);
    }

    public void ClaimCompletedFarm(MapItemDefinition mapItemDefinition)
    {
        var model = GetFarmModel(mapItemDefinition);
        if (model.State != FarmState.Complete) return;
        if (GetRecipeOfModel(mapItemDefinition, model) is not { } recipe)
        {
            // Nothing was sown, or content no longer knows what.
            model.State = FarmState.Empty;
            Save();
            _signalBus.Fire(new FarmClearedSignal(model));
            return;
        }
        // The goods are given before the bed is emptied; the other way round, a lack of room would
        // cost the player the crop. Experience is reckoned from the recipe's own time, so a bed
        // that works faster doesn't give less.
        if (!_work.GiveHarvest(recipe, _clock.ExperienceFor(recipe.TimeInSeconds), PlaceOf(mapItemDefinition))) return;

        model.State = FarmState.Empty;
        Save();
        _work.ReportHarvest(recipe);
        _signalBus.Fire(new FarmClaimedSignal(mapItemDefinition, recipe, model));
    }

    public int GetCompleteWithGemAmount(MapItemDefinition mapItemDefinition) => _clock.GemPrice(mapItemDefinition);

    public bool CompleteWithGem(MapItemDefinition mapItemDefinition, int? agreedPrice = null)
    {
        // It may have ripened while the player was asked.
        var model = GetFarmModel(mapItemDefinition);
        if (model.State != FarmState.Producing) return false;
        var place = PlaceOf(mapItemDefinition);
        // The state changes only after the payment has succeeded, so a refusal leaves the crop
        // growing.
        if (!_shortcuts.TryPayWithGems(
            mapItemDefinition, null, LogConstants.FARM_COMPLETED_WITH_GEMS, model.ResourceItemType, place, agreedPrice))
            return false;
        Ripen(mapItemDefinition, model, isGemCompleted: true);
        return true;
    }

    public bool UseFertilizer(MapItemDefinition mapItemDefinition)
    {
        var model = GetFarmModel(mapItemDefinition);
        if (model.State != FarmState.Producing) return false;
        var effect = _shortcuts.Fertilize(mapItemDefinition, null, model.ResourceItemType, PlaceOf(mapItemDefinition));
        // There are three outcomes: None gives false, Finished ripens the bed and gives true, and
        // a piece that merely shortens the wait gives true while the bed stays Producing.
        if (effect == FertilizerEffect.Finished)
        {
            LogManager.LogAction(LogConstants.FARM_COMPLETED_WITH_FERTILIEZER, model.ResourceItemType);
            Ripen(mapItemDefinition, model, isFertilizerCompleted: true);
        }
        return effect != FertilizerEffect.None;
    }

    public (int Item, int Count, int Seconds) GetFertilizer() => _shortcuts.Fertilizer;

    /// <summary>
    /// Beds on maps that aren't loaded don't count here, even if they are ripe.
    /// </summary>
    public bool IsProductCompletedInAnyBuilding(int resourceItemType) =>
        LoadedBeds.Any(bed => bed.State == FarmState.Complete && bed.ResourceItemType == resourceItemType);

    public bool IsAnyProductOfBuildingCompleted(MapItemDefinition mapItemDefinition) =>
        GetFarmModel(mapItemDefinition).State == FarmState.Complete;

    /// <summary>
    /// Filters the models of the active map first and then looks up their definitions, dropping
    /// beds that have none. The squared distance from the camera's cell to the bed's rect position
    /// is enough for comparing: with the camera at (10, 10), a bed at (12, 10) has 4 and one at
    /// (10, 13) has 9, so the first wins. The answer is null if no bed is left or the nearest has
    /// no item on the map.
    /// </summary>
    public MapItem? GetClosestFarmToCamera(string farmBuildingType)
    {
        if (_mapPlacementDataManager.GetActiveMapDataModel() is not { } map) return null;
        var camera = _cameraController.CameraPositionController.GetCellPosition().ToVector2();
        var nearest = GetModel(map.MapDefinitionsRawData.Index)?.ModelDataById.Values
            .Where(bed => bed.State == FarmState.Producing && bed.FarmBuildingType == farmBuildingType)
            .Select(bed => map.MapItemDefinitionsByDefinitionId.GetValueOrDefault(bed.MapItemDefinitionId)).OfType<MapItemDefinition>()
            .MinBy(bed => Vector2.DistanceSquared(bed.Rect.Position.ToVector2(), camera));
        return nearest is null ? null : ItemOf(nearest);
    }

    public float GetRemainingTime(MapItemDefinition mapItemDefinition) => _clock.Remaining(mapItemDefinition);
    public string GetMapItemDefinitionIdForFarmBed(string mapIndex, string farmBuildingType) => _numbers.NextId(mapIndex, farmBuildingType);

    public IReadOnlyList<Vector2I> GetFarmZoneMetas(string mapIndex, string farmPostType) =>
        _metaManager.SoilOf(mapIndex, farmPostType);

    public bool IsProductOfFarm(int resourceItemType, string farmBuildingType) =>
        RecipesOf(farmBuildingType).Exists(recipe => recipe.Product == resourceItemType);

    /// <summary>
    /// StartFarm and StartMissingTimers start the clock with this same number, so a time shown from
    /// here matches the one that runs.
    /// </summary>
    public int GetRecipeTime(MapItemDefinition mapItemDefinition, FarmRecipe recipe) =>
        _clock.SecondsFor(mapItemDefinition, recipe.TimeInSeconds);

    /// <summary>
    /// The limit methods expect the definition of a post, not of a bed, since the subtype is looked
    /// up among the posts.
    /// </summary>
    public int GetCurrentLimit(MapItemDefinition mapItemDefinition) =>
        PostOf(mapItemDefinition).LimitAt(_levelManager.GetLevel());
    /// <summary>
    /// True once no further level raises the limit. It says nothing about how many beds are already
    /// placed.
    /// </summary>
    public bool IsMaxLimitReached(MapItemDefinition mapItemDefinition) =>
        GetNextAvailableLimitInfo(mapItemDefinition) == null;
    public LimitInfo? GetNextAvailableLimitInfo(MapItemDefinition mapItemDefinition) =>
        PostOf(mapItemDefinition).NextLimitAfter(_levelManager.GetLevel());

    /// <summary>
    /// A timer brings only its identifier, so the clock has to find the bed for it. If there is
    /// none any more, that is logged and no state changes.
    /// </summary>
    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        if (_clock.FindBuilding(identifier) is { } bed) Ripen(bed, GetFarmModel(bed));
        else LogManager.sendLogErrorEvent("FarmBed is gone!", LogPriority.NORMAL, nameof(MainFarmManager), nameof(TimerFinished));
    }

    public override bool RemoveMapData(string mapIndex)
    {
        // Timers aren't part of the map's models, so they have to be deleted separately, or they
        // would go on for beds whose data is gone.
        _clock.DeleteMap(mapIndex);
        return base.RemoveMapData(mapIndex);
    }

    /// <summary>
    /// Names the post as the source, not the beds: the post's info tells its type of bed, and the
    /// recipes of that type are searched. The item type is checked first, so that only posts are
    /// looked up as posts.
    /// </summary>
    public bool Brings(MapItemDefinition building, int goods) =>
        building.ItemType == MapItemType.FarmPost
            && IsProductOfFarm(goods, _buildingInfoManager.GetFarmPostInfo(building.ItemSubType).FarmBuildingType);

    protected override Dictionary<string, WispFarmsOfMapData> MapsIn(WispFarmsByMapData record) => record.FarmsOfMapDict;
    protected override MapFarmsModel Read(string mapIndex, WispFarmsOfMapData saved) => new(mapIndex, saved);
    /// <summary>
    /// A map without beds gives null instead of an empty record.
    /// </summary>
    protected override WispFarmsOfMapData? Write(MapFarmsModel model) => model.IsEmpty ? null : model.ConvertToWisp();

    protected override void OnCreate()
    {
        // The clock must come first, because Shortcuts is built with it.
        _clock = _container.New<BuildingClock>(Time, this);
        _shortcuts = _container.New<Shortcuts>(_clock, Compost);
    }

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        // Without a model for any map, the beds that already lie at home get their first ones.
        if (Models.Count == 0) SowFirstBeds();
        // Ids in use must be noted before anybody asks NextId for a new bed; a repeated id would
        // replace the older bed's model.
        foreach (var map in Models.Values)
            foreach (var bed in map.ModelDataById.Values) _numbers.Note(map.MapIndex, bed);
        foreach (var bed in BedsAtHome) _numbers.Note(MapTypeHelper.BaseMapIndex, new(bed)); // makers may have skipped their first harvest
        if (_expeditionManager.GetFinishedExpeditionMapIndexes().Contains(MapTypeHelper.TutorialMapIndex)) CloseBedsLockedByLevel();
        ClearUnknownCrops();
        // StartMissingTimers asks whether a timer is running, so it is handed over to be called
        // after the binding and isn't called here directly.
        _clock.Start(afterBinding: StartMissingTimers);
        SetManagerReady();
        // The steps above change models without saving them, so this one save covers them all.
        Save();
        _reminder.Start(() => LongestWaitAtHome, seconds => new NotificationDataFarmCompleted(seconds));
        yield break;
    }

    /// <summary>
    /// A loaded map that has no farm model adds nothing.
    /// </summary>
    private IEnumerable<FarmModel> LoadedBeds =>
        _mapPlacementDataManager.GetLoadedMaps().SelectMany(map => GetModel(map)?.ModelDataById.Values.AsEnumerable() ?? []);

    /// <summary>
    /// Takes the longest wait and not the next one: with 60 and 300 seconds left it gives 300, when
    /// the last crop is ripe too. It is 0 if nothing grows at home or home has no model.
    /// </summary>
    private float LongestWaitAtHome => GetModel(MapTypeHelper.BaseMapIndex)?.ModelDataById.Values
        .Where(bed => bed.State == FarmState.Producing).Select(bed => _clock.Remaining(DefinitionOf(bed, MapTypeHelper.BaseMapIndex)))
            .DefaultIfEmpty().Max() ?? 0;

    /// <summary>
    /// A type that isn't a farm building gives an empty list, so callers can search it without a
    /// check of their own.
    /// </summary>
    private List<FarmRecipe> RecipesOf(string bedType) =>
        _buildingInfoManager.IsFarmBuilding(bedType) ? _buildingInfoManager.GetFarmBuildingInfo(bedType).Recipes : [];

    private FarmPostInfo PostOf(MapItemDefinition post) => _buildingInfoManager.GetFarmPostInfo(post.ItemSubType);

    private MapItem? ItemOf(MapItemDefinition bed) =>
        _mapLoadManager.GetActiveMap()?.MapItemsController.Find(bed);
    /// <summary>
    /// A bed that has no item on the active map still gets a place, reckoned from its definition.
    /// </summary>
    private Vector3 PlaceOf(MapItemDefinition bed) => ItemOf(bed)?.GetUIAnchorPosition() ?? bed.GetRectCenterWorldPosition();

    /// <summary>
    /// Describes a bed from its model alone, so it also works if the bed isn't found on the map. No
    /// position goes into it, so it serves for timers and recipes but not for places.
    /// </summary>
    private static MapItemDefinition DefinitionOf(FarmModel bed, string mapIndex) =>
        BuildingClock.Describe(mapIndex, MapItemType.FarmBuilding, bed.FarmBuildingType, bed.MapItemDefinitionId);

    /// <summary>
    /// The common end for timer, gems and fertilizer. It checks neither the state nor the clock;
    /// the callers for gems and fertilizer make sure beforehand that the bed is Producing. The
    /// signal's recipe is null if content doesn't know the crop.
    /// </summary>
    private void Ripen(MapItemDefinition bed, FarmModel model, bool isGemCompleted = false, bool isFertilizerCompleted = false)
    {
        model.State = FarmState.Complete;
        Save();
        _signalBus.Fire(new FarmCompletedSignal(bed, GetRecipeOfModel(bed, model), model, isGemCompleted, isFertilizerCompleted));
    }

    /// <summary>All that lie there, sown or not.</summary>
    private IEnumerable<MapItemDefinition> BedsAtHome => _mapPlacementDataManager
        .GetOrCreateMapPlacementDataModel(MapTypeHelper.BaseMapIndex).PlacementModelsByMainPosition.Values
        .Where(bed => bed.ItemType == MapItemType.FarmBuilding);

    /// <summary>
    /// Gives the ordinary beds at home their first models: ripe with the starter crop in the
    /// default tutorial, otherwise empty. A ripe bed needs no timer, so none is started.
    /// </summary>
    private void SowFirstBeds()
    {
        var isRipe = _earlyGameAbTestManager.IsDefaultTutorial();
        foreach (var bed in BedsAtHome.Where(bed => bed.ItemSubType == BuildingTypeConstants.FARMBED))
        {
            var model = new FarmModel(bed);
            if (isRipe) (model.State, model.ResourceItemType) = (FarmState.Complete, FarmRecipe.StarterCrop);
            GetOrCreateMapModel(MapTypeHelper.BaseMapIndex).Add(model);
        }
    }

    /// <summary>Whoever waited for what content no longer has would harvest nothing.</summary>
    private void ClearUnknownCrops()
    {
        foreach (var map in Models.Values)
        {
            // Only the state of a bed changes in the loop, not the dictionary, so it can be walked
            // without a copy.
            foreach (var bed in map.ModelDataById.Values.Where(bed => bed.State != FarmState.Empty))
            {
                var definition = DefinitionOf(bed, map.MapIndex);
                if (GetRecipeOfModel(definition, bed) != null) continue;
                // A timer left running would later call Ripen and make the emptied bed Complete.
                _clock.Stop(definition);
                bed.State = FarmState.Empty;
            }
        }
    }

    /// <summary>
    /// Empties beds whose type isn't open at the player's level and collects what is paid for them.
    /// It runs before ClearUnknownCrops, so it may still meet crops without a recipe.
    /// </summary>
    private void CloseBedsLockedByLevel()
    {
        foreach (var map in Models.Values)
        {
            foreach (var bed in map.ModelDataById.Values.Where(bed => _buildingInfoManager.IsFarmBuilding(bed.FarmBuildingType)))
            {
                var info = _buildingInfoManager.GetFarmBuildingInfo(bed.FarmBuildingType);
                if (_levelClosePayout.IsOpen(info)) continue;
                var definition = DefinitionOf(bed, map.MapIndex);
                // Must come before the state is reset, since the state decides whether a crop is
                // paid. A growing crop counts in full like a ripe one: a recipe with a
                // ProductAmount of 3 adds 3 pieces. An empty bed or an unknown crop adds no
                // product.
                _levelClosePayout.Add(info, bed.State != FarmState.Empty
                    && GetRecipeOfModel(definition, bed) is { } crop ? [FarmWork.ProductOf(crop)] : []);
                _clock.Stop(definition);
                bed.State = FarmState.Empty;
            }
        }
        // Paid once after the loops, for all maps together.
        _levelClosePayout.PayOut(reportsKinds: true);
    }

    /// <summary>
    /// A damaged save may have lost a timer. The crop begins anew then, or it would grow for ever. Nobody waits for what grows in a bed that
    /// is gone.
    /// </summary>
    private void StartMissingTimers(string mapIndex)
    {
        foreach (var bed in GetModel(mapIndex)?.ModelDataById.Values.Where(bed => bed.State == FarmState.Producing).ToList() ?? [])
        {
            // Looks for the bed as it is placed, and doesn't use DefinitionOf, which would
            // describe a bed that is gone just as well.
            if (_mapPlacementDataManager.FindMapItem(mapIndex, bed.MapItemDefinitionId) is not { } definition)
            {
                Warn("Timer FarmBed definition does not exists!");
                continue;
            }
            // A running timer is left alone, so a sound save keeps its remaining time. Unknown
            // crops have no time to start with.
            if (_clock.IsRunning(definition) || GetRecipeOfModel(definition, bed) is not { } recipe) continue;
            Warn("Farm is producing but no timer exists");
            _clock.Begin(definition, GetRecipeTime(definition, recipe));
        }
        static void Warn(string message) =>
            LogManager.sendLogWarningEvent(message, LogPriority.NORMAL, nameof(MainFarmManager), "LogWarningIfTimersNotPresent");
    }
}
