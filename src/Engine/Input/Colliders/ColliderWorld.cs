using System.Numerics;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Input.Colliders;

/// <summary>All active colliders.</summary>
public sealed class ColliderWorld : EngineSystem
{
    internal bool Ray(Vector3 origin, Vector3 direction, out Hit hit)
    {
        hit = default;
        return false;
    }

    internal void RayAll(Vector3 origin, Vector3 direction, List<Hit> into) { }
}
