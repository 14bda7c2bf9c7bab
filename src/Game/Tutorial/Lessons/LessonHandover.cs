namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>What one lesson leaves on purpose for a later one.</summary>
public enum LessonHandover
{
    /// <summary>The mill stands: nothing on the map can be touched until it is shown how to work with it.</summary>
    LockedMapAtTheMill,

    /// <summary>
    /// The hens have eaten: they wait with their eggs, and only their coop can be touched, until they get something better.
    /// </summary>
    WaitingHens,

    /// <summary>Off to the ship: nobody celebrates a new level before the home island is there.</summary>
    LevelUpAfterTheJourney,
}
