/*
 * Rewrites wrong map item ids wherever this save may hold them: in restorations, productions,
 * furnaces, farms, timer keys, the list of items no longer essential, and unlocks. Change reads
 * the shipped list of wrong ids, stops if the save has no StoneAge expedition, and sends the texts
 * through Mend, which hands them to ReplaceWrongId. A text with no listed id in it comes back as
 * it was.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Ids on the island of the stone age bore no map's number.</summary>
public sealed class VersionPatch_0_44_9 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 44, 9);

    protected override void Change(IDataStorageModifier save)
    {
        var wrongIds = ShippedTable.Read<List<string>>("0_44_9");
        if (!save.Get<WispExpeditionsData>().Expeditions.ContainsKey("StoneAge")) return;

        foreach (var map in save.Get<WispRestorationsByMapData>().RestorationsOfMap.Values)
            foreach (var thing in map.MapItemRestorations) thing.MapItemDefinitionId = Mend(thing.MapItemDefinitionId);
        foreach (var map in save.Get<WispProductionsByMapData>().ProductionsOfMapDict.Values)
            foreach (var thing in map.Productions) thing.MapItemDefinitionId = Mend(thing.MapItemDefinitionId);
        foreach (var map in save.Get<WispFurnacesByMapData>().FurnacesOfMapDict.Values)
            foreach (var thing in map.Furnaces) thing.MapItemDefinitionId = Mend(thing.MapItemDefinitionId);
        foreach (var map in save.Get<WispFarmsByMapData>().FarmsOfMapDict.Values)
            foreach (var thing in map.Farms) thing.MapItemDefinitionId = Mend(thing.MapItemDefinitionId);
        foreach (var timer in save.Get<WispTimeEntryData>().TimeEntryList.Values)
            timer.ClientObjectKey = Mend(timer.ClientObjectKey);

        var essentials = save.Get<WispNoLongerEssentialMapItemsData>().NoLongerEssentialMapItemDefinitionIds;
        // Strings can't be changed in place, so the mended one is written back by its index.
        for (var i = 0; i < essentials.Count; i++) essentials[i] = Mend(essentials[i])!;
        MendUnlocks(save.Get<WispUnlockCollectionData>().UnlockMap);

        // An id is mended inside a longer text too: if "X_-1_3" is listed, "X_-1_3_a" becomes
        // "X_20_3_a". Null comes back only for null.
        string? Mend(string? text) => ReplaceWrongId(wrongIds, text);

        void MendUnlocks(Dictionary<string, WispUnlockData> byId)
        {
            // The loop runs over a copy, because adding to a dictionary breaks an enumeration of
            // it.
            foreach (var (id, unlock) in byId.ToList())
            {
                var mended = Mend(id)!;
                if (mended == id) continue;
                // If the mended id is there already, that unlock stays as it is, and the wrong one
                // goes with its amount.
                byId.TryAdd(mended, new() { DefinitionId = Mend(unlock.DefinitionId), Amount = unlock.Amount });
                byId.Remove(id);
            }
        }
    }

    /// <summary>Of several wrong ids in one text the first listed one is meant.</summary>
    private static string? ReplaceWrongId(List<string> wrongIds, string? mainString) =>
        mainString != null && wrongIds.Find(mainString.Contains) is { } wrong
            ? mainString.Replace(wrong, wrong.Replace("-1", "20", StringComparison.Ordinal), StringComparison.Ordinal)
            : mainString;
}
