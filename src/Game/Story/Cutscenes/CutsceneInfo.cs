namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>A scene of the story: commands that lead to one another.</summary>
public class CutsceneInfo
{
    public string Name { get; set; } = "";

    /// <summary>It shows what the player has just done: they see that first, then the quest's panel and its rewards.</summary>
    public bool ComesBeforeRewards { get; set; }
    public List<CutsceneCommandInfo> Data { get; set; } = [];

    /// <summary>None: the scene can't be played.</summary>
    public CutsceneCommandInfo? GetStarterCommandInfo() => Data.Find(command => command.CommandName == CutsceneCommands.Start);

    /// <summary>Whether there is more to see or to hear in it than the island as it is.</summary>
    public bool TellsAnything() =>
        new CutsceneCommandIterator(this).Any(command => !CutsceneCommands.IsSilent(command.CommandName));

    /// <summary>What waits for two choices that stand side by side: it would never begin. None if all is well.</summary>
    public CutsceneCommandInfo? FindBehindTwoChoices()
    {
        var choicesBefore = new Dictionary<int, HashSet<int>>(); // a choice counts among its own
        foreach (var command in new CutsceneCommandIterator(this))
        {
            // The start waits for nothing, even if something leads back to it.
            var choices = command.Requirements.Where(choicesBefore.ContainsKey).SelectMany(id => choicesBefore[id]).ToHashSet();
            if (choices.Any(one => choices.Any(other => !choicesBefore[one].Contains(other) && !choicesBefore[other].Contains(one))))
                return command;
            if (command.CommandName == CutsceneCommands.Choice) choices.Add(command.Id);
            choicesBefore[command.Id] = choices;
        }

        return null;
    }

    /// <summary>What it tells after it has led there, for whoever has missed that. None if it leads elsewhere.</summary>
    public CutsceneInfo? GetRestOn(string mapIndex)
    {
        if (Data.Find(command => command.CommandName == CutsceneCommands.ChangeMap
            && command.Parameters.GetParam(StepKey.MapIndex) == mapIndex) is not { } journey) return null;
        var start =
            new CutsceneCommandInfo
            {
                Id = journey.Id,
                CommandName = CutsceneCommands.Start,
                NextCommands = journey.NextCommands,
                Parameters = journey.Parameters
            };
        return new() { Name = Name, Data = [start, .. Data.Where(command => command != journey)] };
    }
}
