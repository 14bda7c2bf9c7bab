namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>With the first eggs for a customer the lessons at the market end, and it belongs to the player.</summary>
public static class EggOrders
{
    /// <summary>The quest that asks for Pella's eggs. Until it is done nobody else wants any, so that there are some for her.</summary>
    public const int ForPella = 928;

    /// <summary>
    /// The same on the other opening path: wheat and eggs for the first customer. Others may want eggs before.
    /// </summary>
    public const int OnOtherPath = 1130;

    /// <summary>There is one for each opening path, and the other counts as finished.</summary>
    public static IReadOnlyList<int> Quests { get; } = [ForPella, OnOtherPath];
}
