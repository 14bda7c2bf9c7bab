namespace BrindleCove.Game.Offers;

/// <summary>Rewards for watching a film.</summary>
public interface IAdActivationManager
{
    /// <summary>False: whoever has a button for it hides it.</summary>
    bool IsAdActivateable(string adKey);
}
