using System.Collections;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Tools.Designer.Start;

/// <summary>Makes the islands of the calendar known, whether their weeks have come or not.</summary>
public sealed class EventInfoCollectionLoader : Manager
{
    [Inject] private readonly EventInfoManager _eventInfoManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_eventInfoManager, _mapInfoManager, _mapPlacementDataManager];

    protected override IEnumerator InitializeManager()
    {
        foreach (var map in _eventInfoManager.GetAllEvents().SelectMany(island => island.MapEventInfo).DistinctBy(map => map.TemplateName))
            _mapPlacementDataManager.AddMapToUnifiedData(map.TemplateName, () => _mapInfoManager.InitMapData(map.TemplateName, map));
        yield return _mapPlacementDataManager.LoadMaps([]); // ends when all of them have been read
        SetManagerReady();
    }
}
