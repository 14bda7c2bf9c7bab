/*
 * Collects keywords in a set, so a record marked twice is taken once; CloudDataStorage adds back
 * those that a sync left unconfirmed.
 */
namespace BrindleCove.Framework.Data.Saving;

/// <summary>The records that still have to be written.</summary>
internal sealed class ChangedKeywords
{
    private HashSet<string> _keywords = [];

    public bool IsEmpty => _keywords.Count == 0;

    public void Add(string keyword) => _keywords.Add(keyword);
    public void AddAll() => _keywords.UnionWith(WispDataConstants.dataSyncKeywords);
    public void Clear() => _keywords = [];

    public IReadOnlyList<string> TakeAll()
    {
        // The new set receives what is marked during a sync, which so waits for the next one.
        var taken = _keywords;
        _keywords = [];
        return [.. taken];
    }
}
