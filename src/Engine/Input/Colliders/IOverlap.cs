namespace BrindleCove.Engine.Input.Colliders;

/// <summary>Hears when another trigger comes to lie over this object's own, stays there and leaves.</summary>
public interface IOverlap
{
    void OnOverlapEnter(Collider other);
    void OnOverlapStay(Collider other);
    void OnOverlapExit(Collider other);
}
