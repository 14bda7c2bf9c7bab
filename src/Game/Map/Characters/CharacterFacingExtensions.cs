namespace BrindleCove.Game.Map.Characters;

/// <summary>Between directions on the screen, degrees on the map and steps from cell to cell.</summary>
public static class CharacterFacingExtensions
{
    private static readonly (CharacterFacing Facing, float Rotation, Vector2I Step)[] Directions =
    [
        (CharacterFacing.RightDown, 180, new(0, -1)),
        (CharacterFacing.LeftDown, 270, new(-1, 0)),
        (CharacterFacing.RightUp, 90, new(1, 0)),
        (CharacterFacing.LeftUp, 0, new(0, 1)),
        (CharacterFacing.Right, 135, new(1, -1)),
        (CharacterFacing.Left, 315, new(-1, 1)),
        (CharacterFacing.Up, 45, new(1, 1)),
        (CharacterFacing.Down, 225, new(-1, -1)),
    ];

    /// <summary>0 looks along the map's y, 90 along its x.</summary>
    public static float ToRotation(this CharacterFacing facing) => Array.Find(Directions, direction => direction.Facing == facing).Rotation;

    /// <summary>Of somebody who looks that way over the cells, however far: from 0 to below 360.</summary>
    public static float RotationOf(Vector2I way) => (450 - float.RadiansToDegrees(MathF.Atan2(way.Y, way.X))) % 360;

    /// <summary>Anything but the eight exact directions counts as right and down.</summary>
    public static CharacterFacing ToFacing(float rotation) => Array.Find(Directions, direction => direction.Rotation == rotation).Facing;

    /// <summary>Anything but a step to a neighbour counts as down.</summary>
    public static CharacterFacing GetTargetRotationFromDiff(Vector2I step)
    {
        var index = Array.FindIndex(Directions, direction => direction.Step == step);
        return index < 0 ? CharacterFacing.Down : Directions[index].Facing;
    }

    /// <summary>Half turned to the player, who sees their face: to the right if they look there, else to the left.</summary>
    public static CharacterFacing TowardsPlayer(this CharacterFacing facing) =>
        facing.IsLookingRight() ? CharacterFacing.RightDown : CharacterFacing.LeftDown;

    public static bool IsLookingLeft(this CharacterFacing facing) =>
        facing is CharacterFacing.LeftDown or CharacterFacing.LeftUp or CharacterFacing.Left;

    public static bool IsLookingRight(this CharacterFacing facing) =>
        facing is CharacterFacing.RightDown or CharacterFacing.RightUp or CharacterFacing.Right;

    public static bool IsLookingUp(this CharacterFacing facing) =>
        facing is CharacterFacing.RightUp or CharacterFacing.LeftUp or CharacterFacing.Up;

    public static bool IsLookingDown(this CharacterFacing facing) =>
        facing is CharacterFacing.RightDown or CharacterFacing.LeftDown or CharacterFacing.Down;
}
