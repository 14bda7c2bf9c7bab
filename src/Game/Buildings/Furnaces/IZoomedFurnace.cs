using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>A furnace that stands in the middle of its own window: what is put in flies to it.</summary>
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
