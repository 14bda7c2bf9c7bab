namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>What one lesson leaves on purpose for a later one.</summary>
public enum LessonHandover
{
    /// <summary>The hens have eaten: they wait with their eggs until they get something better.</summary>
    WaitingHens,

    /// <summary>Off to the ship: nobody celebrates a new level before the home island is there.</summary>
    LevelUpAfterTheJourney,
}
