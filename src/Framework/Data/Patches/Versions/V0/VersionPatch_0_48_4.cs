using System.Globalization;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>What quests no longer need is kept for each island.</summary>
public sealed class VersionPatch_0_48_4 : SavePatch
{
    private const int EventNameLength = 9;

    /// <summary>Ids name their island by its place in this list.</summary>
    private static readonly string[] _mapIndexes =
    [
        "Tutorial", "Base", "TreasureIsland", "GardensOfGold", "BramsDen", "GlimmerLake", "HiddenLibrary", "VolcanoIsland", "FarfarIsland",
        "Dreamland", "Desert", "InsideThePyramid", "PiratesIsland", "Fernwood", "Wedding", "Underwater", "Atlantis", "PierTown",
        "GhostShip", "InsideShip", "StoneAge", "AncientTemple", "StarIsland", "ForestSpirit", "GolemCave", "MushroomCave",
    ];

    public override Version PatchVersion { get; } = new(0, 48, 4);

    protected override void Change(IDataStorageModifier save) => FixEssentialData(save.Get<WispNoLongerEssentialMapItemsData>());

    private static void FixEssentialData(WispNoLongerEssentialMapItemsData record)
    {
        // One odd id mustn't keep the save from opening: it stays where it was.
        record.NoLongerEssentialMapItemDefinitionIds.RemoveAll(id =>
        {
            if (MapOf(id) is not { } map) return false;
            record.NoLongerEssentialByMapDict.GetOrCreate(map).DefinitionIdList.Add(id);
            return true;
        });
    }

    private static string? MapOf(string id)
    {
        if (id.Contains("Event", StringComparison.Ordinal)) return id.Length < EventNameLength ? null : id[..EventNameLength];
        return id.Split('_') is [.., var number, _] && int.TryParse(number, CultureInfo.InvariantCulture, out var map)
            ? _mapIndexes.ElementAtOrDefault(map)
            : null;
    }
}
