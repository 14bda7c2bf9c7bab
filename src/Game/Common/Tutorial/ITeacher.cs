namespace BrindleCove.Game.Common.Tutorial;

/// <summary>Whoever explains something at the upper edge of the screen.</summary>
public interface ITeacher
{
    /// <summary>Their words are to be read, or are just coming.</summary>
    bool IsShown { get; }
}
