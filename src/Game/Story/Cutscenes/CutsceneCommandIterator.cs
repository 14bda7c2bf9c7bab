using System.Collections;

namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>
/// Walks through a scene from its start without playing it, as far as it leads: a broken one was passed over in play, too. For one
/// walk only.
/// </summary>
public sealed class CutsceneCommandIterator(CutsceneInfo cutscene) : IEnumerable<CutsceneCommandInfo>
{
    private readonly Dictionary<int, CutsceneCommandInfo> _commands = cutscene.Data.DistinctBy(command => command.Id)
        .ToDictionary(command => command.Id);
    private readonly HashSet<int> _passed = [];

    /// <summary>Everything that it waits for has been passed.</summary>
    public bool IsCommandReady(CutsceneCommandInfo command) => command.Requirements.TrueForAll(_passed.Contains);

    public IEnumerator<CutsceneCommandInfo> GetEnumerator()
    {
        if (cutscene.GetStarterCommandInfo() is not { } start) yield break;
        var next = new Queue<CutsceneCommandInfo>([start]);
        while (next.TryDequeue(out var command))
        {
            if (!_passed.Add(command.Id)) continue; // two led here, or it leads in a circle

            yield return command;
            foreach (var follower in command.NextCommands.Where(_commands.ContainsKey).Select(id => _commands[id]).Where(IsCommandReady))
                next.Enqueue(follower);
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
