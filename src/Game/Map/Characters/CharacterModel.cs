namespace BrindleCove.Game.Map.Characters;

/// <summary>Somebody on the map. Everybody who deals with them shares this object.</summary>
public sealed class CharacterModel(string templateName, Vector2I cellPosition, float targetRotation)
{
    /// <summary>Who it is, such as "Arlen".</summary>
    public string TemplateName { get; } = templateName;

    /// <summary>Changes in the middle of each step.</summary>
    public Vector2I CellPosition { get; set; } = cellPosition;

    /// <summary>Degrees, as in <see cref="CharacterFacingExtensions.ToRotation"/>.</summary>
    public float TargetRotation { get; set; } = targetRotation;

    /// <summary>Whoever has worked shows the player their face again.</summary>
    public void TurnToPlayer() => TargetRotation = CharacterFacingExtensions.ToFacing(TargetRotation).TowardsPlayer().ToRotation();
}
