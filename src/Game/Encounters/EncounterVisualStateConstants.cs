namespace BrindleCove.Game.Encounters;

/// <summary>The two looks of an encounter, as saves know them.</summary>
public static class EncounterVisualStateConstants
{
    public const string INCOMPLETE = "0";
    public const string COMPLETED = "1";
}
