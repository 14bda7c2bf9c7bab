/*
 * Compares buildings with each other, with their own stages and with their pictures. Check fetches
 * the list of buildings once; Names needs all of it, while Stages and Looks take one building at a
 * time. Stages and Looks both set apart the stages that only buy a plan, for these follow other
 * rules.
 */
using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Detail;

namespace BrindleCove.ContentTools.Checks.Tables.Buildings;

/// <summary>Each building is known by one name, can be mended stage by stage, and looks different after each.</summary>
public sealed class BuildingRule : IContentRule
{
    /// <summary>The panel of a quest shows no more.</summary>
    private const int MostIngredients = QuestDetailTemplate.MostIngredients;

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var buildings = content.Buildings();
        return [.. Names(buildings), .. buildings.SelectMany(Stages), .. buildings.SelectMany(building => Looks(building, content.Named))];
    }

    private static IEnumerable<Mistake> Names(List<BuildingRow> buildings)
    {
        // Both of a pair are reported, each naming the first other row it finds. Only if both are
        // posts may they share a name.
        foreach (var building in buildings)
        {
            // The posts of gardens and orchards have different tables and may bear one name.
            if (buildings.Find(other => other != building && other.SubType == building.SubType
                && !(IsPost(other) && IsPost(building))) is { } twin)
                yield return building.Wrong($"{twin.Table} has a \"{building.SubType}\", too. Give one of them another \"Type\".");
        }
    }

    private static IEnumerable<Mistake> Stages(BuildingRow building)
    {
        for (var i = 0; i < building.Stages.Count; i++)
        {
            var stage = building.Stages[i];
            // An empty list is as wrong as one that is too long.
            if (stage.Ingredients.Count is 0 or > MostIngredients)
                yield return building.Wrong($"stage {i + 1} needs one to {MostIngredients} things in \"Ingredients\".");
            // A plan is allowed only as the first of several stages. If it is the sole stage,
            // nothing would be left to mend.
            if (stage.IsBlueprintRequirement() && (i > 0 || building.Stages.Count == 1))
                yield return building.Wrong($"coins alone only buy a plan, and that comes first. Ask for goods in stage {i + 1}, too.");
        }
    }

    private static IEnumerable<Mistake> Looks(BuildingRow building, NamedThings named)
    {
        var name = ItemKind.NameOf(building.Kind, building.SubType);
        // Without stages, or without a template in the bundle, there is nothing to compare.
        if (building.Stages.Count == 0 || named.Find(ItemLooks.Bundle, name) is not { } template)
            yield break;
        var plans = building.Stages.Count(stage => stage.IsBlueprintRequirement());
        // A plan changes no picture. Of three stages with a plan first, two mend the building, and
        // with the ruin that makes 3 - 1 + 1 = 3 pictures.
        var wanted = building.Stages.Count - plans + 1;
        // A template without "stages" counts as having 0, which is reported, for at least the ruin
        // is wanted.
        var pictures = template["stages"]?.AsArray().Count ?? 0;
        if (pictures != wanted)
            yield return Mistake.InBundle(
                ItemLooks.Bundle, name,
                $"it has {pictures} \"stages\" and needs {wanted}: the ruin, and one for each time it is mended.");
    }

    private static bool IsPost(BuildingRow building) => building.Kind is MapItemType.FarmPost or MapItemType.TreeFarmPost;
}
