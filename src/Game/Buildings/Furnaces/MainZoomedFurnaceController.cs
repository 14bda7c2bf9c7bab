using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>What the window beside a furnace shows at the building itself. By then that may be gone.</summary>
public interface IZoomedFurnaceController
{
    /// <summary>In the world. None: there is no such furnace.</summary>
    Vector3? GetIngredientTweenReachTarget(MapItem mapItem);
    void PlayIngredientConsumedEffect(MapItem mapItem);
}

/// <inheritdoc cref="IZoomedFurnaceController"/>
public sealed class MainZoomedFurnaceController : IZoomedFurnaceController
{
    public Vector3? GetIngredientTweenReachTarget(MapItem mapItem) => Find(mapItem)?.GetIngredientTweenReachTarget();
    public void PlayIngredientConsumedEffect(MapItem mapItem) => Find(mapItem)?.PlayIngredientConsumedEffect();

    private static IZoomedFurnace? Find(MapItem mapItem) => mapItem.Alive()?.Object.Get<IZoomedFurnace>();
}
