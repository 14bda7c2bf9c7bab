namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>What one lesson leaves on purpose for a later one.</summary>
public enum LessonHandover
{
    /// <summary>Off to the ship: nobody celebrates a new level before the home island is there.</summary>
    LevelUpAfterTheJourney,
}
