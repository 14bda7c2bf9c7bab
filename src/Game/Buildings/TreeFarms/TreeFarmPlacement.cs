using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>Lays new tree beds where the designers have left room for them.</summary>
public sealed class TreeFarmPlacement
{
    internal const int BedSize = 3; // cells along each side

    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly ITreeFarmManager _treeFarmManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly IMapFxManager _mapFxManager = null!;
    [Inject] private readonly GoodsFlights _flights = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>
    /// The player's level allows another one. Whether there is a place for it is for <see cref="GetAvailableTreeBedPosition"/>.
    /// </summary>
    public bool MayHaveMore(MapItemDefinition post) =>
        _treeFarmManager.GetTreeFarmBedCount(_buildingInfoManager.GetTreeFarmPostInfo(post.ItemSubType))
            < _treeFarmManager.GetCurrentLimit(post);

    /// <summary>The first free place of the post; none if all are taken.</summary>
    public Vector2I? GetAvailableTreeBedPosition(MapItemDefinition post) =>
        _treeFarmManager.GetTreeFarmPivotMetas(post.MapIndex, post.ItemSubType).Where(IsFree).Cast<Vector2I?>().FirstOrDefault();

    /// <summary>The way in which the places of a post are filled.</summary>
    internal static IEnumerable<Vector2I> InOrder(IEnumerable<Vector2I> places) =>
        places.OrderByDescending(place => place.Y).ThenByDescending(place => place.X);

    /// <summary>What a bed covers there.</summary>
    internal static RectI RectOf(Vector2I place) => new(place.X, place.Y, BedSize, BedSize);

    /// <summary>In coins.</summary>
    public int PriceOf(MapItemDefinition post) => CostOf(_buildingInfoManager.GetTreeFarmPostInfo(post.ItemSubType)).Value;

    /// <summary>Pays and lays a bed. False, and nothing has changed, if the player can't pay.</summary>
    public bool Buy(MapItemDefinition post, Vector2I cell)
    {
        var info = _buildingInfoManager.GetTreeFarmPostInfo(post.ItemSubType);
        var price = CostOf(info).Negative();
        if (!_exchangeManagerWrapper.ProcessAtomic(price, LogConstants.BUY_TREEFARM)) return false;
        LogManager.LogAction(LogConstants.BUY_TREEFARM);

        var bed = new MapItemDefinition(post.MapIndex, MapItemType.TreeFarmBed, info.TreeFarmBedType, RectOf(cell))
        {
            Id = _treeFarmManager.GetMapItemDefinitionIdForTreeFarmBed(post.MapIndex, info),
        };
        _mapPlacementDataManager.AddPlacement(bed);
        _treeFarmManager.AddTreeFarmModel(new(bed, post.Id!), bed.MapIndex);
        var item = Map.MapItemsController.CreateMapItem(bed);
        _mapFxManager.CreateClearStoneFX(cell.ToVector2() + new Vector2(BedSize / 2f), 1);
        _flights.Spend<FloatingExchangeTween>(price, item.GetUIAnchorPosition());
        _mapSortingManager.CacheFarmSortings();
        _mapSortingManager.RefreshSortings();
        _signalBus.Fire(new TreeFarmBedPurchasedSignal(bed));
        return true;
    }

    private ExchangeData CostOf(TreeFarmPostInfo post) => _buildingInfoManager.GetTreeFarmBedInfo(post.TreeFarmBedType).Cost;

    private bool IsFree(Vector2I place) => RectOf(place).ToIEnumerable().All(cell => _treeFarmManager.GetMapItemAtCell(cell) == null);

    private ProcessedMap Map => _mapLoadManager.GetActiveMap() ?? throw new InvalidOperationException("No map is active");
}
