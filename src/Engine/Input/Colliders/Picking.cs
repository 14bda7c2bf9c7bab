using System.Numerics;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Input.Colliders;

/// <summary>What a ray meets. The order is that of drawing: what the player sees in front comes first.</summary>
public static class Picking
{
    public static bool Ray(Vector3 origin, Vector3 direction, out Hit hit) => World.Ray(origin, direction, out hit);
    public static void RayAll(Vector3 origin, Vector3 direction, List<Hit> into) => World.RayAll(origin, direction, into);

    private static ColliderWorld World => GameLoop.Current.Get<ColliderWorld>();
}
