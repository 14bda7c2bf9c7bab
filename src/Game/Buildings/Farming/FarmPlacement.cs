using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>Puts beds on the active map: new ones for coins, empty ones to another place.</summary>
public sealed class FarmPlacement
{
    internal const int BedSize = 2; // cells along each side

    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapItemTemplateManager _mapItemTemplateManager = null!;
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly IMapFxManager _mapFxManager = null!;
    [Inject] private readonly GoodsFlights _flights = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public FarmBuildingInfo BedOf(FarmPostInfo post) => _buildingInfoManager.GetFarmBuildingInfo(post.FarmBuildingType);

    /// <summary>How many beds of the post there are, and how many there may be at the player's level.</summary>
    public (int Count, int Limit) CountBeds(FarmPostInfo post) => (BedsOf(post).Count(), post.LimitAt(_levelManager.GetLevel()));

    /// <summary>The player's level allows another one. Whether there is a place for it is for <see cref="FindPlace"/>.</summary>
    public bool MayHaveMore(FarmPostInfo post)
    {
        var (count, limit) = CountBeds(post);
        return count < limit;
    }

    /// <inheritdoc cref="FarmPostInfo.NextLimitAfter"/>
    public LimitInfo? NextLimit(FarmPostInfo post) => post.NextLimitAfter(_levelManager.GetLevel());

    /// <summary>In coins.</summary>
    public int PriceOf(FarmPostInfo post) => BedOf(post).Cost;
    public bool IsCurrencyEnoughForPurchase(FarmPostInfo post) =>
        _inventoryManager.GetValue(ExchangeType.Score, ScoreType.Coin) >= PriceOf(post);

    /// <summary>From the lowest x and then the lowest y on.</summary>
    public List<Vector2I> ZoneOf(FarmPostInfo post) =>
        [.. _farmManager.GetFarmZoneMetas(Map.MapDefinitions.Index, post.Type).OrderBy(cell => cell.X).ThenBy(cell => cell.Y)];

    /// <summary>All of it is soil of the post, and nothing stands there but the bed that is being moved.</summary>
    public bool IsFree(HashSet<Vector2I> zone, IEnumerable<Vector2I> cells, MapItemDefinition? moved)
    {
        var items = _mapPlacementDataManager.GetActiveMapDataModel()!.MapItemDefinitionsByRectPositions; // a map is active
        return cells.All(cell => zone.Contains(cell) && (items.GetValueOrDefault(cell) is not { } item || item == moved));
    }

    /// <summary>
    /// Beside the other beds, and in rows from where the soil begins, so that no room is lost, wherever the player has put one. None if the
    /// soil is full.
    /// </summary>
    public Vector2I? FindPlace(FarmPostInfo post)
    {
        if (ZoneOf(post) is not [var start, ..]) return null;
        var last = BedsOf(post).LastOrDefault()?.Definition.Rect.Position ?? start;
        return FreePlacesOf(post, moved: null).Cast<Vector2I?>()
            .OrderBy(place => (place!.Value.X - start.X) % BedSize != 0 || (place.Value.Y - start.Y) % BedSize != 0)
            .ThenBy(place => Vector2.DistanceSquared(place!.Value.ToVector2(), last.ToVector2())).FirstOrDefault();
    }

    /// <summary>The free place nearest to this cell; none if the soil is full.</summary>
    /// <param name="moved">The bed that looks for another place, if there is one already.</param>
    public Vector2I? FindPlaceNear(FarmPostInfo post, Vector2I cell, MapItemDefinition? moved) =>
        FreePlacesOf(post, moved).Cast<Vector2I?>().MinBy(place => Vector2.DistanceSquared(place!.Value.ToVector2(), cell.ToVector2()));

    /// <summary>A bed that isn't there yet.</summary>
    public MapItemDefinition NewBed(FarmPostInfo post, Vector2I cell) => NewBed(Map.MapDefinitions.Index, post, cell);

    /// <inheritdoc cref="NewBed(FarmPostInfo, Vector2I)"/>
    public static MapItemDefinition NewBed(string mapIndex, FarmPostInfo post, Vector2I cell) =>
        new(mapIndex, MapItemType.FarmBuilding, post.FarmBuildingType, RectOf(cell));

    /// <summary>Pays and lays the bed. False, and nothing has changed, if there are too few coins.</summary>
    public bool Buy(FarmPostInfo post, Vector2I cell)
    {
        var price = new ExchangeData(ExchangeType.Score, ScoreType.Coin, -PriceOf(post));
        if (price.Value < 0 && !_exchangeManagerWrapper.ProcessAtomic(price, LogConstants.BUY_FARM)) return false;
        LogManager.LogAction(LogConstants.BUY_FARM);
        var bed = NewBed(post, cell);
        bed.Id = _farmManager.GetMapItemDefinitionIdForFarmBed(bed.MapIndex, bed.ItemSubType);
        var item = Lay(bed);

        _flights.Spend<FloatingExchangeTween>(price, item.GetUIAnchorPosition());
        var parameters = KeyValueParameters.Of((TaskParameterConstants.MAP_ITEM_SUB_TYPE, bed.ItemSubType));
        _taskNotifyService.NotifyProgress(TaskType.BuyFarm, parameters, 1, QuestNotifyStrategy.Adding);
        _signalBus.Fire(new FarmPurchasedSignal(bed));
        return true;
    }

    /// <summary>The bed keeps its name and begins empty at its new place.</summary>
    public void Move(MapItem bed, Vector2I cell)
    {
        var (before, after) = (bed.Definition, bed.Definition.Clone());
        after.Rect = new(cell.X, cell.Y, before.Rect.Width, before.Rect.Height);
        _mapPlacementDataManager.DeletePlacement(before);
        _farmManager.DeleteFarmModel(before.Id!, before.MapIndex);
        Map.MapItemsController.RemoveMapItemFromLookupDictionary(before);
        bed.DisposeBehaviours();
        _mapItemTemplateManager.GetTemplate(before)!.Despawn(bed); // it was made from it
        Lay(after);
    }

    private ProcessedMap Map => _mapLoadManager.GetActiveMap() ?? throw new InvalidOperationException("No map is active");

    private IEnumerable<MapItem> BedsOf(FarmPostInfo post) => Map.MapItemsController.GetAllMapItems()
        .Where(item => item.GetTypeTuple() == new MapItemTypeTuple(MapItemType.FarmBuilding, post.FarmBuildingType));

    private IEnumerable<Vector2I> FreePlacesOf(FarmPostInfo post, MapItemDefinition? moved)
    {
        var zone = ZoneOf(post);
        var soil = zone.ToHashSet();
        return zone.Where(cell => IsFree(soil, RectOf(cell).ToIEnumerable(), moved));
    }

    private MapItem Lay(MapItemDefinition bed)
    {
        _mapPlacementDataManager.AddPlacement(bed);
        _farmManager.AddFarmModel(new(bed), bed.MapIndex);
        var item = Map.MapItemsController.CreateMapItem(bed);
        _mapFxManager.CreateClearStoneFX(bed.Rect.Center, 1);
        _mapSortingManager.CacheFarmSortings();
        _mapSortingManager.RefreshSortings();
        return item;
    }

    private static RectI RectOf(Vector2I cell) => new(cell.X, cell.Y, BedSize, BedSize);
}
