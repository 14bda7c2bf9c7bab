namespace BrindleCove.Game.Economy.Storage;

/// <summary>How far the player has enlarged the storage.</summary>
public interface IInventoryStageManager : IService
{
    int CurrentStage { get; }

    /// <summary>The stage after the current one; at the end, the last one again.</summary>
    int NextStage { get; }

    /// <summary>One stage up, reported to the quests. Whoever upgrades sends the <see cref="InventoryUpgradedSignal"/>.</summary>
    void IncreaseStage();

    /// <summary>Any stage, for the staff's tools.</summary>
    void SetStage(int value);
    bool IsMaxStageReached();
    bool IsNextStageLevelReached();
    int GetNextStageLevel();
}

/// <summary>The storage has another size now.</summary>
public sealed record InventoryUpgradedSignal(int NewStage);
