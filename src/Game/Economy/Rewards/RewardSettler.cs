using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>Keeps promises, and saves that they were kept.</summary>
public sealed class RewardSettler
{
    [Inject] private readonly DataManager _dataManager = null!;

    public void Settle(IReadOnlyList<PromisedReward> promises)
    {
        promises.KeepAll();
        _dataManager.SyncData(false);
    }
}
