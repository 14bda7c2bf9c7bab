using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Interaction.Pointing;

/// <summary>Points the player at items of the map.</summary>
public interface IItemMarker
{
    void AddMarkedItems(List<MapItem> into);
}
