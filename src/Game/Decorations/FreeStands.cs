/*
 * Answers from the decoration manager and the active map whether storage holds a decoration and
 * whether a given stand can take one.
 */
using BrindleCove.Game.Common.Decorations;
using BrindleCove.Game.Decorations.Slots;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Decorations;

public sealed class FreeStands : IFreeStands
{
    [Inject] private readonly IDecorationManager _decorationManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    public bool HasDecorationToPlace => _decorationManager.GetAllDecorationItemModels()
        .Exists(item => _decorationManager.GetUnPlacedItemCount(item.Type) > 0);

    /// <summary>
    /// One without an id is never free. With no active map, item or behaviour the chain gives null,
    /// which counts as not locked.
    /// </summary>
    public bool IsFree(MapItemDefinition stand) =>
        stand.Id is { } id && _decorationManager.GetSlotModel(id).State == DecorationItemSlotState.Empty
        && _mapLoadManager.GetActiveMap()?.MapItemsController.Find(stand)?.GetMapItemBehaviour<DecorationSlotItemBehaviour>()
            ?.Locked() != true;
}
