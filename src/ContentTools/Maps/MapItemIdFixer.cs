using BrindleCove.ContentTools.Build;

namespace BrindleCove.ContentTools.Maps;

/// <summary>
/// Closes the gaps that painting and erasing have left in the numbers of an island's plants and stones. Only for an island that nobody has
/// played yet: saves know each thing by its number.
/// </summary>
public sealed class MapItemIdFixer
{
    private readonly MapSource _source;
    private readonly KeptFillers _kept;
    private readonly Dictionary<string, int> _nextIdByMapItemName = new(StringComparer.Ordinal);

    private MapItemIdFixer(MapSource source, KeptFillers kept) => (_source, _kept) = (source, kept);

    public static void RearrangeIds(ContentFolders folders, string map, Action<string> say)
    {
        var fixer = new MapItemIdFixer(MapSource.Read(folders, map), KeptFillers.Read(folders, map));
        var changed = fixer.RearrangeIds();
        fixer._kept.Save();
        GivenNumbers.Forget(folders, map);
        GivenNumbers.Of(folders, fixer._source, fixer._kept).Save();
        say($"{map}: {changed} items in {fixer._kept.File} have another number");
    }

    /// <summary>In the order in which they stand in the file. Pieces that "map.json" names keep their numbers.</summary>
    private int RearrangeIds()
    {
        var changed = 0;
        foreach (var group in _kept.All.GroupBy(item => (item.Zone, item.Kind)).ToList())
        {
            var things = _kept.Of(group.Key.Zone, group.Key.Kind);
            things.Clear();
            foreach (var (_, kind, former, cell) in group)
            {
                var number = NextNumber(kind);
                if (number != former) changed++;
                things.Add(number, cell);
            }
        }

        return changed;
    }

    private int NextNumber(string kind)
    {
        var number = _nextIdByMapItemName.GetValueOrDefault(kind, 1);
        while (_source.Items.Exists(piece => piece.Item == kind && piece.Number == number)) number++;
        _nextIdByMapItemName[kind] = number + 1;
        return number;
    }
}
