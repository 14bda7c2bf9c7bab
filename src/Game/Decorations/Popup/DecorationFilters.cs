using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Decorations.Popup;

/// <summary>What could stand on a slot: first what lies in storage, then what is still to be had.</summary>
public sealed class DecorationFilters
{
    private static readonly DecorationItemCategory[] Seasonal =
        [DecorationItemCategory.Event, DecorationItemCategory.GoldPass, DecorationItemCategory.Leaderboard];

    [Inject] private readonly IDecorationManager _decorationManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly List<IDecorationSource> _sources = [];

    /// <summary>How far the player had moved along the cards when they last left them, from 0 to 1: the next spot goes on there.</summary>
    public float Place { get; set; }

    /// <summary>And on which tab.</summary>
    public int Tab { get; set; }

    /// <param name="filter">Which tab is open.</param>
    /// <param name="placed">What stands on the slot; it isn't offered again.</param>
    public List<DecorationItemViewData> Find(DecorationFilterType filter, DecorationItemModel? placed) =>
    [
        .. filter switch
        {
            DecorationFilterType.All => [.. Stored(placed), .. ForSale(placed), .. Seasonal.SelectMany(ToWin), .. OfIslands()],
            DecorationFilterType.Storage => Stored(placed),
            DecorationFilterType.Expedition => [.. Stored(placed, DecorationItemCategory.Expedition), .. OfIslands()],
            DecorationFilterType.Seasonal => [.. Seasonal.SelectMany(category => Stored(placed, category)), .. Seasonal.SelectMany(ToWin)],
            _ => (IEnumerable<DecorationItemViewData>)[.. Stored(placed, DecorationItemCategory.Sale), .. ForSale(placed)],
        },
    ];

    private IEnumerable<DecorationItemViewData> Stored(DecorationItemModel? placed, DecorationItemCategory? category = null) =>
        from model in _decorationManager.GetAllDecorationItemModels()
        where model != placed && _decorationManager.IsAnyUnPlacedItemExist(model.Type)
        let info = _decorationManager.GetDecorationItemInfoByType(model.Type)
        where info != null && (category == null || info.DecorationItemCategory == category)
        select new DecorationItemViewData(info, model);

    /// <summary>A further copy of one that gives gifts only charges the first.</summary>
    private IEnumerable<DecorationItemViewData> ForSale(DecorationItemModel? placed) => InfosOf(DecorationItemCategory.Sale)
        .Where(info => info.Type != placed?.Type
            && (!IsBought(info) || (!_decorationManager.IsAnyUnPlacedItemExist(info.Type) && !info.IsClaimable)))
        .Select(ToObtain);

    private IEnumerable<DecorationItemViewData> ToWin(DecorationItemCategory category) => InfosOf(category)
        .Where(info => !IsBought(info) && _sources.Exists(source => source.Category == category && source.Gives(info.Type)))
            .Select(ToObtain);

    private IEnumerable<DecorationItemViewData> OfIslands() => InfosOf(DecorationItemCategory.Expedition)
        .Where(info => !IsBought(info)).OrderBy(info => _mapInfoManager.GetMapInfo(info.MapIndex)?.Order ?? int.MaxValue).Select(ToObtain);

    private static DecorationItemViewData ToObtain(DecorationItemInfo info) => new(info, null);
    private bool IsBought(DecorationItemInfo info) => _decorationManager.IsDecorationItemBought(info.Type);
    private IReadOnlyList<DecorationItemInfo> InfosOf(DecorationItemCategory category) =>
        _decorationManager.GetDecorationItemsInfoListByCategory(category) ?? [];
}
