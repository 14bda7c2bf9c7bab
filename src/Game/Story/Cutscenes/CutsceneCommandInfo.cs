using System.Globalization;
using System.Text;
using BrindleCove.Game.Story.Cutscenes.Commands;

namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>One thing that happens in a scene.</summary>
public sealed class CutsceneCommandInfo
{
    public int Id { get; set; }
    public string CommandName { get; set; } = "";

    /// <summary>Must be over before this one begins.</summary>
    public List<int> Requirements { get; set; } = [];

    /// <summary>May begin when this one is over.</summary>
    public List<int> NextCommands { get; set; } = [];
    public CutsceneCommandParameters Parameters { get; set; } = new();

    /// <summary>Where it lies on the designers' table.</summary>
    public float NodePositionX { get; set; }
    public float NodePositionY { get; set; }

    /// <summary>
    /// Where the scene begins to look, unless it keeps the view. The first command says so, and a journey for whoever begins behind it.
    /// </summary>
    public Vector2I GetCameraPos() => Parameters.GetCameraCell();
    public float GetCameraZoom() => Parameters.GetCameraZoom();

    /// <summary>The scene begins where the player is, and names no place.</summary>
    public bool KeepsView() => Parameters.KeepsView();

    public override string ToString()
    {
        var text = new StringBuilder().Append(CultureInfo.InvariantCulture, $"({Id}) {CommandName} : ");
        foreach (var (key, value) in Parameters.Values)
            text.Append(" k:").Append(key).Append(" v:").Append(value.Replace("\n", "", StringComparison.Ordinal));
        return text.ToString();
    }
}
