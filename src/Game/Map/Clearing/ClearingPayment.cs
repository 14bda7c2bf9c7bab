using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>
/// The rewards of one clearing. They are the player's already; scores rise when their icon reaches the counter, or at once when
/// nobody is there to see it.
/// </summary>
public sealed class ClearingPayment(List<ExchangeData> rewards, Action<ExchangeData> submit, Action<MapItem, List<ExchangeData>, Action<ExchangeData>> fly)
{
    private readonly List<ExchangeData> _toSubmit = rewards.FindAll(reward => !ExchangeManagerWrapper.IsGivenAtOnce(reward));
    private bool _hasFlown;

    /// <summary>Does nothing the second time.</summary>
    public void Fly(MapItem mapItem)
    {
        if (_hasFlown) return;
        _hasFlown = true;
        fly(mapItem, rewards, Submit);
    }

    public void SubmitAll()
    {
        _hasFlown = true;
        foreach (var reward in _toSubmit.ToList()) Submit(reward);
    }

    private void Submit(ExchangeData reward)
    {
        if (_toSubmit.Remove(reward)) submit(reward);
    }
}
