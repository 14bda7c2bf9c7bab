/*
 * Keeps the table of buffs that rewards can bring, as a list for searching by buff and as a
 * dictionary by key, which stays empty until OnAfterDeserialize fills it.
 */
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Game.Buffs;

namespace BrindleCove.Game.Live.Winds;

/// <summary>The buffs that can be given like a reward.</summary>
[ContentTable("BuffExchangeInfos")]
public sealed class BuffInfoExchangeMapCollection : ISerializationHooks
{
    public List<BuffInfoExchangeMap> Buffs = [];

    private readonly Dictionary<int, BuffInfo> _buffInfosDict = [];

    public IReadOnlyDictionary<int, BuffInfo> GetBuffInfoDictionary() => _buffInfosDict;

    public void OnAfterDeserialize()
    {
        // Cleared so that a second call doesn't throw; two entries with one key still do.
        _buffInfosDict.Clear();
        foreach (var buff in Buffs) _buffInfosDict.Add(buff.BuffKey, buff.BuffInfo);
    }
}

public sealed class BuffInfoExchangeMap
{
    /// <summary>The subtype of the reward.</summary>
    public int BuffKey;
    public BuffInfo BuffInfo = new();
}
