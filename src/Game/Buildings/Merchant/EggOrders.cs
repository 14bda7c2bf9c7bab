namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>With the first eggs for a customer the lessons at home end, and the market belongs to the player.</summary>
public static class EggOrders
{
    /// <summary>There is one for each opening path, and the other counts as finished.</summary>
    public static IReadOnlyList<int> Quests { get; } = [928, 1130];
}
