/*
 * Collects the caps of furnace ingredients once at start-up and hands them out by resource item;
 * until InitializeManager has run, the dictionary is empty.
 */
using System.Collections;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>Of some things that furnaces eat nobody needs more than their <see cref="FurnaceIngredientInfo.ProductCap"/>.</summary>
public sealed class FurnaceCaps : Service, IResourceCaps
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;

    private Dictionary<int, int> _caps = [];

    public override IReadOnlyList<IService?> GetDependencies() => [_buildingInfoManager];

    public IReadOnlyDictionary<int, int> GetResourceCaps() => _caps;

    protected override IEnumerator InitializeManager()
    {
        // Ingredients with a cap of 0 are already filtered out, so an item missing here has no cap
        // from furnaces.
        _caps = _buildingInfoManager.GetAllFurnaceIngredients()
            .ToDictionary(ingredient => ingredient.Key, ingredient => ingredient.Value.ProductCap);
        SetManagerReady();
        yield break;
    }
}
