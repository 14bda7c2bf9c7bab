/*
 * Turns analytics calls into notes for the OutsideService base.
 */
namespace BrindleCove.Framework.Program.OutsideServices;

/// <summary>Takes events about how the game is played.</summary>
public sealed class OutsideAnalytics() : OutsideService("Analytics")
{
    /// <summary>
    /// A parameter ("level", 3) is passed on as the text "level 3".
    /// </summary>
    public void LogEvent(string eventName, IReadOnlyList<(string Name, object Value)> parameters) =>
        NoteEvent(eventName, parameters.Select(parameter => $"{parameter.Name} {parameter.Value}"));

    /// <summary>
    /// The note leaves out the id itself.
    /// </summary>
    public void SetUserId(string userId) => Note("user set");
    public void SetUserProperty(string name, string value) => Note($"{name} {value}");
}
