using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.SubItems;

/// <summary>Counts the things within things: what a designer has put below another item.</summary>
public interface ISubItemCounter
{
    int GetUnclearedBasicItemsCount(MapDefinitions mapDefinitions, MapItemTypeTuple kind);
    int GetCompletedEncountersCount(MapDefinitions mapDefinitions, string subType);
    int GetFinishedRestorablesCount(MapDefinitions mapDefinitions, string subType);
}
