using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>A furnace whose window opens beside it: what is put in flies to the building itself.</summary>
public interface IZoomedFurnace
{
    MapItem MapItem { get; }
    ParticleEmitter IngredientConsumedEffect { get; }

    /// <summary>Where it flies.</summary>
    Vector3 GetIngredientTweenReachTarget() => Vector3.Lerp(MapItem.Transform.Position, MapItem.GetUIAnchorPosition(), 0.5f);

    void PlayIngredientConsumedEffect()
    {
        IngredientConsumedEffect.Clear();
        IngredientConsumedEffect.Play();
    }
}
