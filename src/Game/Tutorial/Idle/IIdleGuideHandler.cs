namespace BrindleCove.Game.Tutorial.Idle;

/// <summary>Shows the next touch on one screen to somebody who rests.</summary>
public interface IIdleGuideHandler
{
    /// <summary>The highest one that can is asked.</summary>
    int Priority { get; }

    /// <summary>Asked again and again while it shows something, too: false ends it.</summary>
    bool CanActivate();
    void StartGuide();
    void EndGuide();
}
