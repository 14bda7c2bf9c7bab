using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Economy.Unlocks;

/// <summary>Facts that hold once and for all.</summary>
public sealed class GeneralUnlockCollection
{
    public GeneralUnlockCollection() { }

    public GeneralUnlockCollection(WispGeneralUnlocksData? record) => Unlocks.UnionWith(record?.UnlockIds ?? []);

    public HashSet<string> Unlocks { get; } = [];

    public WispGeneralUnlocksData ToWispData() => new() { UnlockIds = [.. Unlocks] };
}
