using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Production.Work;

/// <summary>Whether a recipe that isn't locked can begin, and if not, why.</summary>
public sealed class StartProductionChecker
{
    [Inject] private readonly Workshops _workshops = null!;
    [Inject] private readonly ProductionRecipes _recipes = null!;
    [Inject] private readonly ClaimThenStartProductionChecker _claimThenStartProductionChecker = null!;

    public enum FailReason
    {
        None = 0,
        RecipeNotReady = 1,
        CannotCommit = 2,
        NotEnoughSlots = 3,
    }

    public enum SuccessType
    {
        None = 0,
        StartProduction = 1,

        /// <summary>A place has to be emptied first.</summary>
        ClaimThenStartProduction = 2,
    }

    /// <param name="building">The workshop.</param>
    /// <param name="recipe">One of its recipes.</param>
    /// <param name="notifyFails">Tells the player if the storage has no room for what is fetched first.</param>
    public CheckResult Check(MapItemDefinition building, ProductionRecipe recipe, bool notifyFails)
    {
        var model = _workshops.Find(building);
        if (model?.FindEmptySlot() != null)
            return _recipes.IsRecipeReady(building, recipe)
                ? CheckResult.Passed(SuccessType.StartProduction)
                : CheckResult.Failed(FailReason.RecipeNotReady);
        if (model?.FindClaimableSlot() is not { } claimable) return CheckResult.Failed(FailReason.NotEnoughSlots);
        var reason = _claimThenStartProductionChecker.Check(building, recipe, claimable, notifyFails);
        return reason == FailReason.None ? CheckResult.Passed(SuccessType.ClaimThenStartProduction) : CheckResult.Failed(reason);
    }

    public readonly record struct CheckResult(bool IsPassed, FailReason FailReason, SuccessType SuccessType)
    {
        public static CheckResult Passed(SuccessType type) => new(true, FailReason.None, type);
        public static CheckResult Failed(FailReason reason) => new(false, reason, SuccessType.None);
    }
}
