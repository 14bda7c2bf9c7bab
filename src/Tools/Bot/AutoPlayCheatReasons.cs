namespace BrindleCove.Tools.Bot;

/// <summary>Why the machine player has given itself something.</summary>
public enum AutoPlayCheatReasons
{
    SpeedUpProduction = 0,
    ScoreTypeNeed = 1,
    RemoveMapItem = 2,
    FarmComplete = 3,
    SpeedUpClaim = 4,
    ClaimRequirement = 5,
    GetEncounterRequirement = 6,
    FurnaceCooldownComplete = 7,
    ItemLocatedInBase = 8,
}
