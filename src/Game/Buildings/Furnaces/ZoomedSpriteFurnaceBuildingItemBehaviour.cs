/*
 * Joins the still pictures of a sprite furnace to the popup beside the building, and holds the
 * emitter for consumed ingredients.
 */
using BrindleCove.Game.Buildings.Furnaces.Popup;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <inheritdoc cref="IZoomedFurnace"/>
public sealed class ZoomedSpriteFurnaceBuildingItemBehaviour : SpriteFurnaceBuildingItemBehaviour, IZoomedFurnace
{
    public ParticleEmitter IngredientConsumedEffect { get; set; } = null!; // set by the template

    public override BaseFurnacePopupData CreatePopupData() => new ZoomedFurnacePopupData(MapItem);
}
