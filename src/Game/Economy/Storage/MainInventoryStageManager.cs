/*
 * Keeps the player's storage stage, which lives only in the saved inventory record: CurrentStage
 * reads it there and Store writes it back. LoadData brings a saved stage within the table when the
 * manager starts. After that IncreaseStage serves a paid upgrade and SetStage jumps to a given
 * stage.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Economy.Storage;

public sealed class MainInventoryStageManager : Manager, IInventoryStageManager
{
    private const int FirstStage = 1;

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly InventoryStageInfoProvider _stageInfoProvider = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public int CurrentStage => Record.Stage;
    /// <summary>
    /// With five stages, stage 5 gives 5 again and not 6, so the next stage's level and capacity
    /// can still be looked up.
    /// </summary>
    public int NextStage => Math.Min(CurrentStage + 1, _stageInfoProvider.GetMaxStage());

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager, _stageInfoProvider, _levelManager, _taskNotifyService];

    /// <summary>
    /// There is no upper limit here, so ask CanUpgradeInventory first. Quests are told at once,
    /// while the upgrade signal is left to the caller.
    /// </summary>
    public void IncreaseStage()
    {
        Store(CurrentStage + 1);
        _taskNotifyService.NotifyProgress(TaskType.InventoryUpgrade, new KeyValueParameters(), 1, QuestNotifyStrategy.Adding);
    }

    /// <summary>
    /// Unlike IncreaseStage this fires the signal itself and tells no quest.
    /// </summary>
    public void SetStage(int value)
    {
        Store(Math.Clamp(value, 0, _stageInfoProvider.GetMaxStage()));
        _signalBus.Fire(new InventoryUpgradedSignal(CurrentStage));
    }

    public bool IsMaxStageReached() => CurrentStage == _stageInfoProvider.GetMaxStage();

    public bool IsNextStageLevelReached() => IsStageLevelReached(NextStage);

    public int GetNextStageLevel() => GetStageLevel(NextStage);

    /// <summary>The content may have fewer stages by now, and one that doesn't exist has no room at all.</summary>
    public override void LoadData()
    {
        // With five stages a saved 7 becomes 5, and a saved 0 becomes 1. The lower limit is
        // applied last, so even an empty table gives 1.
        var stage = Math.Max(FirstStage, Math.Min(CurrentStage, _stageInfoProvider.GetMaxStage()));
        if (stage != CurrentStage) Store(stage);
    }

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        SetManagerReady();
        yield break;
    }

    private WispInventoryData Record => _dataManager.GetData<WispInventoryData>(WispDataConstants.WISPDATA_KEYWORD_INVENTORY)!;

    private bool IsStageLevelReached(int stage) => _levelManager.GetLevel() >= GetStageLevel(stage);

    /// <summary>
    /// The stage must have a row in the table.
    /// </summary>
    private int GetStageLevel(int stage) => _stageInfoProvider.GetStageInfo(stage)!.UnlockLevel;

    private void Store(int stage)
    {
        var record = Record;
        record.Stage = stage;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_INVENTORY, record);
    }
}
