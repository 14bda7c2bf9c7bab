using BrindleCove.Game.Common.Decorations;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Decorations;

public sealed class FreeStands : IFreeStands
{
    [Inject] private readonly IDecorationManager _decorationManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;

    public bool CanDecorateHome => HasDecorationToPlace
        && _mapPlacementDataManager.GetMapDataModel(MapTypeHelper.BaseMapIndex)?.MapDefinitionsRawData.MapItemDefinitions
            .Exists(item => item.ItemType == MapItemType.DecorationSlot && IsFree(item)) == true;

    private bool HasDecorationToPlace => _decorationManager.GetAllDecorationItemModels()
        .Exists(item => _decorationManager.GetUnPlacedItemCount(item.Type) > 0);

    private bool IsFree(MapItemDefinition stand) =>
        stand.Id is { } id && _decorationManager.GetSlotModel(id).State == DecorationItemSlotState.Empty;
}
