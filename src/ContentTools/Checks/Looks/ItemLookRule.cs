using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Map.Ambience;
using BrindleCove.Game.Map.Clearing;

namespace BrindleCove.ContentTools.Checks.Looks;

/// <summary>The game can make every item from its row. What it can't make would stand in the way unseen, or keep its island shut.</summary>
public sealed partial class ItemLookRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var looks = content.Named.All.Where(row => row.Bundle == ItemLooks.Bundle)
            .Select(row => (row.Name, Fields: row.Value as JsonObject ?? [])).ToList();
        var kinds = ProgramText.Find(content, Kinds()).Select(kind => kind.Name);
        return
        [
            .. ProgramText.IsThere(content) ? Wrong("use", [.. kinds], isNeeded: true) : [],
            .. Wrong("weather", Enum.GetNames<NaturalStationaryElementType>()),
            .. Wrong("bits", [.. ClearingEffects.ByName.Keys]),
        ];

        IEnumerable<Mistake> Wrong(string field, string[] known, bool isNeeded = false) => looks
            .Where(look => look.Fields[field] is { } word ? !known.Contains((string?)word) : isNeeded)
            .Select(look => new Mistake(
                $"bundles/{ItemLooks.Bundle}.json", look.Name, $"its \"{field}\" must be one of {string.Join(", ", known)}."));
    }

    /// <summary>Whoever makes a kind of items names it so.</summary>
    [GeneratedRegex(@"const string \w+ = ""(MapItem\.\w+)""")]
    private static partial Regex Kinds();
}
