namespace BrindleCove.Game.Map.Characters.LastStates;

/// <summary>Where somebody stood, and which way they looked, in degrees.</summary>
public sealed record CharacterLastState(string TemplateName, Vector2I LastPosition, float Rotation);
