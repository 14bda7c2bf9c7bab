using BrindleCove.Game.Features;

namespace BrindleCove.Game.Decorations;

/// <summary>What the player owns to adorn the islands with.</summary>
public interface IDecorationManager : INeededForPlay
{
    bool IsDecorationItemBought(int type);
    bool IsAnyUnPlacedItemExist(int type);

    /// <summary>None if the player has none of this type.</summary>
    DecorationItemModel? GetDecorationItemModelByType(int type);
    DecorationItemModel? GetDecorationItemModel(string? decorationItemDefinitionId);
    DecorationItemSlotModel? GetSlotModel(string mapItemDefinitionId);

    void PlaceDecorationItemToSlot(string mapItemDefinitionId, string decorationItemDefinitionId, bool flipped);
    void RemoveDecorationItemToSlot(string mapItemDefinitionId, string decorationItemDefinitionId);
}
