/*
 * Counts badges by name in memory and copies the whole dictionary to and from the record that the
 * DataManager holds. Adding and removing change the count first, signal only its first coming or
 * last going, and then save. The data is loaded before the manager reports that it is ready.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Ui.Badges;

/// <summary>
/// Named marks that the player should notice, kept in the save. A badge is counted: it goes when it was removed as
/// often as it was added. Only its coming and going are signals.
/// </summary>
public sealed class BadgeManager : Manager
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly Dictionary<string, int> _badges = [];

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager];

    /// <summary>
    /// The key alone decides, so the last removal has to drop the key rather than store 0.
    /// </summary>
    public bool HasBadge(string name) => _badges.ContainsKey(name);

    public void AddBadge(string name)
    {
        var count = _badges.GetValueOrDefault(name);
        _badges[name] = count + 1;
        // Two adds take the count from 0 to 1 to 2, and only the first fires. The count is stored
        // before that, so a listener that asks HasBadge already gets true.
        if (count == 0) _signalBus.Fire(new BadgeSignal(name, true));
        SaveData(false);
    }

    public void RemoveBadge(string name)
    {
        if (!_badges.TryGetValue(name, out var count)) return;
        if (count == 1)
        {
            // This signals and saves by itself, hence the return.
            ClearBadge(name);
            return;
        }
        _badges[name] = count - 1;
        SaveData(false);
    }

    /// <summary>Removes it whatever its count.</summary>
    public void ClearBadge(string name)
    {
        if (!_badges.Remove(name)) return;
        _signalBus.Fire(new BadgeSignal(name, false));
        SaveData(false);
    }

    public override void LoadData() => Copy(Record.Badges, _badges);

    public override void SaveData(bool isImmediate)
    {
        // Until the load is done _badges may still be empty, and saving it would wipe the stored
        // counts.
        if (!IsReady()) return;
        var record = Record;
        Copy(_badges, record.Badges);
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_BADGE, record, isImmediate);
    }

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        SetManagerReady();
        yield break;
    }

    private WispBadgeData Record => _dataManager.GetData<WispBadgeData>(WispDataConstants.WISPDATA_KEYWORD_BADGE)!;

    private static void Copy(Dictionary<string, int> from, Dictionary<string, int> to)
    {
        // Names that are gone from the source must not survive, and Add would throw on a key that
        // is still there.
        to.Clear();
        foreach (var (name, count) in from) to.Add(name, count);
    }
}
