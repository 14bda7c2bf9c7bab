using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Economy.Storage;

public interface IInventoryCapacitySurpassChecker : IExchangeCommitChecker
{
    /// <summary>While any key is held, there is always room.</summary>
    void AddAlwaysSurpassLock(string key);
    void RemoveAlwaysSurpassLock(string key);
}
