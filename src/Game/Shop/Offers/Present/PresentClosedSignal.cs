using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Present;

public enum PresentEnd
{
    /// <summary>Something that came between has closed it, such as a journey.</summary>
    Interrupted,
    Taken,

    /// <summary>The player doesn't want it.</summary>
    Left,
}

/// <summary>A present has closed.</summary>
/// <param name="Package">What was in it.</param>
/// <param name="End">Why.</param>
/// <param name="WasCard">It lay on a card at the rim, and not in a window.</param>
public sealed record PresentClosedSignal(Package Package, PresentEnd End, bool WasCard);
