using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>
/// Which steps of a scene lead to which. A step begins when all that lead to it are over, so several may run side by side. Files name each
/// link at both of its ends.
/// </summary>
internal sealed class SceneLinks(CutsceneInfo scene)
{
    private readonly HashSet<(int From, int To)> _links =
        [.. scene.Data.SelectMany(step => step.NextCommands.Select(next => (step.Id, next)))];

    /// <summary>Where a choice parts the ways, each has its own. The first that is reached ends the scene.</summary>
    private readonly HashSet<int> _ends = [.. scene.Data.Where(step => step.CommandName == CutsceneCommands.End).Select(step => step.Id)];

    /// <summary>The one is over before the other begins, whatever lies between them.</summary>
    public bool Leads(int from, int to)
    {
        var (seen, waiting) = (new HashSet<int>(), new Queue<int>([from]));
        while (waiting.TryDequeue(out var step))
        {
            foreach (var next in After(step).Where(seen.Add)) waiting.Enqueue(next);
        }

        return seen.Contains(to);
    }

    /// <summary>A new step runs after a known one, and before what came after that.</summary>
    public void PutBehind(int step, int before)
    {
        foreach (var next in After(before)) Move((before, next), (step, next));
        _links.Add((before, step));
        Write();
    }

    public void TakeOut(int gone)
    {
        var (before, after) = (Before(gone), After(gone));
        _links.RemoveWhere(link => link.From == gone || link.To == gone);
        foreach (var from in before) Tie(from, after);
        Write();
    }

    /// <summary>A step begins as soon as these are over. What came after it still waits for those that it no longer follows.</summary>
    /// <returns>False: nothing has changed, since there is no such step, or it comes later itself.</returns>
    public bool LetFollow(int step, IReadOnlyCollection<int> others)
    {
        if (others.Count == 0 || others.Any(other => !CanFollow(step, other))) return false;
        var (left, after) = (Before(step).Except(others).ToList(), After(step));
        foreach (var former in left) _links.Remove((former, step));
        foreach (var other in others)
        {
            _links.RemoveWhere(link => link.From == other && ComesAfter(step, link.To));
            _links.Add((other, step));
        }

        foreach (var former in left) Tie(former, after); // only now: it may lead there by another way
        Write();
        return true;
    }

    private List<int> After(int step) => [.. _links.Where(link => link.From == step).Select(link => link.To)];
    private List<int> Before(int step) => [.. _links.Where(link => link.To == step).Select(link => link.From)];

    private bool CanFollow(int step, int other) =>
        other != step && !Leads(step, other) && scene.Data.Exists(known => known.Id == other) && !_ends.Contains(other);

    /// <summary>For an end it is enough if another one does: two would cut the scene short.</summary>
    private bool ComesAfter(int step, int later) => Leads(step, later) || (_ends.Contains(later) && _ends.Any(end => Leads(step, end)));

    private void Tie(int from, List<int> after)
    {
        foreach (var to in after.Where(to => !ComesAfter(from, to))) _links.Add((from, to));
    }

    private void Move((int From, int To) link, (int From, int To) place)
    {
        _links.Remove(link);
        _links.Add(place);
    }

    /// <summary>Steps that keep their links keep their lines in the file. An end to which nothing leads any more goes.</summary>
    private void Write()
    {
        foreach (var step in scene.Data)
        {
            var (before, after) = (Before(step.Id), After(step.Id));
            if (!step.Requirements.ToHashSet().SetEquals(before)) step.Requirements = [.. before.Order()];
            if (!step.NextCommands.ToHashSet().SetEquals(after)) step.NextCommands = [.. after.Order()];
        }

        if (_ends.Any(end => Before(end).Count > 0))
            scene.Data.RemoveAll(step => _ends.Contains(step.Id) && Before(step.Id).Count == 0);
    }
}
