/*
 * Ignores requests for a comeback reward and never asks for reward popups to be held back.
 */
using BrindleCove.Game.Gifts;

namespace BrindleCove.Game.StandIns;

/// <summary>Nobody was away for long.</summary>
public sealed class NoComebackReward : StandIn, IComebackManager
{
    public bool IsIgnoreRewardPopups() => false;
    public void AskForComebackReward() { }
}
