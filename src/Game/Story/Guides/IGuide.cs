namespace BrindleCove.Game.Story.Guides;

/// <summary>Leads the player to one thing.</summary>
public interface IGuide
{
    /// <param name="cancelCallback">The player does something else.</param>
    /// <param name="completeCallback">They have followed.</param>
    void StartGuide(Action cancelCallback, Action completeCallback);

    /// <summary>Silently.</summary>
    void StopGuide();
}
