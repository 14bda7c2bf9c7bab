using BrindleCove.Framework.Content.Configuration;

namespace BrindleCove.Game.Economy.Unlocks;

/// <summary>On the first evening nothing on the screen leads the player to the shop. Later somebody has spoken of it.</summary>
public sealed class ShopDoor
{
    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    public bool IsKnown => _keptDoors.IsOpen(LiveDoor.Shop, _configurationManager.GetIntConfiguration("Hud.ShopFromLevel", 1));
}
