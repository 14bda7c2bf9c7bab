using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>A scene of the story: commands that lead to one another.</summary>
public sealed class CutsceneInfo
{
    public string Name { get; set; } = "";
    public List<CutsceneCommandInfo> Data { get; set; } = [];
}

public sealed class CutsceneCommandInfo
{
    public int Id { get; set; }
    public string CommandName { get; set; } = "";

    /// <summary>Must be over before this one begins.</summary>
    public List<int> Requirements { get; set; } = [];

    /// <summary>May begin when this one is over.</summary>
    public List<int> NextCommands { get; set; } = [];
    public KeyValueParameters Parameters { get; set; } = new();
}
