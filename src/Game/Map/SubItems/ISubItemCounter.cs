using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.SubItems;

/// <summary>Counts the things of a whole map that stand on one place one after the other.</summary>
public interface ISubItemCounter
{
    int GetUnclearedBasicItemsCount(MapDefinitions mapDefinitions, MapItemTypeTuple kind);
    int GetCompletedEncountersCount(MapDefinitions mapDefinitions, string subType);
    int GetFinishedRestorablesCount(MapDefinitions mapDefinitions, string subType);
}
