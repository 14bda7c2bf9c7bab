namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>What a lesson leaves behind on purpose.</summary>
public enum LessonHandover
{
    /// <summary>Off to the ship: nobody celebrates a new level before the home island is there.</summary>
    LevelUpAfterTheJourney,
}
