namespace BrindleCove.Game.Tutorial.Idle;

/// <summary>Shows the next touch on one screen to somebody who rests.</summary>
public interface IIdleGuideHandler
{
    /// <summary>The highest one that can is asked.</summary>
    int Priority { get; }
    bool CanActivate();
    void StartGuide();
    void EndGuide();
}
