namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>With the first eggs for a customer the lessons at home end, and the market belongs to the player.</summary>
public static class EggOrders
{
    /// <summary>The quest that asks for Pella's eggs. Before it nobody else wants any, so that there are some for her.</summary>
    public const int ForPella = 928;

    /// <summary>
    /// Ends the lessons on the other opening path: wheat and eggs for the first customer. Others may want eggs before.
    /// </summary>
    public const int OnOtherPath = 1130;

    /// <summary>There is one for each opening path, and the other counts as finished.</summary>
    public static IReadOnlyList<int> Quests { get; } = [ForPella, OnOtherPath];
}
