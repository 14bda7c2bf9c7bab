namespace BrindleCove.Game.Tutorial.Idle;

/// <summary>Where several screens could be helped with, the one with the highest number is.</summary>
public static class IdleGuidePriority
{
    private const int Window = 1000;

    public static IReadOnlyDictionary<IdleGuideType, int> Priorities { get; } = new Dictionary<IdleGuideType, int>
    {
        [IdleGuideType.None] = 0,
        [IdleGuideType.Production] = Window,
        [IdleGuideType.Mine] = Window,
        [IdleGuideType.Animal] = Window,
        [IdleGuideType.Farm] = Window,
        [IdleGuideType.TreeFarm] = Window,
        [IdleGuideType.Main] = 10,
    };

    public static int GetIdleGuideTypePriority(IdleGuideType idleGuideType) => Priorities.GetValueOrDefault(idleGuideType);
}
