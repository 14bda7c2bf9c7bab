using System.Collections;

namespace BrindleCove.Game.Map.Model;

public sealed class MapInfoManager : Manager
{
    private MapInfoCollection _mapInfos = null!; // set by PreloadAssets

    public MapInfo? GetMapInfo(string mapIndex) => _mapInfos.InfosByTemplateName.GetValueOrDefault(mapIndex);

    /// <exception cref="InvalidOperationException">No map has this place on the journey.</exception>
    public MapInfo GetMapInfoFromOrder(int order) =>
        FindMapInfoFromOrder(order) ?? throw new InvalidOperationException($"No map of order {order}");

    public MapInfo? FindMapInfoFromOrder(int order) => _mapInfos.InfosByTemplateName.Values.FirstOrDefault(info => info.Order == order);

    /// <summary>The one before it on the journey. None for the first, for those of events, and for one that nobody has described.</summary>
    public MapInfo? FindMapInfoBefore(string mapIndex) =>
        GetMapInfo(mapIndex) is { } info ? FindMapInfoFromOrder(info.Order - 1) : null;

    public List<string> GetAllTemplateNames() => [.. _mapInfos.InfosByTemplateName.Keys];

    public List<string> GetAllPlayableTemplateNames() =>
        [.. _mapInfos.InfosByTemplateName.Values.Where(info => info.IsPlayable).Select(info => info.TemplateName)];

    /// <summary>The live list, with the maps of a running event.</summary>
    public IReadOnlyList<MapInfo> GetAllMapInfos() => _mapInfos.Maps;

    /// <summary>By the place in the list, not by the order of the journey.</summary>
    public MapInfo? GetLastPlayableExpeditionInfo() =>
        _mapInfos.Maps.LastOrDefault(info => MapTypeHelper.IsExpeditionMap(info.TemplateName) && info is { Order: > 0, IsPlayable: true });

    /// <summary>Makes a map known that an event brings.</summary>
    public void InitMapData(string mapIndex, MapInfo? eventInfo)
    {
        RemoveMapData(mapIndex);
        var info = new MapInfo
        {
            TemplateName = mapIndex,
            TranslationKey = eventInfo?.TranslationKey ?? "",
            Mooring = eventInfo?.Mooring,
            EnergyMultiplier = eventInfo?.EnergyMultiplier ?? 1,
        };
        _mapInfos.Maps.Add(info);
        _mapInfos.InfosByTemplateName[mapIndex] = info;
    }

    public void RemoveMapData(string mapIndex)
    {
        if (_mapInfos.InfosByTemplateName.Remove(mapIndex, out var info)) _mapInfos.Maps.Remove(info);
    }

    protected override IEnumerator PreloadAssets() => ReadNeededTable<MapInfoCollection>(collection => _mapInfos = collection);
}
