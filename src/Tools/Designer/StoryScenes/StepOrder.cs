using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>Steps that run together. Each branch of the scene keeps its column, so one may be empty.</summary>
internal sealed record StepRow(IReadOnlyList<CutsceneCommandInfo?> Columns)
{
    /// <summary>People who come together are seen by their faces.</summary>
    public bool IsOfPeople { get; init; }
}

/// <summary>The order in which a scene runs. Files may hold its steps in any.</summary>
internal static class StepOrder
{
    private const int MostBranches = 3;

    /// <summary>What can't be reached from the beginning comes last, so that it is seen, too.</summary>
    public static List<CutsceneCommandInfo> Of(CutsceneInfo scene)
    {
        List<CutsceneCommandInfo> order = [.. new CutsceneCommandIterator(scene)];
        return [.. order, .. scene.Data.Except(order)];
    }

    public static List<StepRow> RowsOf(CutsceneInfo scene, int mostPeople)
    {
        var (order, rows) = (Of(scene), new List<StepRow>());
        var depths = new Dictionary<int, int>();
        foreach (var step in order)
            depths[step.Id] = step.Requirements.Select(before => depths.GetValueOrDefault(before)).DefaultIfEmpty().Max() + 1;
        var columns = ColumnsOf(scene, order, depths);
        var width = Math.Min(columns.Values.DefaultIfEmpty().Max() + 1, MostBranches);
        foreach (var together in order.GroupBy(step => depths[step.Id]).OrderBy(group => group.Key))
        {
            rows.AddRange(together.Where(IsPerson).Chunk(mostPeople).Select(people => new StepRow(people) { IsOfPeople = true }));
            var others = together.Where(step => !IsPerson(step)).ToList();
            rows.AddRange(others.Where(step => !columns.ContainsKey(step.Id)).Select(step => new StepRow([step])));
            foreach (var beside in others.Where(step => columns.ContainsKey(step.Id)).GroupBy(step => columns[step.Id] / width)
                .OrderBy(row => row.Key))
                rows.Add(new(
                    [.. Enumerable.Range(0, width).Select(column => beside.FirstOrDefault(step => columns[step.Id] % width == column))]));
        }

        return rows;
    }

    public static bool IsPerson(CutsceneCommandInfo step) => step.CommandName == CutsceneCommands.ShowCharacter;

    /// <summary>Of the steps beside which another one may run. A step goes on in the column of the one before it.</summary>
    private static Dictionary<int, int> ColumnsOf(CutsceneInfo scene, List<CutsceneCommandInfo> order, Dictionary<int, int> depths)
    {
        var (links, columns, taken) = (new SceneLinks(scene), new Dictionary<int, int>(), new HashSet<(int Depth, int Column)>());
        var steps = order.FindAll(step => !IsPerson(step));
        foreach (var step in steps.Where(step =>
            steps.Exists(other => other != step && !links.Leads(step.Id, other.Id) && !links.Leads(other.Id, step.Id))))
        {
            var wished = step.Requirements.Where(columns.ContainsKey).Select(before => columns[before]).DefaultIfEmpty().Min();
            columns[step.Id] = Enumerable.Range(0, steps.Count).Prepend(wished).First(column => taken.Add((depths[step.Id], column)));
        }

        return columns;
    }
}
