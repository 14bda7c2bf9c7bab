using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>The order in which a scene runs. Files may hold its steps in any.</summary>
public static class StepOrder
{
    /// <summary>What can't be reached from the beginning comes last, so that it is seen, too.</summary>
    public static List<CutsceneCommandInfo> Of(CutsceneInfo scene)
    {
        var (order, done) = (new List<CutsceneCommandInfo>(), new HashSet<int>());
        var waiting = new Queue<CutsceneCommandInfo>();
        if (scene.GetStarterCommandInfo() is { } start) waiting.Enqueue(start);
        while (waiting.TryDequeue(out var step))
        {
            if (!done.Add(step.Id)) continue;
            order.Add(step);
            foreach (var next in scene.Data.Where(other => step.NextCommands.Contains(other.Id) && other.Requirements.All(done.Contains))) waiting.Enqueue(next);
        }

        return [.. order, .. scene.Data.Where(step => !done.Contains(step.Id))];
    }

    /// <summary>People who come together stand together; every other step stands alone.</summary>
    public static List<List<CutsceneCommandInfo>> RowsOf(CutsceneInfo scene, int mostPeople)
    {
        var rows = new List<List<CutsceneCommandInfo>>();
        foreach (var step in Of(scene))
        {
            if (rows.LastOrDefault() is { } last && last.Count < mostPeople && IsPerson(step) && IsPerson(last[0]) && last[0].Requirements.SequenceEqual(step.Requirements))
                last.Add(step);
            else rows.Add([step]);
        }

        return rows;
    }

    public static bool IsPerson(CutsceneCommandInfo step) => step.CommandName == "ShowCharacter";
}
