/*
 * Holds fixed values for maps: offsets inside a cell, the camera's tilt and what follows from it,
 * tints, and steps to neighbouring cells. Static fields are set from top to bottom, so
 * CameraLookRotation must stay above the matrix and the normals that are computed from it.
 */
namespace BrindleCove.Game.Map.Model;

/// <summary>The fixed geometry and colours of every map.</summary>
public static class MapConstants
{
    public const float CLOUD_ANIMATION_DURATION = 1;

    public static readonly Vector3 TileCenterMargin = new(0.5f, 0, 0.5f);
    public static readonly Vector3 TileLabelMargin = new(0.5f, 0, -0.25f);

    public static readonly Quaternion CameraLookRotation = LookRotation(30, 45);
    public static readonly Quaternion CameraLookRotationReverse = LookRotation(-30, -45);
    /// <summary>
    /// Mirrors z first and rotates second; the inverse undoes the rotation first, then the
    /// mirroring.
    /// </summary>
    public static readonly Matrix4x4 CameraLookMatrix = Inverse(
        Matrix4x4.CreateScale(1, 1, -1) * Matrix4x4.CreateFromQuaternion(CameraLookRotation));

    /// <summary>
    /// The z axis after a pitch of 30 and a yaw of 45 degrees: about (0.61, -0.5, 0.61).
    /// </summary>
    public static readonly Vector3 MapItemNormal = Vector3.Transform(Vector3.UnitZ, CameraLookRotation);
    public static readonly Vector3 MapItemNormalReverse = Vector3.Transform(-Vector3.UnitZ, CameraLookRotation);
    public static readonly Vector3 FlippedScale = new(-1, 1, 1);
    public static readonly Vector3 InfoUIDepthPosition = new(0, 0, -500);
    /// <summary>
    /// The square root of 2, which is the diagonal of a square with sides of 1.
    /// </summary>
    public static readonly float TileWidthInUnits = 1.4142135f;

    public static readonly Color GhostColor = new(0.7f, 0.7f, 0.7f, 0.7f);
    public static readonly Color TransparentColor = new(1, 1, 1, 0);
    public static readonly Color SemiTransparentColor = new(1, 1, 1, 0.75f);

    /// <summary>Stands for "no cell".</summary>
    public static readonly Vector2I InvalidCellPosition = new(-1, -1);

    /// <summary>
    /// The four side neighbours come first, in the same order as in the list of four, then the
    /// diagonal ones.
    /// </summary>
    public static readonly IReadOnlyList<Vector2I> NeighbourOffsetsEight =
        [new(0, -1), new(-1, 0), new(1, 0), new(0, 1), new(-1, -1), new(1, -1), new(-1, 1), new(1, 1)];

    public static readonly IReadOnlyList<Vector2I> NeighbourOffsetstFour = [new(0, -1), new(-1, 0), new(1, 0), new(0, 1)];

    /// <summary>How far it is on the screen to go so many cells along both sides of the map: in units, y upwards.</summary>
    public static Vector2 OnScreen(float x, float y) => IsometricHelper.WorldToIsometric(new(x, 0, y)) * (TileWidthInUnits / 2);

    /// <summary>
    /// Takes degrees, x as pitch and y as yaw, and applies the pitch before the yaw.
    /// </summary>
    private static Quaternion LookRotation(float x, float y) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(y), float.DegreesToRadians(x), 0);

    private static Matrix4x4 Inverse(Matrix4x4 matrix) =>
        Matrix4x4.Invert(matrix, out var inverse) ? inverse : throw new InvalidOperationException("The camera's matrix has no inverse");
}
