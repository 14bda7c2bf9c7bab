using System.Collections;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Exchange.Commits;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Economy.Levels;

/// <summary>
/// Turns experience into levels. In play it only grows; one gain may cross several levels, and each of them commits its own rewards,
/// which the level-up popup pays out.
/// </summary>
public sealed class ExperienceManager : Manager
{
    private const int TutorialEndLevel = 2;
    private const int INT_CONVERSION_PRECISSION = 10_000;

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ExchangeManager _exchangeManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private ExperienceTargetCollection _targets = null!; // set by PreloadAssets
    private string levelRewardGroup = "";

    /// <summary>How far the player is on the way to the next level, 0 to 1.</summary>
    public float LevelProgressRatio { get; private set; }

    private int Experience => _inventoryManager.GetValue(ExchangeType.Score, ScoreType.Experience);

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_dataManager, _levelManager, _inventoryManager, _exchangeManager, _remoteConfig];

    /// <summary>The experience at which this level ends, counted from the beginning.</summary>
    public int GetExperienceTargetForLevel(int level) => (int)Math.Min(_targets.GetTotal(level), int.MaxValue);

    /// <summary>What the player gets for leaving this level. A test group without rewards of its own gets the first group's.</summary>
    public IReadOnlyList<ExchangeData> GetRewardsForLevel(int level)
    {
        var groups = _targets.GetTarget(level).RewardGroups;
        var group = groups.Find(group => group.GroupKey == levelRewardGroup);
        return group is { Rewards.Count: > 0 } ? group.Rewards : groups[0].Rewards;
    }

    /// <summary>What is paid for a reward of a level: a raised maximum of energy comes with as much energy.</summary>
    public static IReadOnlyList<ExchangeData> GetPartsOf(ExchangeData reward) =>
        reward is { Type: ExchangeType.Score, SubType: ScoreType.MaxEnergy }
        ? [reward, new(ExchangeType.Score, ScoreType.Energy, reward.Value)]
        : [reward];

    /// <summary>The levels of this run whose rewards are still owed.</summary>
    public IReadOnlyList<int> GetUnpaidLevels() =>
        [.. _exchangeManager.GetOwed(LogConstants.LEVELUP_REWARD).Select(commit => commit.ReasonItemId).Distinct()];

    /// <summary>What is owed for a new level: the <see cref="GetPartsOf">parts</see> of its rewards, in their order.</summary>
    public IReadOnlyList<ExchangeCommit> GetOwedFor(int level) =>
        [.. _exchangeManager.GetOwed(LogConstants.LEVELUP_REWARD).Where(commit => commit.ReasonItemId == level)];

    /// <summary>How much maximum energy the levels up to this one have brought.</summary>
    public int GetTotalEnergyIncrease(int currentLevel)
    {
        var increase = 0;
        for (var level = 1; level < currentLevel; level++)
            increase += GetRewardsForLevel(level)
                .FirstOrDefault(reward => reward is { Type: ExchangeType.Score, SubType: ScoreType.MaxEnergy })?.Value ?? 0;
        return increase;
    }

    public int GetTotalExperienceFromRatio(int level, float ratio)
    {
        var start = GetExperienceTargetForLevel(level - 1);
        return start + (int)MathF.Ceiling((GetExperienceTargetForLevel(level) - start) * ratio);
    }

    public void CheckAndUpLevel()
    {
        while (Experience >= GetExperienceTargetForLevel(_levelManager.GetLevel())) LevelUp();
        SetLevelProgressRatio();
    }

    /// <summary>Whoever has less than the present level needs, after a change of the table, gets what is missing.</summary>
    public void FixNegativeExperience()
    {
        var level = _levelManager.GetLevel();
        var needed = GetExperienceTargetForLevel(level - 1);
        if (level < 2 || Experience >= needed) return;
        _inventoryManager.SetValue(ExchangeType.Score, ScoreType.Experience, needed);
        Save();
    }

    public void SetLevelProgressRatio()
    {
        var level = _levelManager.GetLevel();
        var start = GetExperienceTargetForLevel(level - 1);
        LevelProgressRatio = (float)(Experience - start) / (GetExperienceTargetForLevel(level) - start);
        Save();
    }

    public void AdjustExperienceForCurrentBalance()
    {
        KeepLevelOfOldTable();
        CheckAndUpLevel();
        FixNegativeExperience();
        SetLevelProgressRatio();
    }

    public override void SaveData(bool isImmediate)
    {
        if (Record is not { } record) return;
        record.LevelProgressRatio =
            Math.Clamp((int)Math.Ceiling(LevelProgressRatio * INT_CONVERSION_PRECISSION), 0, INT_CONVERSION_PRECISSION);
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_COMMON, record, isImmediate);
    }

    public override void LoadData() =>
        LevelProgressRatio = Math.Clamp((Record?.LevelProgressRatio ?? 0) / (float)INT_CONVERSION_PRECISSION, 0, 1);

    protected override IEnumerator PreloadAssets() => ReadNeededTable<ExperienceTargetCollection>(collection => _targets = collection);

    protected override IEnumerator InitializeManager()
    {
        levelRewardGroup = _remoteConfig.GetString("level_rewards_group", "");
        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
        LoadData();
        SetManagerReady();
        AdjustExperienceForCurrentBalance();
        yield break;
    }

    private WispCommonData? Record => _dataManager.GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON);

    /// <summary>
    /// A save is behind its experience by a level at most. Whoever has more was saved when levels took longer: they keep theirs and begin
    /// it anew.
    /// </summary>
    private void KeepLevelOfOldTable()
    {
        var level = _levelManager.GetLevel();
        if (Experience >= GetExperienceTargetForLevel(level + 1))
            _inventoryManager.SetValue(ExchangeType.Score, ScoreType.Experience, GetExperienceTargetForLevel(level - 1));
    }

    private void LevelUp()
    {
        // Committed before the level is announced, so that whoever hears of the level finds the rewards promised.
        var level = _levelManager.GetLevel() + 1;
        _exchangeManager.Commit([.. GetRewardsForLevel(level - 1).SelectMany(GetPartsOf)], LogConstants.LEVELUP_REWARD, level);
        _levelManager.IncreaseLevel();
        if (level == TutorialEndLevel)
        {
            _signalBus.Fire<TutorialCompletedSignal>();
            LogManager.LogAction(LogConstants.TUTORIAL_FINISHED_LVL2);
        }
        LogManager.LogState(LogConstants.LEVEL_UP);
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal is { Type: ExchangeType.Score, SubType: ScoreType.Experience }) CheckAndUpLevel();
    }
}
