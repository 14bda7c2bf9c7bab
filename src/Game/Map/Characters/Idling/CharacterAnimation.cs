namespace BrindleCove.Game.Map.Characters.Idling;

/// <summary>What the picture of somebody in a window can do; clips and signals bear these names.</summary>
public enum CharacterAnimation
{
    Idle = 0,
    Producing = 1,
}
