/*
 * Lets a request for the daily gift pass without effect.
 */
using BrindleCove.Game.Gifts;

namespace BrindleCove.Game.StandIns;

/// <summary>No gift waits.</summary>
public sealed class NoDailyGift : StandIn, IDailyGiftManager
{
    public void AskForDailyGift() { }
}
