namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>How the player can leave a window in which a lesson of the first island explains something.</summary>
public enum WayOut
{
    /// <summary>As ever: with its cross, with Escape, or with a click beside it.</summary>
    Any = 0,

    /// <summary>With its cross or with Escape. A click beside it was meant for something else.</summary>
    Cross = 1,
}
