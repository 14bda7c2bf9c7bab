namespace BrindleCove.Game.Tutorial.Idle;

/// <summary>Shows the next touch on one screen to somebody who rests.</summary>
public interface IIdleGuideHandler
{
    IdleGuideType IdleGuideType { get; }

    /// <summary>The highest one that can is asked.</summary>
    int GetPriority() => IdleGuidePriority.GetIdleGuideTypePriority(IdleGuideType);

    /// <summary>Asked again and again while it shows something, too: false ends it.</summary>
    bool CanActivate();
    void StartGuide();
    void EndGuide();
}
