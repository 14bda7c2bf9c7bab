using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Common.PowerUps;

/// <summary>
/// Dynamite: clears a square of the map at once, without energy. A square reaches <c>gridSize</c> cells from its middle to every
/// side, and a blast removes things worth <c>energyLimit</c> at most. For both, -1 means the usual, whichever <c>powerUpType</c> is
/// named: call <see cref="SetActiveGridSize"/> first to ask about another kind of dynamite.
/// </summary>
public interface IPowerUpManager : IService
{
    /// <summary>Since the game was started, the player has set off one of their own: they know how.</summary>
    bool HasBlasted { get; }

    /// <summary>How far the usual square reaches.</summary>
    int ActiveGridSize { get; }

    /// <summary>How far the square of this kind of dynamite reaches.</summary>
    int GetGridSize(int powerUpType);

    /// <summary>From now on the usual square is that of this kind of dynamite.</summary>
    void SetActiveGridSize(int powerUpType);

    /// <summary>What a blast would remove, the nearest first.</summary>
    List<MapItem> GetPowerUpAffectedMapItems(int powerUpType, Vector2I cell, int energyLimit = -1, int gridSize = -1);

    /// <summary>It would remove something.</summary>
    bool CanUsePowerUp(int powerUpType, Vector2I cell);

    /// <summary>Somebody can walk there to light it, whichever kind it is.</summary>
    bool IsPositionSelfReachable(int powerUpType, Vector2I cell);

    /// <summary>Outlines what would go, and nothing else.</summary>
    void HighlightAffectedMapItems(int powerUpType, Vector2I cell, int energyLimit = -1, int gridSize = -1);

    /// <param name="except">Keeps its outline.</param>
    void ClearHighlights(MapItem? except = null);

    /// <summary>
    /// Lights one, unless another burns. Nothing is paid, and nothing goes, before it explodes; then both happen in one call.
    /// </summary>
    /// <param name="position">Where it stands.</param>
    /// <param name="rotation">How it stands.</param>
    /// <param name="powerUpType">Which dynamite is spent.</param>
    /// <param name="cell">The middle of the square.</param>
    /// <param name="energyLimit">See above.</param>
    /// <param name="gridSize">See above.</param>
    /// <param name="spendFromInventory">It is one of the player's.</param>
    /// <param name="pay">Called when it explodes, for another price. False: nothing happens.</param>
    void CreatePowerUp(
        Vector3 position, Quaternion rotation, int powerUpType, Vector2I cell, int energyLimit = -1, int gridSize = -1,
        bool spendFromInventory = true, Func<bool>? pay = null);

    /// <summary>Takes one in hand: the player chooses where it goes.</summary>
    void UseDynamite(int powerUpType);
}
