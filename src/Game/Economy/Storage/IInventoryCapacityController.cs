using BrindleCove.Game.Economy.PartialPayments;

namespace BrindleCove.Game.Economy.Storage;

/// <summary>How much room the storage has, and what was already paid for the next size.</summary>
public interface IInventoryCapacityController : IPartialProgressController, IService
{
    int Capacity { get; }

    /// <summary>May be above the capacity: the last claim before it was full counts as a whole, and not everybody asks for room.</summary>
    int FilledCapacity { get; }

    /// <summary>There is no room left.</summary>
    bool IsFull => FilledCapacity >= Capacity;

    /// <summary>At the last stage, that of the present one.</summary>
    int NextInventoryStageCapacity { get; }

    /// <summary>Call it when a buff that changes the capacity has come or gone.</summary>
    void CheckCapacity();

    /// <summary>After an upgrade: what was given for the last stage is spent, and nothing is given for this one yet.</summary>
    void RefreshPartialProgress();
}
