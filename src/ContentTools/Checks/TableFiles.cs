using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Collections;
using BrindleCove.ContentTools.Merging;
using BrindleCove.ContentTools.Rows;

namespace BrindleCove.ContentTools.Checks;

/// <summary>Leads authors to the file in which a row stands, for large tables and lists of names are split over several.</summary>
internal sealed class TableFiles(ContentFolders folders)
{
    private readonly ILookup<string, string> _files = folders.FilesByName(CollectionsBundle.Folder);
    private readonly ILookup<string, string> _bundles = folders.FilesByName(AuthoredRows.Folder);

    /// <returns>
    /// The mistake with the file of its row; with all files of the table, if none has a row of that name. Rows that are made from something
    /// shorter have the place of that. A name that is missing in a bundle stays with the bundle's own file.
    /// </returns>
    public Mistake Locate(Mistake mistake)
    {
        var table = Path.GetFileNameWithoutExtension(mistake.File);
        if (MergeRows.Sources.TryGetValue(table, out var source))
            return mistake with { File = $"{MergeRows.Folder}/{source.File}.json", Row = source.Part };
        if (Path.GetDirectoryName(mistake.File) == AuthoredRows.Folder)
            return _bundles[table].FirstOrDefault(file => ContentJson.ReadObject(file).ContainsKey(mistake.Row)) is { } named
                ? mistake with { File = $"{AuthoredRows.Folder}/{Path.GetFileName(named)}" }
                : mistake;
        if (mistake.File != Mistake.FileOf(table) || _files[table].Count() < 2) return mistake;
        var file = _files[table].FirstOrDefault(file => CollectionJoiner.RecordsOf(table, ContentJson.ReadObject(file))
            .Any(record => $"{mistake.Row},".StartsWith($"{record.Name},", StringComparison.Ordinal))); // it may name a part of the row
        return mistake with { File = Mistake.FileOf(file == null ? table + "*" : Path.GetFileNameWithoutExtension(file)) };
    }
}
