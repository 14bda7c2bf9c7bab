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

    /// <summary>Makes an island known as soon as it has been read.</summary>
    public void InitMapData(string templateName) => _mapPlacementDataManager.AddMapToUnifiedData(
        templateName, () => _mapInfoManager.InitMapData(templateName, GetEventInfoByName(templateName)));

    /// <summary>That of the first event that leads there.</summary>
    public EventMapInfo? GetEventInfoByName(string index) => Islands.FirstOrDefault(map => map.TemplateName == index);

    protected override IEnumerator InitializeManager()
    {
        foreach (var name in Islands.Select(map => map.TemplateName).Order(StringComparer.Ordinal).Distinct()) InitMapData(name);
        yield return _mapPlacementDataManager.LoadMaps([]); // ends when all of them have been read
        SetManagerReady();
    }

    private IEnumerable<EventMapInfo> Islands => _eventInfoManager.GetAllEvents().SelectMany(live => live.MapEventInfo);
}
