namespace BrindleCove.Game.Tutorial.Idle;

/// <summary>The screens on which a hand helps whoever rests.</summary>
public enum IdleGuideType
{
    None,
    Production,
    Mine,
    Animal,
    Farm,
    TreeFarm,

    /// <summary>The island, with no window before it.</summary>
    Main,
}
