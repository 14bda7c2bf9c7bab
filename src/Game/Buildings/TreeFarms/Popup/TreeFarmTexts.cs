namespace BrindleCove.Game.Buildings.TreeFarms.Popup;

/// <summary>What several parts of the window tell the player.</summary>
internal static class TreeFarmTexts
{
    public const string LimitReached = "top.tooltip.treefarmbed.treelimitreached";
    public const string NothingToDrink = "top.tooltip.treefarm.ingredient.missing";
}
