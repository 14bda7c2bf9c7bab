namespace BrindleCove.Game.PowerUps;

/// <summary>Dynamite and the like.</summary>
public interface IPowerUpManager
{
    /// <summary>False: there is none to be had.</summary>
    bool CreatePowerUp(int powerUpType, Vector2I cell);

    /// <summary>The player can place dynamite himself. Until then none is sold to him.</summary>
    bool CanUseDynamite => false;

    /// <summary>Lets him choose where it goes.</summary>
    void UseDynamite(int powerUpType) { }
}
