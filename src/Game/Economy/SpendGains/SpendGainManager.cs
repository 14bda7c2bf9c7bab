/*
 * Holds one running remainder per key, loaded before the manager reports ready and saved after
 * each counted amount. Callers such as BaseSpendGainListener choose the key and the limit, and pay
 * the reward themselves from the returned count.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Economy.SpendGains;

/// <summary>Keeps what was spent towards the next reward, for every feature that rewards spending.</summary>
public sealed class SpendGainManager : Manager
{
    [Inject] private readonly DataManager _dataManager = null!;

    private Dictionary<string, int> _counters = [];

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager];

    /// <summary>Counts on, and answers how often the limit was reached.</summary>
    public int AddAndGetCompleteCount(string key, int addedValue, int limit)
    {
        // A limit of 0 would divide by zero below, so nothing is counted or saved.
        if (limit == 0)
        {
            App.Log(LogKind.Error, "Limit can not be  0");
            return 0;
        }

        // Added as long, so that two big ints cannot overflow. With 20 stored, 60 added and a
        // limit of 25, the total is 80: 3 are completed and 5 stay stored.
        var total = (long)_counters.GetValueOrDefault(key) + addedValue;
        var completed = total >= limit ? (int)(total / limit) : 0;
        _counters[key] = (int)(total - ((long)completed * limit));
        Save();
        return completed;
    }

    public override void LoadData() =>
        _counters = _dataManager.GetData<WispSpendGainsData>(WispDataConstants.WISPDATA_KEYWORD_SPENDGAINS)?.SpendGainCounters ?? [];

    public override void SaveData(bool isImmediate) => _dataManager.SetData(
        WispDataConstants.WISPDATA_KEYWORD_SPENDGAINS, new WispSpendGainsData { SpendGainCounters = _counters }, isImmediate);

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        SetManagerReady();
        yield break;
    }
}
