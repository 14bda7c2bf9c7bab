using BrindleCove.Game.Buildings.Furnaces.Popup;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>A furnace that stands in the middle of its own window: what is put in flies to it.</summary>
public interface IZoomedFurnace
{
    /// <summary>Where it flies.</summary>
    Vector3 GetIngredientTweenReachTarget();
    void PlayIngredientConsumedEffect();
}

/// <inheritdoc cref="IZoomedFurnace"/>
public sealed class ZoomedSpriteFurnaceBuildingItemBehaviour : SpriteFurnaceBuildingItemBehaviour, IZoomedFurnace
{
    public ParticleEmitter? IngredientConsumedEffect { get; set; } // set by the template

    public Vector3 GetIngredientTweenReachTarget() => Vector3.Lerp(MapItem.Transform.Position, MapItem.GetUIAnchorPosition(), 0.5f);

    public void PlayIngredientConsumedEffect()
    {
        IngredientConsumedEffect?.Clear();
        IngredientConsumedEffect?.Play();
    }

    public override BaseFurnacePopupData CreatePopupData() => new ZoomedFurnacePopupData(MapItem);
}
