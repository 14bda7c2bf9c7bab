using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Economy.Unlocks;

/// <summary>
/// Remembers facts for features that have no record of their own: a reward was given, a building was used. What is noted
/// of buildings, or of a map itself, goes with that map.
/// </summary>
public sealed class UnlockManager : Manager, IDynamicMapData, IDataResettable
{
    private const string MapItemPrefix = "MapItem";
    private const string LiftedPrefix = "FogLifted";

    // Map indexes hold underscores, and one may begin like another.
    private const char MapSeparator = '/';

    [Inject] private readonly DataManager _dataManager = null!;

    private GeneralUnlockCollection _unlocks = new();

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager];

    /// <param name="prefix">The feature.</param>
    /// <param name="key">What it remembers.</param>
    public bool IsUnlocked(string prefix, string key) => _unlocks.Unlocks.Contains(IdOf(prefix, key));

    public void SetUnlocked(string prefix, string key)
    {
        if (_unlocks.Unlocks.Add(IdOf(prefix, key))) Save();
    }

    /// <summary>It isn't true any more.</summary>
    public void SetLocked(string prefix, string key)
    {
        if (_unlocks.Unlocks.Remove(IdOf(prefix, key))) Save();
    }

    /// <summary>Of all that the feature remembers, this isn't true any more.</summary>
    /// <param name="prefix">The feature.</param>
    /// <param name="isOver">Asked of each key.</param>
    public void SetLocked(string prefix, Predicate<string> isOver)
    {
        var ofFeature = IdOf(prefix, "");
        if (_unlocks.Unlocks.RemoveWhere(id => id.StartsWith(ofFeature, StringComparison.Ordinal) && isOver(id[ofFeature.Length..])) > 0)
            Save();
    }

    public bool IsMapItemUnlocked(MapItemDefinition definition) => IsUnlocked(MapItemPrefix, KeyOf(definition.MapIndex, definition.Id));

    public void SetMapItemUnlocked(MapItemDefinition definition) => SetUnlocked(MapItemPrefix, KeyOf(definition.MapIndex, definition.Id));

    /// <summary>No fog hangs over it any more.</summary>
    public bool IsFogLifted(string mapIndex) => IsUnlocked(LiftedPrefix, mapIndex);

    public void SetFogLifted(string mapIndex) => SetUnlocked(LiftedPrefix, mapIndex);

    public void InitMapData(string mapIndex) { }

    public bool RemoveMapData(string mapIndex)
    {
        var (items, fog) = (IdOf(MapItemPrefix, KeyOf(mapIndex, "")), IdOf(LiftedPrefix, mapIndex));
        if (_unlocks.Unlocks.RemoveWhere(id => id == fog || id.StartsWith(items, StringComparison.Ordinal)) == 0) return false;
        Save();
        return true;
    }

    public IEnumerator ResetData()
    {
        _unlocks = new();
        Save();
        yield break;
    }

    public override void SaveData(bool isImmediate) =>
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_GENERALUNLOCKS, _unlocks.ToWispData(), isImmediate);

    public override void LoadData() =>
        _unlocks = new(_dataManager.GetData<WispGeneralUnlocksData>(WispDataConstants.WISPDATA_KEYWORD_GENERALUNLOCKS));

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        SetManagerReady();
        yield break;
    }

    private static string IdOf(string prefix, string key) => $"{prefix}_{key}";

    private static string KeyOf(string mapIndex, string? id) => mapIndex + MapSeparator + id;
}
