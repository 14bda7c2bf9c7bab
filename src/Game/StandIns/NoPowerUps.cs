/*
 * Refuses every power-up: nothing is placed on the cell, and false says so.
 */
using BrindleCove.Game.PowerUps;

namespace BrindleCove.Game.StandIns;

/// <summary>No dynamite.</summary>
public sealed class NoPowerUps : StandIn<IPowerUpManager>, IPowerUpManager
{
    public bool CreatePowerUp(int powerUpType, Vector2I cell) => false;
}
