/*
 * Makes copies of a vector with one coordinate replaced; the given vector stays unchanged, so use
 * the result.
 */
namespace BrindleCove.Framework.Core.SceneObjects;

public static class VelVectorExtensions
{
    public static Vector3 ReplaceX(this Vector3 vector, float value) => vector with { X = value };
    public static Vector3 ReplaceY(this Vector3 vector, float value) => vector with { Y = value };
    public static Vector3 ReplaceZ(this Vector3 vector, float value) => vector with { Z = value };
}
