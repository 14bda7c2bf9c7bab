/*
 * Gives two workshops on the Base map their right ids in unlocks, productions, restorations and
 * timers. Change takes the pairs in Ids one after the other and calls four methods for each, which
 * look for the wrong id and turn it into the right one. Productions and restorations share Mend
 * for this. An unlock, building or ruin that already bears the right id is kept, and the one with
 * the wrong id is dropped.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Two workshops of the home island had got each other's numbers.</summary>
public sealed class VersionPatch_0_58_7 : SavePatch
{
    private const string MAP_INDEX = "Base";
    private const string ORIGINAL_HERBALIST = "ProductionBuilding_Herbalist_1_2";
    private const string WRONG_ALTERED_HERBALIST = "ProductionBuilding_Herbalist_1_1";
    private const string ORIGINAL_WITCH_WAGON = "ProductionBuilding_WitchWagon_1_1";
    private const string WRONG_ALTERED_WITCH_WAGON = "ProductionBuilding_WitchWagon_1_2";

    /// <summary>
    /// No right id is the wrong one of the other pair, so mending the first pair can't spoil the
    /// second, and their order doesn't matter.
    /// </summary>
    private static readonly (string Right, string Wrong)[] Ids =
        [(ORIGINAL_HERBALIST, WRONG_ALTERED_HERBALIST), (ORIGINAL_WITCH_WAGON, WRONG_ALTERED_WITCH_WAGON)];

    public override Version PatchVersion { get; } = new(0, 58, 7);

    protected override void Change(IDataStorageModifier save)
    {
        foreach (var (right, wrong) in Ids)
        {
            FixUnlockCollection(save.Get<WispUnlockCollectionData>().UnlockMap, right, wrong);
            FixProductionsByMap(save.Get<WispProductionsByMapData>(), right, wrong);
            FixRestorationsByMap(save.Get<WispRestorationsByMapData>(), right, wrong);
            FixTimeEntries(save.Get<WispTimeEntryData>().TimeEntryList, right, wrong);
        }
    }

    private static void FixUnlockCollection(Dictionary<string, WispUnlockData> unlocks, string right, string wrong)
    {
        // Remove stands first in the condition, so the wrong entry is gone even when the right one
        // exists and the method returns here.
        if (!unlocks.Remove(wrong, out var unlock) || unlocks.ContainsKey(right)) return;
        // The id is kept twice, as the key and in the record, and both must agree.
        unlock.DefinitionId = right;
        unlocks.Add(right, unlock);
    }

    /// <summary>
    /// A save without this map gives an empty list, in which Mend finds nothing to do.
    /// </summary>
    private static void FixProductionsByMap(WispProductionsByMapData productions, string right, string wrong) =>
        Mend(productions.ProductionsOfMapDict.GetValueOrDefault(MAP_INDEX)?.Productions ?? [],
            building => building.MapItemDefinitionId, (building, id) => building.MapItemDefinitionId = id, right, wrong);

    private static void FixRestorationsByMap(WispRestorationsByMapData restorations, string right, string wrong) =>
        Mend(restorations.RestorationsOfMap.GetValueOrDefault(MAP_INDEX)?.MapItemRestorations ?? [],
            ruin => ruin.MapItemDefinitionId, (ruin, id) => ruin.MapItemDefinitionId = id, right, wrong);

    /// <summary>If both are there, the one with the right id counts.</summary>
    private static void Mend<T>(List<T> things, Func<T, string?> idOf, Action<T, string> rename, string right, string wrong) where T : class
    {
        // Only the first thing with the wrong id is looked at.
        if (things.Find(thing => idOf(thing) == wrong) is not { } mistaken) return;
        if (things.Exists(thing => idOf(thing) == right)) things.Remove(mistaken);
        else rename(mistaken, right);
    }

    private static void FixTimeEntries(Dictionary<string, WispTimeEntryInfoData> timers, string right, string wrong)
    {
        foreach (var timer in timers.Values)
        {
            // The id may be part of a longer text, so it is replaced within it; null stays null.
            timer.ClientName = timer.ClientName?.Replace(wrong, right, StringComparison.Ordinal);
            timer.ClientObjectKey = timer.ClientObjectKey?.Replace(wrong, right, StringComparison.Ordinal);
        }

        // One building has one timer of its own name.
        var own = timers.Where(timer => timer.Value.ClientName?.Contains(right, StringComparison.Ordinal) == true).ToList();
        // After the renaming two timers can bear the same name. The first of them found is taken
        // out, at most one in each call.
        var twin = own.Find(timer => own.Exists(other => other.Key != timer.Key && other.Value.ClientName == timer.Value.ClientName));
        // Find gives a pair with a null key if there is no twin, and Remove would throw on null.
        if (twin.Key != null) timers.Remove(twin.Key);
    }
}
