namespace BrindleCove.Game.PowerUps;

/// <summary>Dynamite and the like.</summary>
public interface IPowerUpManager
{
    /// <summary>False: there is none to be had.</summary>
    bool CreatePowerUp(int powerUpType, Vector2I cell);
}
