namespace BrindleCove.Game.Map.Bubbles;

/// <summary>What a bubble shows of energy that the player has anyway. An island full of prices would be a shop.</summary>
public enum PriceSight
{
    Price = 0,

    /// <summary>A hand, as over things that cost nothing: somebody has pointed them out.</summary>
    Hand = 1,

    /// <summary>The outline of the thing says enough.</summary>
    None = 2,
}
