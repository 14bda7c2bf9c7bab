/*
 * Counts nothing: uncleared items, completed encounters and finished restorables are all zero,
 * without a look at the map definitions or the kind asked for.
 */
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.StandIns;

/// <summary>Nothing lies within other things.</summary>
public sealed class NoSubItems : StandIn<ISubItemCounter>, ISubItemCounter
{
    public int GetUnclearedBasicItemsCount(MapDefinitions mapDefinitions, MapItemTypeTuple kind) => 0;
    public int GetCompletedEncountersCount(MapDefinitions mapDefinitions, string subType) => 0;
    public int GetFinishedRestorablesCount(MapDefinitions mapDefinitions, string subType) => 0;
}
