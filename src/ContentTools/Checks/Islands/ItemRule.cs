/*
 * Checks the prices and rewards of each kind of item in MapItems, then whether each kind that
 * stands on an island has a row in the table that answers for it. Check gathers the results of
 * Prices, which looks at one row at a time, and of Rows, which looks at one island at a time. It
 * adds two checks on the RemoteMapItems, one on their stages in the table and one on those in the
 * bundle.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Checks.Tables;
using BrindleCove.ContentTools.Maps;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.RemoteItems;

namespace BrindleCove.ContentTools.Checks.Islands;

/// <summary>Whatever stands on an island can be tapped and paid for.</summary>
public sealed class ItemRule : IContentRule
{
    /// <summary>Nobody who is out of energy waits longer for one thing.</summary>
    private const int LongestWaitSeconds = 60;

    /// <summary>People have spoken of a treasure, so it may cost more than other things.</summary>
    private const int LongestWaitForTreasureSeconds = 120;

    /// <summary>
    /// The last query reports a thing that the bundle lacks altogether as well as one whose
    /// "stages" are missing or aren't exactly two, for the pattern fails in each case.
    /// </summary>
    public IEnumerable<Mistake> Check(GameContent content) =>
    [
        .. content.MapItems.SelectMany(info => Prices(content, info)),
        .. content.Islands.SelectMany(island => Rows(content, island)),
        .. content.Table<RemoteMapItemsCollection>().RemoteMapItems.Where(info => info.MaxStage != 1)
            .Select(info => Mistake.InTable<RemoteMapItemsCollection>(
                info.SubType, "\"MaxStage\" must be 1, for it has one key, and that works once.")),
        .. from info in content.Table<RemoteMapItemsCollection>().RemoteMapItems
           let name = ItemKind.NameOf(MapItemType.RemoteAltered, info.SubType)
           where content.Named.Find(ItemLooks.Bundle, name)?["stages"] is not JsonArray { Count: 2 }
           select Mistake.InBundle(ItemLooks.Bundle, name, "it needs two \"stages\": before its key is used, and after."),
    ];

    /// <summary>
    /// The checks don't exclude each other, so one row can give several mistakes. A setting that
    /// isn't a whole number ends them with a FormatException from Setting.
    /// </summary>
    private static IEnumerable<Mistake> Prices(GameContent content, MapItemInfo info)
    {
        // Setting gives 0 if nobody has written the maximum, and then even an item that costs
        // nothing is reported.
        var maximum = content.Setting(EnergyKeys.BaseMaximumValue);
        // A price equal to the maximum is already too much: with a maximum of 50, 49 passes and 50
        // doesn't.
        if (info.EnergyRequirement >= maximum)
            yield return info.Wrong(
                $"it costs {info.EnergyRequirement} energy, and must cost less than \"{EnergyKeys.BaseMaximumValue}\", which is {maximum}. Lower \"EnergyRequirement\", or raise that setting.");
        var longestWait = info.IsTreasure ? LongestWaitForTreasureSeconds : LongestWaitSeconds;
        // The wait is the price times the seconds for one energy. At 10 seconds each, 6 energy
        // makes 60 and still passes for a common item, while 7 makes 70 and needs a treasure.
        if (info.EnergyRequirement * content.Setting(EnergyKeys.AddSeconds) > longestWait)
            yield return info.Wrong(
                $"{info.EnergyRequirement} energy is too much at once: a tired player would wait for more than {longestWait} seconds. Lower \"EnergyRequirement\".");
        if (info.EnergyRequirement > 0 && info.Type.IsOnlyOpened())
            yield return info.Wrong("it is opened, not cleared, and that costs no energy. Leave \"EnergyRequirement\" out.");
        if (info.Type.IsTimerMapItem() && info.BaseRewards.Count == 0)
            yield return info.Wrong("nobody can open it without anything in \"BaseRewards\".");
        if (info.Type.IsRewardedChest() && info.BaseRewards.Count == 0)
            yield return info.Wrong("people would watch a film for nothing. Say in \"BaseRewards\" what it holds.");
        // Else the first island alone would lift its player to level 2, and its last quests would never begin.
        if (info.HasRewardInBaseRewards(ExchangeType.Score, ScoreType.Experience))
            yield return info.Wrong("items pay no experience, for they pay the same on every island. Let a quest pay it.");
    }

    private static IEnumerable<Mistake> Rows(GameContent content, MapLayout island)
    {
        var infos = content.MapItems.Select(info => (info.Type, info.SubType)).ToHashSet();
        var buildings = content.Buildings().Select(building => (building.Kind, building.SubType)).ToHashSet();
        // Taken from the rows as written, not from the typed table; a row without the field only
        // adds null to the set.
        var fights = content.RowsOf<EncounterInfoCollection>().Select(row => row.Json["Type"]?.ToString()).ToHashSet();
        var altered = content.RowsOf<RemoteMapItemsCollection>().Select(row => row.Json["SubType"]?.ToString()).ToHashSet();
        // What slots hold is up to the player, and of layers each has a row of its own.
        var kinds = island.Kinds.Where(kind => !kind.Type.IsDecorationSlot() && !kind.Type.IsMultiStateMapItem());
        foreach (var (type, subType) in kinds.Distinct())
        {
            // The first case that fits decides which table must have the row, so MapItems is only
            // asked about kinds that none of the others claims. A TeaserInfoItem needs no row at
            // all.
            var (table, isThere) =
                type == MapItemType.TeaserInfoItem ? ("nothing", true)
                : type.IsBuilding() ? ("the table of its kind of buildings", buildings.Contains((type, subType)))
                : type.IsEncounter() ? ("Encounters", fights.Contains(subType))
                : type.IsRemoteAltered() ? ("RemoteMapItems", altered.Contains(subType))
                : ("MapItems", infos.Contains((type, subType)));
            if (!isThere) yield return new(
                $"maps/{island.Source.Name}", ItemKind.NameOf(type, subType),
                $"nothing happens when it is tapped, for {table} has no row for it.");
        }
    }
}
