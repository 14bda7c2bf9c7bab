/*
 * Compares the table of work in the people source file with the types of items on the map and with
 * the clip files: Check first looks for types without a clip, then FaultOf tests the clip of every
 * entry.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Figures;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>People finish their work. An item is gone, and they are free again, when the movement has come to its end.</summary>
public sealed class WorkRule : IContentRule
{
    private const float ShortestSeconds = 0.1f;

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var work = PeopleBundles.WorkIn(content.Folders);
        foreach (var type in Enum.GetValues<MapItemType>()
            .Where(type => type.IsBasicMapItem() || type.IsClearableMapItem() || type.IsEncounter()))
            if (!work.ContainsKey(type.ToString()))
                yield return new(PeopleBundles.Source, $"work, {type}", "nobody knows how to work on it. Name a clip.");
        // Every entry is tested, also those for types that the loop above doesn't ask for.
        foreach (var (type, clip) in work)
            if (FaultOf(Path.Combine(content.Folders.Sources, PeopleBundles.Clips, clip + ".json")) is { } cure)
                yield return new(PeopleBundles.Source, $"work, {type}", $"the clip \"{clip}\" {cure}");
    }

    /// <summary>
    /// Gives the end of a sentence that Check begins with the name of the clip, or null if the clip
    /// will do.
    /// </summary>
    private static string? FaultOf(string file)
    {
        if (!ContentFolders.IsThere(file)) return $"isn't in content/{PeopleBundles.Clips}.";
        var clip = ContentJson.ReadObject(file);
        if ((bool?)clip["loops"] == true) return "begins again and again, and the work would never end. Take one without \"loops\".";
        // A clip without a "length" fails too, since comparing null gives false. Exactly 0.1
        // seconds is enough.
        return (float?)clip["length"] >= ShortestSeconds
            ? null
            : $"is over before anybody sees it. Let it last {ShortestSeconds} seconds at least.";
    }
}
