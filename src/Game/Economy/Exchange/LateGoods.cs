using System.Collections;
using BrindleCove.Game.Common.Moments;

namespace BrindleCove.Game.Economy.Exchange;

/// <summary>
/// Brings goods that were on their way when the game ended, as soon as the island stands and everybody listens who counts them. So quests,
/// tracks and gifts are in the same save as the goods.
/// </summary>
public sealed class LateGoods : Component
{
    /// <summary>Who hasn't come up by then may never do. The player gets their goods all the same.</summary>
    private const float MostSeconds = 20;

    [Inject] private readonly ExchangeManager _exchangeManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly List<ICountsGoods> _counting = [];

    protected override void OnCreate() => Listen<MainSceneReadySignal>(() => StartRoutine(Bring()));

    private IEnumerator Bring()
    {
        var latest = Time.Now + MostSeconds;
        while (Time.Now < latest && _counting.Exists(service => !service.ServiceState.IsTerminalState())) yield return null;
        foreach (var commit in _exchangeManager.GetUncounted()) _exchangeManagerWrapper.Hold(commit).Keep();
    }
}
