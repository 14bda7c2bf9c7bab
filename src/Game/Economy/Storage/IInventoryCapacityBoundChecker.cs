namespace BrindleCove.Game.Economy.Storage;

public interface IInventoryCapacityBoundChecker : IService
{
    /// <summary>It takes room in the storage: crafted goods and those of farms do.</summary>
    bool IsCapacityBoundExchange(int type, int subType);
}
