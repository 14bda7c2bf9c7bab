using BrindleCove.Game.Decorations;

namespace BrindleCove.Game.StandIns;

/// <summary>The player owns none.</summary>
public sealed class NoDecorations : StandIn<IDecorationManager>, IDecorationManager
{
    public bool IsDecorationItemBought(int type) => false;
    public bool IsAnyUnPlacedItemExist(int type) => false;
    public DecorationItemModel? GetDecorationItemModelByType(int type) => null;
    public DecorationItemModel? GetDecorationItemModel(string? decorationItemDefinitionId) => null;
    public DecorationItemSlotModel? GetSlotModel(string mapItemDefinitionId) => null;
    public void PlaceDecorationItemToSlot(string mapItemDefinitionId, string decorationItemDefinitionId, bool flipped) { }
    public void RemoveDecorationItemToSlot(string mapItemDefinitionId, string decorationItemDefinitionId) { }
}
