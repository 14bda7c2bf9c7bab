using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Interaction.Pointing;

/// <summary>Points the player at items of the map.</summary>
public interface IItemMarker
{
    /// <summary>False: they only draw the clicks close by, and the player sees no mark on them.</summary>
    bool IsSeen => true;

    void AddMarkedItems(List<MapItem> into);
}
