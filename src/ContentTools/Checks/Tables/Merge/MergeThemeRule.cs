/*
 * Checks the themes that the weeks of the merge table use, each of them once, however many weeks
 * share it. Look tests the row that describes the theme and the pictures it names, and Grid tests
 * the size of the theme's table in tables.json. The two don't depend on each other, so a theme
 * without a look still has its table measured. A theme that no week uses is not checked.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Merging;
using BrindleCove.Game.Merge.Content;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.ContentTools.Checks.Tables.Merge;

/// <summary>Each week at the merge table has a look that is drawn, and its table has the size that the game shows.</summary>
public sealed class MergeThemeRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var themes = content.Table<MergeEventDataCollection>().MergeEventDatas.Select(week => week.Theme).Distinct().ToList();
        return [.. themes.SelectMany(theme => Look(content, theme)), .. themes.SelectMany(theme => Grid(content, theme))];
    }

    private static IEnumerable<Mistake> Look(GameContent content, MergeEventTheme theme)
    {
        if (content.MergeThemes.InfosByTheme.GetValueOrDefault(theme) is not { } look)
        {
            // All that follows reads from the row, so without one this is the only mistake that
            // Look gives for the theme.
            yield return Wrong("a week has this theme. Add a row that tells what it looks like.");
            yield break;
        }

        if (look.ThemeColors.Count != 2 || look.ThemeColors.Exists(color => color.Length != 4))
            yield return Wrong("\"ThemeColors\" must be two colours of four numbers each.");
        List<string>[] locks = [look.FullLockVisuals, look.HalfLockVisuals, look.SpecialLockVisuals];
        if (locks.Any(pictures => pictures.Count == 0)) yield return Wrong("each of its three \"LockVisuals\" needs a picture.");
        // A picture is written as bundle and name with one slash between them.
        // "room-sand/room-sand" is sought as merge/rooms/room-sand.svg, and "merge/lock" would be
        // merge/lock.svg. Any other bundle is refused, even if there is a file of that name. The
        // background goes through the same test as the locks.
        foreach (var picture in locks.SelectMany(pictures => pictures).Append(look.Background).Where(picture => !IsDrawn(content, picture)))
            yield return Wrong($"there is no picture \"{picture}\" in content/art/merge. A room is called \"room-sand/room-sand\".");

        Mistake Wrong(string cure) => new($"{MergeRows.Folder}/{nameof(MergeThemeInfoCollection)}.json", $"Theme {theme}", cure);
    }

    /// <summary>Each room is a bundle of its own.</summary>
    private static bool IsDrawn(GameContent content, string picture) => picture.Split('/') is [var bundle, var name]
        && ContentFolders.IsThere(Path.Combine(content.Folders.Art, "merge", bundle == name ? "rooms" : "", name + ".svg"))
        && (bundle == name || bundle == "merge");

    private static IEnumerable<Mistake> Grid(GameContent content, MergeEventTheme theme)
    {
        // Cells are counted, not letters, and extra spaces that line up the columns don't matter:
        // "a1  .  a2" has three cells.
        var lines = ContentJson.ReadObject(MergeRows.FileOf(content.Folders, "tables"))[$"{theme}"]!.AsArray()
            .Select(line => ((string)line!).Split(' ', StringSplitOptions.RemoveEmptyEntries).Length).ToList();
        var (columns, rows) = ((int)TileMap.UsualSize.X, (int)TileMap.UsualSize.Y);
        if (lines.Count != rows || lines.Exists(cells => cells != columns))
            yield return new($"{MergeRows.Folder}/tables.json", $"{theme}",
                $"the table has {rows} lines of {columns} cells, and here they are {string.Join(", ", lines)} long.");
    }
}
