/*
 * Adds up the "Probability" values of the lists named in Hundreds and reports each sum other than
 * 100.
 */
using System.Text.Json.Nodes;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>Chances that are drawn from a hundred add up to a hundred.</summary>
public sealed class WeightRule : IContentRule
{
    private static readonly (string Table, string List)[] Hundreds = [("Encounters", "EnergyBasedPlayerActionDetails"),
        ("FurnaceBuildings", "Prizes")];

    /// <summary>
    /// An entry without "Probability" counts as 0, so 60, 30 and a blank one give 90 and a mistake.
    /// An empty list is reported with 0; a part without the list is skipped.
    /// </summary>
    public IEnumerable<Mistake> Check(GameContent content) =>
        from hundred in Hundreds
        from row in content.RowsOf(hundred.Table)
        from list in row.Parts().Select(part => part[hundred.List]).OfType<JsonArray>()
        let sum = list.Sum(entry => (int?)entry!["Probability"] ?? 0)
        where sum != 100
        select row.Wrong($"the \"Probability\" of all \"{hundred.List}\" must add up to 100, not to {sum}.");
}
