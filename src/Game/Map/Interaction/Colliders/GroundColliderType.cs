namespace BrindleCove.Game.Map.Interaction.Colliders;

/// <summary>What the ground is made of where it was touched.</summary>
public enum GroundColliderType
{
    Ground = 0,
    Water = 1,
    Mountain = 2,
    Tree = 3,

    /// <summary>Stones lead through the water.</summary>
    Ford = 4,

    /// <summary>Frozen water: it counts as water in all but its looks.</summary>
    Ice = 5,
    Cloud = 100,
}
