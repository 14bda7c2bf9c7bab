using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>
/// The rewards of one clearing. They are the player's already; scores rise when their icon reaches the counter, or at once when
/// nobody is there to see it.
/// </summary>
public sealed class ClearingPayment(IReadOnlyList<PromisedReward> rewards, Action<MapItem, IReadOnlyList<PromisedReward>> fly)
{
    private bool _hasFlown;

    /// <summary>Does nothing the second time.</summary>
    public void Fly(MapItem mapItem)
    {
        if (_hasFlown) return;
        _hasFlown = true;
        fly(mapItem, rewards);
    }

    public void SubmitAll()
    {
        _hasFlown = true;
        rewards.KeepAll();
    }
}
