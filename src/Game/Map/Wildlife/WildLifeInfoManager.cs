/*
 * Reads the table of animals and water areas while assets are preloaded, and answers questions
 * from it.
 */
using System.Collections;

namespace BrindleCove.Game.Map.Wildlife;

/// <summary>What designers say about the animals.</summary>
public sealed class WildLifeInfoManager : Manager
{
    /// <summary>
    /// Empty rather than null, so questions asked before the table is read simply find nothing.
    /// </summary>
    private WildLifeInfoCollection _infos = new();

    /// <summary>None for a map without animals.</summary>
    public IReadOnlyList<WildLifeInfo>? GetWildLifeInfos(string mapIndex) => _infos.WildlifeListByMapIndex.GetValueOrDefault(mapIndex);

    public bool IsInWaterSpawnArea(Vector2I cellPosition) => _infos.WaterSpawnAreas.Exists(area => area.Contains(cellPosition));

    protected override IEnumerator PreloadAssets() => ReadTable<WildLifeInfoCollection>(infos => _infos = infos);
}
