namespace BrindleCove.Game.Map.Model;

/// <summary>Places on the ground as the screen sees them: how far to the right, and how far up.</summary>
public static class IsometricHelper
{
    public static Vector2 WorldToIsometric(Vector3 world) => new(world.X - world.Z, (world.X + world.Z) / 2);
    public static Vector3 IsometricToWorld(Vector2 seen) => new(seen.Y + (seen.X / 2), 0, seen.Y - (seen.X / 2));
}
