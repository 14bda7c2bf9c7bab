using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Two workshops of the home island had got each other's numbers.</summary>
public sealed class VersionPatch_0_58_7 : SavePatch
{
    private static readonly (string Right, string Wrong)[] Ids =
    [
        ("ProductionBuilding_Herbalist_1_2", "ProductionBuilding_Herbalist_1_1"),
        ("ProductionBuilding_WitchWagon_1_1", "ProductionBuilding_WitchWagon_1_2"),
    ];

    public override Version PatchVersion { get; } = new(0, 58, 7);

    protected override void Change(IDataStorageModifier save)
    {
        foreach (var (right, wrong) in Ids)
        {
            FixUnlockCollection(save.Get<WispUnlockCollectionData>().UnlockMap, right, wrong);
            var buildings = save.Get<WispProductionsByMapData>().ProductionsOfMapDict.GetValueOrDefault("Base")?.Productions ?? [];
            Mend(buildings, building => building.MapItemDefinitionId, (building, id) => building.MapItemDefinitionId = id, right, wrong);
            var ruins = save.Get<WispRestorationsByMapData>().RestorationsOfMap.GetValueOrDefault("Base")?.MapItemRestorations ?? [];
            Mend(ruins, ruin => ruin.MapItemDefinitionId, (ruin, id) => ruin.MapItemDefinitionId = id, right, wrong);
            FixTimeEntries(save.Get<WispTimeEntryData>().TimeEntryList, right, wrong);
        }
    }

    private static void FixUnlockCollection(Dictionary<string, WispUnlockData> unlocks, string right, string wrong)
    {
        if (!unlocks.Remove(wrong, out var unlock) || unlocks.ContainsKey(right)) return;
        unlock.DefinitionId = right;
        unlocks.Add(right, unlock);
    }

    /// <summary>If both are there, the one with the right id counts.</summary>
    private static void Mend<T>(List<T> things, Func<T, string?> idOf, Action<T, string> rename, string right, string wrong) where T : class
    {
        if (things.Find(thing => idOf(thing) == wrong) is not { } mistaken) return;
        if (things.Exists(thing => idOf(thing) == right)) things.Remove(mistaken);
        else rename(mistaken, right);
    }

    private static void FixTimeEntries(Dictionary<string, WispTimeEntryInfoData> timers, string right, string wrong)
    {
        foreach (var timer in timers.Values)
        {
            timer.ClientName = timer.ClientName?.Replace(wrong, right, StringComparison.Ordinal);
            timer.ClientObjectKey = timer.ClientObjectKey?.Replace(wrong, right, StringComparison.Ordinal);
        }

        // One building has one timer of its own name.
        var own = timers.Where(timer => timer.Value.ClientName?.Contains(right, StringComparison.Ordinal) == true).ToList();
        var twin = own.Find(timer => own.Exists(other => other.Key != timer.Key && other.Value.ClientName == timer.Value.ClientName));
        if (twin.Key != null) timers.Remove(twin.Key);
    }
}
