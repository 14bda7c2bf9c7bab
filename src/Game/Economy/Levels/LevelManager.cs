/*
 * Keeps the player's level in memory and in the common save record, which ExperienceManager also
 * writes to. InitializeManager loads the level before it reports the manager ready. After that,
 * changes go through SetLevel, which stores the level, requests a save and then fires
 * LevelChangedSignal.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Core.Stability;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Program.Analytics;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Economy.Levels;

/// <summary>The player's level. Experience raises it (<see cref="ExperienceManager"/>).</summary>
public sealed class LevelManager : Manager, ILevelGetter
{
    private const int FirstLevel = 1;

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>
    /// 0 means not loaded yet; GetLevel then answers from the record.
    /// </summary>
    private int _level;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager];

    public int GetLevel() => _level == 0 ? StoredLevel : _level;

    /// <summary>Tells everybody, even if the level stays.</summary>
    public void SetLevel(int level)
    {
        var previousLevel = _level;
        _level = level;
        Save();
        // Comes after _level is set, so that a listener calling GetLevel already sees the new
        // level.
        _signalBus.Fire(new LevelChangedSignal(previousLevel, level));
        NoteForCrashReports();
    }

    public void IncreaseLevel() => SetLevel(_level + 1);

    public override void SaveData(bool isImmediate)
    {
        if (Record is not { } record) return;
        // Changes only the level in the record just read, which keeps its other values, such as
        // LevelProgressRatio.
        record.Level = _level;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_COMMON, record, isImmediate);
    }

    public override void LoadData() => _level = StoredLevel;

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        SetManagerReady();
        NoteForCrashReports();
        yield break;
    }

    private void NoteForCrashReports()
    {
        CrashlyticsWrapper.SetKeyValue("Level", _level.ToString(CultureInfo.InvariantCulture));
        StabilityService.SetKeyValue("Level", _level, save: true);
    }

    /// <summary>
    /// Without a record, or with a level of 0 or less in it, the player counts as level 1; a stored
    /// 7 stays 7.
    /// </summary>
    private int StoredLevel => Record is { Level: > 0 } record ? record.Level : FirstLevel;

    private WispCommonData? Record => _dataManager.GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON);
}
