/*
 * Runs tree beds through their states: planting takes a bed from Empty to Waiting, watering to
 * Producing, and a timer, gems or compost to ReadyToClaim. A harvest leads back to Waiting or on
 * to Depleted, and clearing the old tree makes the bed Empty again. The beds are kept by map in
 * models that the base class loads and saves. TreeWork handles what is paid and gained,
 * BuildingClock the timers, and Shortcuts what is sped up. Each step checks the state, lets the
 * helper do its part, then changes the bed, saves and fires its signal. OnCreate has to build the
 * clock before dependencies are asked for or loading begins.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <inheritdoc cref="ITreeFarmManager"/>
public sealed class MainTreeFarmManager
    : SavedByMap<MapTreeFarmsModel, WispTreeFarmsByMapData, WispTreeFarmsOfMapData>, ITreeFarmManager, IGoodsSource, ITimerSubscriber,
    IDataResettable
{
    /// <summary>
    /// Experience keeps its default settings with a divider of 25, and seconds aren't rounded
    /// before the player's advantages shorten them.
    /// </summary>
    private static readonly TimedKind Time =
        new() { TimerGroup = "TreeFarmManager-Map", PriceKey = "TreeFarm", TimeMultiplierKey = "treefarm_time_multiplier" };
    private static readonly FertilizerKind Compost = FertilizerKind.CompostFor(
        LogConstants.TREEFARM_TIME_REDUCTION_WITH_FERTILIZER, BankPopupShowSource.TreeFarmGem, BankPopupShowSource.TreeFarmFertilizer);

    [Inject] private readonly Container _container = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly RanchItemManager _ranchItemManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly LevelClosePayout _levelClosePayout = null!;
    [Inject] private readonly TreeWork _work = null!;

    private BuildingClock _clock = null!; // both are set by OnCreate
    private Shortcuts _shortcuts = null!;
    private TreeFarmBedItemBehaviour? _lastSelectedTreeFarm;

    /// <summary>
    /// Goods are looked for by post, not by bed. The item type is checked first, because only the
    /// subtype of a post may be looked up as one.
    /// </summary>
    public bool Brings(MapItemDefinition building, int goods) =>
        building.ItemType == MapItemType.TreeFarmPost
            && IsProductOfTreeFarm(goods, _buildingInfoManager.GetTreeFarmPostInfo(building.ItemSubType).TreeFarmBedType);

    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_TREEFARMSBYMAP;

    /// <summary>
    /// Reads the needs of the clock, so OnCreate must have run before.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() =>
    [
        .. base.GetDependencies(), _mapPlacementDataManager, _buildingInfoManager, _ranchItemManager, _exchangeManagerWrapper,
        .. _clock.Needs,
    ];

    /// <summary>
    /// Saves only when a bed is new, so it may be called again and again. Whoever wants to change a
    /// bed needs it first, or the change goes to a model that nobody keeps.
    /// </summary>
    public void CheckInitial(MapItemDefinition mapItemDefinition)
    {
        if (GetModel(mapItemDefinition.MapIndex)?.Find(mapItemDefinition.Id) == null)
            AddTreeFarmModel(NewModel(mapItemDefinition), mapItemDefinition.MapIndex);
    }

    /// <summary>
    /// For an unknown bed each call makes another model, so what is written to one isn't found by
    /// the next call.
    /// </summary>
    public TreeFarmModel GetTreeFarmModel(MapItemDefinition mapItemDefinition) =>
        GetModel(mapItemDefinition.MapIndex)?.Find(mapItemDefinition.Id) ?? NewModel(mapItemDefinition);

    /// <summary>
    /// A model with the same id is replaced, along with whatever grew in it.
    /// </summary>
    public void AddTreeFarmModel(TreeFarmModel model, string mapIndex)
    {
        GetOrCreateMapModel(mapIndex).Add(model);
        Save();
    }

    public bool IsTreeFarmBed(MapItemDefinition mapItemDefinition) => _buildingInfoManager.IsTreeFarmBed(mapItemDefinition.ItemSubType);
    public RanchItemInfo? GetTree(MapItemDefinition mapItemDefinition) => TreeOf(GetTreeFarmModel(mapItemDefinition));

    /// <summary>
    /// Goes by the post id that the bed remembers and looks on the bed's own map, which need not be
    /// the active one.
    /// </summary>
    public MapItemDefinition? GetPost(MapItemDefinition mapItemDefinition) =>
        _mapPlacementDataManager.GetMapDataModel(mapItemDefinition.MapIndex)?
        .MapItemDefinitionsByDefinitionId.GetValueOrDefault(GetTreeFarmModel(mapItemDefinition).TreeFarmPostDefinitionId);

    public MapItem? GetTreeFarmPostMapItemById(string postDefinitionId) =>
        FindPost(postDefinitionId) is { } post ? GetMapItemAtCell(post.Rect.Position) : null;

    /// <summary>
    /// "" stands for DEFAULT_TREE_POST. Only the active map is searched, so a post elsewhere gives
    /// null.
    /// </summary>
    public TreeFarmPostInfo? GetTreeFarmPostInfoByDefId(string postDefinitionId) =>
        FindPost(postDefinitionId == "" ? TreeFarmModel.DEFAULT_TREE_POST : postDefinitionId) is { } post
            ? _buildingInfoManager.GetTreeFarmPostInfo(post.ItemSubType)
            : null;

    /// <summary>
    /// Having exactly the price is enough: 50 of 50 is ready. Nothing is paid here; that happens in
    /// PlantTree. The pattern with var only gives the price a name.
    /// </summary>
    public bool IsTreeReady(int treeType) => _ranchItemManager.GetRanchItemInfo(treeType).Requirement is var price
        && _inventoryManager.GetValue(price.Type, price.SubType) >= price.Value;

    public int GetTotalTreeCountInPost(string mapIndex, string postDefinitionId) => BedsOf(mapIndex, postDefinitionId).Count();

    /// <summary>
    /// A depleted tree still counts, since its bed keeps the kind until ClaimDepleted clears it.
    /// Until then it takes up room under the limit.
    /// </summary>
    public int GetTreeCountAtPost(string mapIndex, string postDefinitionId, int treeType) =>
        BedsOf(mapIndex, postDefinitionId).Count(bed => bed.RanchItemSubType == treeType);

    /// <summary>
    /// Without a post this gives (0, 0). IsEnough reads that as full, because 0 &gt;= 0, and so
    /// PlantTree refuses.
    /// </summary>
    public (int Count, int Limit) CountTrees(MapItemDefinition mapItemDefinition, int treeType) =>
        GetPost(mapItemDefinition) is { } post
            ? (GetTreeCountAtPost(post.MapIndex, post.Id!, treeType), GetItemCurrentLimit(post, treeType))
            : default;

    /// <summary>
    /// Counts what stands on the active map, not the models, so a bed without a model counts too.
    /// Without an active map it is 0.
    /// </summary>
    public int GetTreeFarmBedCount(TreeFarmPostInfo post) => _mapLoadManager.GetActiveMap()?.MapItemsController.GetAllMapItems()
        .Count(item => item.GetTypeTuple() == new MapItemTypeTuple(MapItemType.TreeFarmBed, post.TreeFarmBedType)) ?? 0;

    public void SetSelectedTreeFarm(MapItem? mapItem, bool isSelected)
    {
        // The old light goes out first, so at most one bed is lit. With isSelected false the
        // mapItem isn't looked at: whichever bed was lit goes dark, and null will do.
        _lastSelectedTreeFarm.Alive()?.SetSelected(false);
        _lastSelectedTreeFarm = isSelected ? mapItem?.GetMapItemBehaviour<TreeFarmBedItemBehaviour>() : null;
        _lastSelectedTreeFarm?.SetSelected(true);
    }

    public bool PlantTree(MapItemDefinition mapItemDefinition, int treeType)
    {
        // Must come before the bed is fetched, or the tree would be planted in a model that isn't
        // kept and would be missing from the save.
        CheckInitial(mapItemDefinition);
        var bed = GetTreeFarmModel(mapItemDefinition);
        if (bed.State != TreeFarmState.Empty || IsEnough(mapItemDefinition, treeType)) return false;
        // Last of the checks, because the player pays here. If it fails, the bed is still
        // untouched.
        if (!_work.Plant(_ranchItemManager.GetRanchItemInfo(treeType), PlaceOf(mapItemDefinition))) return false;

        (bed.RanchItemSubType, bed.CompletedAmount, bed.State) = (treeType, 0, TreeFarmState.Waiting);
        _unlockManager.SetMapItemUnlocked(mapItemDefinition);
        // Saved before the signal, so whoever listens finds the bed as it is stored. The other
        // steps keep the same order.
        Save();
        _signalBus.Fire(new TreeFarmTreePurchasedSignal(mapItemDefinition, treeType));
        return true;
    }

    public bool StartProduction(MapItemDefinition mapItemDefinition)
    {
        var bed = GetTreeFarmModel(mapItemDefinition);
        // Water comes last in the condition, so none is used on a bed that isn't waiting or whose
        // tree is unknown to content.
        if (bed.State != TreeFarmState.Waiting || TreeOf(bed) is not { } tree || !_work.Water(tree, PlaceOf(mapItemDefinition)))
            return false;
        // The state is set before the clock begins, because TimerFinished passes over any bed that
        // isn't Producing.
        bed.State = TreeFarmState.Producing;
        _clock.Begin(mapItemDefinition, GetTreeProductionTime(mapItemDefinition, tree), bed.RanchItemSubType);
        Save();
        _signalBus.Fire(new TreeFarmStartedSignal(mapItemDefinition, tree.SubType));
        return true;
    }

    public bool ClaimProduction(MapItemDefinition mapItemDefinition)
    {
        var bed = GetTreeFarmModel(mapItemDefinition);
        if (bed.State != TreeFarmState.ReadyToClaim || TreeOf(bed) is not { } tree) return false;
        // If there is no room for the fruit, the bed stays ready and nothing is counted, so the
        // player can try again.
        if (!_work.GiveFruit(tree, _clock.ExperienceFor(tree.TimeInSeconds), PlaceOf(mapItemDefinition))) return false;
        bed.CompletedAmount += tree.ProductAmount;
        // With 4 fruits a harvest and a total of 10, the amount goes 4, 8, 12. The first two
        // harvests leave the tree waiting for water, and the third depletes it although it
        // overshoots.
        bed.State = bed.CompletedAmount >= tree.ProductTotalAmount ? TreeFarmState.Depleted : TreeFarmState.Waiting;
        Save();
        _signalBus.Fire(new TreeFarmClaimedSignal(mapItemDefinition, tree.SubType));
        // The last harvest fires two signals, the claim first. The state already is Depleted when
        // the first one is heard.
        if (bed.State == TreeFarmState.Depleted) _signalBus.Fire(new TreeFarmDepletedSignal(mapItemDefinition, tree.SubType));
        return true;
    }

    public void ClaimDepleted(MapItemDefinition mapItemDefinition)
    {
        var bed = GetTreeFarmModel(mapItemDefinition);
        if (bed.State != TreeFarmState.Depleted) return;
        // Read before Clear, since TreeOf finds nothing in an empty bed. If content doesn't know
        // the tree there is no wood, but the bed is freed all the same and the signal carries 0.
        var tree = TreeOf(bed);
        if (tree != null) _work.GiveWood(tree, PlaceOf(mapItemDefinition));
        bed.Clear();
        Save();
        _signalBus.Fire(new TreeFarmExpirationClaimedSignal(mapItemDefinition, tree?.SubType ?? 0));
    }

    /// <summary>
    /// The clock finds a timer by the bed together with the kind of tree, so both must be the same
    /// as when it began.
    /// </summary>
    public float GetRemainingTime(MapItemDefinition mapItemDefinition) =>
        _clock.Remaining(mapItemDefinition, GetTreeFarmModel(mapItemDefinition).RanchItemSubType);
    public int GetCompleteWithGemAmount(MapItemDefinition mapItemDefinition) =>
        _clock.GemPrice(mapItemDefinition, GetTreeFarmModel(mapItemDefinition).RanchItemSubType);

    public bool CompleteWithGem(MapItemDefinition mapItemDefinition, int? agreedPrice = null)
    {
        var bed = GetTreeFarmModel(mapItemDefinition);
        if (bed.State != TreeFarmState.Producing) return false;
        var (product, place) = (TreeOf(bed)?.Product ?? 0, PlaceOf(mapItemDefinition));
        // If the payment fails, the tree goes on growing as before. A product of 0 is passed on
        // when content doesn't know the tree.
        if (!_shortcuts.TryPayWithGems(mapItemDefinition, bed.RanchItemSubType, LogConstants.TREEFARM_COMPLETED_WITH_GEMS, product, place,
            agreedPrice)) return false;
        Ripen(mapItemDefinition, bed, isGemCompleted: true);
        return true;
    }

    /// <summary>
    /// There are three outcomes: None changes nothing and gives false, Finished ripens the tree at
    /// once, and anything else leaves it Producing until its timer ends. The last two give true.
    /// </summary>
    public bool UseFertilizer(MapItemDefinition mapItemDefinition)
    {
        var bed = GetTreeFarmModel(mapItemDefinition);
        if (bed.State != TreeFarmState.Producing) return false;
        var effect = _shortcuts.Fertilize(mapItemDefinition, bed.RanchItemSubType, TreeOf(bed)?.Product ?? 0, PlaceOf(mapItemDefinition));
        if (effect == FertilizerEffect.Finished)
        {
            LogManager.LogAction(LogConstants.TREEFARM_COMPLETED_WITH_FERTILIZER, bed.RanchItemSubType);
            Ripen(mapItemDefinition, bed, isFertilizerCompleted: true);
        }
        return effect != FertilizerEffect.None;
    }

    public (int Item, int Count, int Seconds) GetFertilizer() => _shortcuts.Fertilizer;

    public bool IsProductOfTreeFarm(int resourceItemType, string treeBedType) => TreesFor(resourceItemType, treeBedType).Any();

    public bool CanBear(MapItemDefinition mapItemDefinition, int resourceItemType)
    {
        var trees = TreesFor(resourceItemType, mapItemDefinition.ItemSubType);
        // A tree that stands there and bears the fruit is enough, whatever the limit says.
        // Otherwise the bed must be empty or depleted, and at least one fitting kind must have
        // room at the post. A bed where another kind still grows gives false.
        return (GetTree(mapItemDefinition) is { } standing && trees.Contains(standing.SubType))
            || (GetTreeFarmModel(mapItemDefinition).State is TreeFarmState.Empty or TreeFarmState.Depleted
                && trees.Any(tree => !IsEnough(mapItemDefinition, tree)));
    }

    /// <summary>
    /// Searches all loaded maps, not just the active one. A tree unknown to content has no product
    /// and so never matches.
    /// </summary>
    public bool IsProductCompletedInAnyBuilding(int resourceItemType) => _mapPlacementDataManager.GetLoadedMaps()
        .SelectMany(map => GetModel(map)?.ModelDataById.Values.AsEnumerable() ?? [])
        .Any(bed => bed.State == TreeFarmState.ReadyToClaim && TreeOf(bed)?.Product == resourceItemType);

    public int GetTreeProductionTime(MapItemDefinition mapItemDefinition, RanchItemInfo tree) =>
        _clock.SecondsFor(mapItemDefinition, tree.TimeInSeconds);

    /// <summary>
    /// The first entry in the data of a mark names the kind of post it belongs to. Marks without
    /// data are left out.
    /// </summary>
    public List<Vector2I> GetTreeFarmPivotMetas(string mapIndex, string postType) => [.. TreeFarmPlacement.InOrder(
        _metaManager.GetAllPositionsWithMeta(mapIndex, MetaType.TreeFarmBedPivot, data => data.FirstOrDefault() == postType))];

    public MapItem? GetMapItemAtCell(Vector2I cell) => _mapLoadManager.ItemAt(cell);

    /// <summary>As many beds as there are say which number comes next; one that is taken is left out.</summary>
    public string GetMapItemDefinitionIdForTreeFarmBed(string mapIndex, TreeFarmPostInfo post)
    {
        // With beds 1, 2 and 4 the count is 3, so 4 is tried first, found taken, and 5 is given.
        // The gap at 3 isn't filled.
        var number = GetTreeFarmBedCount(post) + 1;
        while (_mapPlacementDataManager.FindMapItem(mapIndex, IdOf(number)) != null) number++;
        return IdOf(number);

        string IdOf(int bed) => MapPlacementConstants.IdOf(mapIndex, MapItemType.TreeFarmBed, post.TreeFarmBedType, bed);
    }

    /// <summary>
    /// Here and in the limits below the definition is that of a post, not of a bed, and the
    /// player's level decides how many are allowed.
    /// </summary>
    public int GetCurrentLimit(MapItemDefinition mapItemDefinition) => LimitHelper.GetLimit(BedLimits(mapItemDefinition), Level, true);
    public bool IsMaxLimitReached(MapItemDefinition mapItemDefinition) =>
        LimitHelper.IsMaxLimitReached(BedLimits(mapItemDefinition), Level, true);
    public LimitInfo? GetNextAvailableLimitInfo(MapItemDefinition mapItemDefinition) =>
        LimitHelper.GetNextAvailableLimitInfo(BedLimits(mapItemDefinition), Level, true);

    /// <summary>
    /// CountTrees gets the post of a bed first and passes it here. A kind that the post doesn't
    /// name has an empty list of limits.
    /// </summary>
    public int GetItemCurrentLimit(MapItemDefinition mapItemDefinition, int itemType) =>
        LimitHelper.GetLimit(TreeLimits(mapItemDefinition, itemType), Level, true);
    public bool IsItemMaxLimitReached(MapItemDefinition mapItemDefinition, int itemType) =>
        LimitHelper.IsMaxLimitReached(TreeLimits(mapItemDefinition, itemType), Level, true);
    public LimitInfo? GetItemNextAvailableLimitInfo(MapItemDefinition mapItemDefinition, int itemType) =>
        LimitHelper.GetNextAvailableLimitInfo(TreeLimits(mapItemDefinition, itemType), Level, true);

    /// <summary>
    /// A bed that gems or compost have ripened already is no longer Producing, so a late timer
    /// can't ripen it twice. How often the timer was called makes no difference: one watering gives
    /// one harvest.
    /// </summary>
    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        if (_clock.FindBuilding(identifier) is { } bed && GetTreeFarmModel(bed) is { State: TreeFarmState.Producing } model)
            Ripen(bed, model);
    }

    public override bool RemoveMapData(string mapIndex)
    {
        // The timers go before the models, so none is left to ring for a bed that is gone.
        _clock.DeleteMap(mapIndex);
        return base.RemoveMapData(mapIndex);
    }

    protected override Dictionary<string, WispTreeFarmsOfMapData> MapsIn(WispTreeFarmsByMapData record) => record.TreeFarmsOfMapDict;
    protected override MapTreeFarmsModel Read(string mapIndex, WispTreeFarmsOfMapData saved) => new(mapIndex, saved);
    protected override WispTreeFarmsOfMapData? Write(MapTreeFarmsModel model) => model.IsEmpty ? null : model.ConvertToWisp();

    protected override void OnCreate()
    {
        // The clock comes first, because the shortcuts are built on it.
        _clock = _container.New<BuildingClock>(Time, this);
        _shortcuts = _container.New<Shortcuts>(_clock, Compost);
    }

    /// <summary>
    /// The order matters. Beds are loaded and cleaned before the clock starts, so no missing timer
    /// is begun for a tree that is about to go. StartMissingTimers waits for the binding, since it
    /// asks the clock what is running.
    /// </summary>
    protected override IEnumerator InitializeManager()
    {
        LoadData();
        ClearUnknownTrees();
        CloseBedsLockedByLevel();
        _clock.Start(afterBinding: StartMissingTimers);
        SetManagerReady();
        // The two cleaning steps change beds without saving, so this one call stores their work.
        Save();
        yield break;
    }

    private int Level => _levelManager.GetLevel();
    private List<LimitInfo> BedLimits(MapItemDefinition post) => _buildingInfoManager.GetTreeFarmPostInfo(post.ItemSubType).BedLimits;

    /// <summary>A tree that the post doesn't name may not be planted there.</summary>
    private List<LimitInfo> TreeLimits(MapItemDefinition post, int tree) =>
        _buildingInfoManager.GetTreeFarmPostInfo(post.ItemSubType).ItemLimitInfosById.GetValueOrDefault(tree)?.LimitInfos ?? [];

    /// <summary>
    /// Null means an empty bed or a tree that content doesn't know. ClearUnknownTrees tells the two
    /// apart by the state.
    /// </summary>
    private RanchItemInfo? TreeOf(TreeFarmModel bed) =>
        bed.State == TreeFarmState.Empty ? null : _ranchItemManager.FindRanchItemInfo(bed.RanchItemSubType);

    /// <summary>
    /// An unknown kind of bed gives no trees, and its settings aren't asked for.
    /// </summary>
    private IEnumerable<int> TreesFor(int fruit, string bedType) => !_buildingInfoManager.IsTreeFarmBed(bedType) ? []
        : _buildingInfoManager.GetTreeFarmBedInfo(bedType).RanchItemSubTypes
            .Where(tree => _ranchItemManager.GetRanchItemInfo(tree).Product == fruit);

    /// <summary>
    /// Reaching the limit is enough: 2 of 2 is full, 1 of 2 isn't. The pattern always matches and
    /// only names the two numbers.
    /// </summary>
    private bool IsEnough(MapItemDefinition bed, int treeType) =>
        CountTrees(bed, treeType) is var (count, limit) && count >= limit;

    /// <summary>
    /// The post is chosen once, when the model is made, and the bed keeps its id. If no post is
    /// found, the usual id is written down anyway.
    /// </summary>
    private TreeFarmModel NewModel(MapItemDefinition bed) => new(bed, FindPostOnIsland(bed)?.Id ?? TreeFarmModel.DEFAULT_TREE_POST);

    /// <summary>Of a bed that nobody has bought: the usual one, or on an island without that the one that sells such beds.</summary>
    private MapItemDefinition? FindPostOnIsland(MapItemDefinition bed)
    {
        // Null if the map has no data. The usual post wins even if another one sells this kind of
        // bed; among the others the first match is taken.
        var items = _mapPlacementDataManager.GetMapDataModel(bed.MapIndex)?.MapItemDefinitionsByDefinitionId;
        return items?.GetValueOrDefault(TreeFarmModel.DEFAULT_TREE_POST) ?? items?.Values.FirstOrDefault(item =>
            item.ItemType == MapItemType.TreeFarmPost
                && _buildingInfoManager.GetTreeFarmPostInfo(item.ItemSubType).TreeFarmBedType == bed.ItemSubType);
    }

    private MapItemDefinition? FindPost(string id) =>
        _mapLoadManager.GetActiveMapIndex() is { } mapIndex ? _mapPlacementDataManager.FindMapItem(mapIndex, id) : null;

    /// <summary>
    /// Goes by the post id in the models, so a bed counts for its post even when its map isn't the
    /// active one.
    /// </summary>
    private IEnumerable<TreeFarmModel> BedsOf(string mapIndex, string postId) =>
        (GetModel(mapIndex)?.ModelDataById.Values.AsEnumerable() ?? []).Where(bed => bed.TreeFarmPostDefinitionId == postId);

    /// <summary>
    /// The anchor of the bed on the active map, or the middle of its rectangle if the bed isn't
    /// found there.
    /// </summary>
    private Vector3 PlaceOf(MapItemDefinition bed) =>
        _mapLoadManager.GetActiveMap()?.MapItemsController.Find(bed)
            ?.GetUIAnchorPosition() ?? bed.GetRectCenterWorldPosition();

    /// <summary>
    /// Built from the saved model alone, so a timer can be found without asking the map for its
    /// item.
    /// </summary>
    private static MapItemDefinition DefinitionOf(TreeFarmModel bed, string mapIndex) =>
        BuildingClock.Describe(mapIndex, MapItemType.TreeFarmBed, bed.TreeBedType, bed.MapItemDefinitionId);

    /// <summary>
    /// Timer, gems and compost all end here, and the flags tell listeners which it was; both false
    /// means the timer. TreeFarmPopup stays open after compost, for instance. The timer itself
    /// isn't touched here.
    /// </summary>
    private void Ripen(MapItemDefinition definition, TreeFarmModel bed, bool isGemCompleted = false, bool isFertilizerCompleted = false)
    {
        bed.State = TreeFarmState.ReadyToClaim;
        Save();
        _signalBus.Fire(new TreeFarmProductionReadySignal(definition, bed, isGemCompleted, isFertilizerCompleted));
    }

    /// <summary>Nobody could harvest or clear away what content no longer has.</summary>
    private void ClearUnknownTrees()
    {
        foreach (var map in Models.Values)
        {
            foreach (var bed in map.ModelDataById.Values.Where(bed => bed.State != TreeFarmState.Empty && TreeOf(bed) is null))
            {
                _clock.Stop(DefinitionOf(bed, map.MapIndex), bed.RanchItemSubType); // or it would ripen the next tree
                // Only after Stop, which needs the kind of tree to find the timer.
                bed.Clear();
            }
        }
    }

    private void CloseBedsLockedByLevel()
    {
        foreach (var map in Models.Values)
        {
            // Beds of a kind that content doesn't know are passed over, because their level can't
            // be looked up.
            foreach (var bed in map.ModelDataById.Values.Where(bed => bed.State != TreeFarmState.Empty
                && _buildingInfoManager.IsTreeFarmBed(bed.TreeBedType)))
            {
                var info = _buildingInfoManager.GetTreeFarmBedInfo(bed.TreeBedType);
                if (_levelClosePayout.IsOpen(info)) continue;
                // The worth is taken before the bed is cleared, as it depends on the bed and its
                // tree. A tree that isn't known adds an empty list.
                _levelClosePayout.Add(info, TreeOf(bed) is { } tree ? [.. TreeWork.WorthOf(bed, tree)] : []);
                _clock.Stop(DefinitionOf(bed, map.MapIndex), bed.RanchItemSubType);
                bed.Clear();
            }
        }
        // Once, after all maps, so that everything from the closed beds is paid out together.
        _levelClosePayout.PayOut();
    }

    /// <summary>A damaged save may have lost a timer. The tree begins anew then, or it would grow for ever.</summary>
    private void StartMissingTimers(string mapIndex)
    {
        foreach (var bed in GetModel(mapIndex)?.ModelDataById.Values.Where(bed => bed.State == TreeFarmState.Producing).ToList() ?? [])
        {
            var definition = DefinitionOf(bed, mapIndex);
            // The full time is given again, because what was left of it went with the timer. The
            // model stays as it is; only the clock changes.
            if (!_clock.IsRunning(definition, bed.RanchItemSubType) && TreeOf(bed) is { } tree)
                _clock.Begin(definition, GetTreeProductionTime(definition, tree), bed.RanchItemSubType);
        }
    }
}
