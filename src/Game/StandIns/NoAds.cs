using BrindleCove.Game.Offers;

namespace BrindleCove.Game.StandIns;

/// <summary>No films.</summary>
public sealed class NoAds : IAdActivationManager
{
    public bool IsAdActivateable(string adKey) => false;
}
