/*
 * Turns the saved list of unlocks into a set and back; a missing record or list gives an empty
 * set, and duplicates fall together.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Economy.Unlocks;

/// <summary>What <see cref="UnlockManager"/> remembers, as the save keeps it.</summary>
public sealed class GeneralUnlockCollection
{
    public GeneralUnlockCollection() { }

    public GeneralUnlockCollection(WispGeneralUnlocksData? record) => Unlocks.UnionWith(record?.UnlockIds ?? []);

    public HashSet<string> Unlocks { get; } = [];

    public WispGeneralUnlocksData ToWispData() => new() { UnlockIds = [.. Unlocks] };
}
