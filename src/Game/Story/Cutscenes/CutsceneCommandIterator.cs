using System.Collections;

namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>Walks through a scene from its start without playing it. For one walk only.</summary>
public sealed class CutsceneCommandIterator(CutsceneInfo cutscene) : IEnumerable<CutsceneCommandInfo>
{
    private readonly Dictionary<int, CutsceneCommandInfo> _commands = cutscene.Data.ToDictionary(command => command.Id);
    private readonly HashSet<int> _passed = [];

    /// <summary>Everything that it waits for has been passed.</summary>
    public bool IsCommandReady(CutsceneCommandInfo command) => command.Requirements.TrueForAll(_passed.Contains);

    public IEnumerator<CutsceneCommandInfo> GetEnumerator()
    {
        var next = new Queue<CutsceneCommandInfo>([cutscene.Data.First(command => command.CommandName == "Start")]);
        while (next.TryDequeue(out var command))
        {
            _passed.Add(command.Id);
            yield return command;
            foreach (var follower in command.NextCommands.Select(id => _commands[id]).Where(IsCommandReady)) next.Enqueue(follower);
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
