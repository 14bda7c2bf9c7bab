using System.Globalization;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>What quests no longer need is kept for each island.</summary>
public sealed class VersionPatch_0_48_4 : SavePatch
{
    private const int EventNameLength = 9;

    /// <summary>Ids name their island by its place in this list.</summary>
    private static readonly string[] Maps =
    [
        "Tutorial", "Base", "TreasureIsland", "GardensOfGold", "BramsDen", "GlimmerLake", "HiddenLibrary", "VolcanoIsland", "FarfarIsland",
        "Dreamland", "Desert", "InsideThePyramid", "PiratesIsland", "Fernwood", "Wedding", "Underwater", "Atlantis", "PierTown", "GhostShip",
        "InsideShip", "StoneAge", "AncientTemple", "StarIsland", "ForestSpirit", "GolemCave", "MushroomCave",
    ];

    public override Version PatchVersion { get; } = new(0, 48, 4);

    protected override void Change(IDataStorageModifier save)
    {
        var record = save.Get<WispNoLongerEssentialMapItemsData>();
        foreach (var id in record.NoLongerEssentialMapItemDefinitionIds)
        {
            var map = MapOf(id);
            if (!record.NoLongerEssentialByMapDict.TryGetValue(map, out var ofMap)) record.NoLongerEssentialByMapDict.Add(map, ofMap = new());
            ofMap.DefinitionIdList.Add(id);
        }
        record.NoLongerEssentialMapItemDefinitionIds.Clear();
    }

    private static string MapOf(string id) =>
        id.Contains("Event", StringComparison.Ordinal) ? id[..EventNameLength] : Maps[int.Parse(id.Split('_')[^2], CultureInfo.InvariantCulture)];
}
