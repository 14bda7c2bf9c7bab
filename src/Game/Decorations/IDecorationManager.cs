using BrindleCove.Game.Features;

namespace BrindleCove.Game.Decorations;

/// <summary>What the player owns to adorn the islands with.</summary>
public interface IDecorationManager : INeededForPlay
{
    bool IsDecorationItemBought(int type);
    bool IsAnyUnPlacedItemExist(int type);
}
