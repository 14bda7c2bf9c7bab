using System.Numerics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Input.Colliders;

/// <summary>All active colliders: what a ray meets, and what lies over what.</summary>
public sealed class ColliderWorld : EngineSystem
{
    private readonly List<Collider> _colliders = [];
    private readonly List<Collider> _triggers = [];
    private readonly List<(Collider A, Collider B)> _pairs = [];

    internal List<Vector3> Corners { get; } = [];

    internal bool Ray(Vector3 origin, Vector3 direction, out Hit hit)
    {
        hit = default;
        var isFound = false;
        for (var i = 0; i < _colliders.Count; i++)
        {
            if (!_colliders[i].Meets(origin, direction, out var next)) continue;
            if (isFound && !IsInFront(next, hit, direction)) continue;
            hit = next;
            isFound = true;
        }

        if (isFound && !Shows(hit)) hit = FindThrough(hit, origin, direction);
        return isFound;
    }

    /// <summary>Adds every hit, the front one first.</summary>
    internal void RayAll(Vector3 origin, Vector3 direction, List<Hit> into)
    {
        var start = into.Count;
        for (var i = 0; i < _colliders.Count; i++)
        {
            if (!_colliders[i].Meets(origin, direction, out var hit)) continue;
            var place = into.Count;
            while (place > start && IsInFront(hit, into[place - 1], direction)) place--;
            into.Insert(place, hit);
        }
    }

    internal void Note(Collider collider)
    {
        var isOn = collider.IsRunning;
        KeepCollider(collider, isOn);
        KeepTrigger(collider, isOn && collider.IsTrigger);
        if (!isOn || !collider.IsTrigger) EndPairs(collider);
    }

    /// <summary>Ends come before beginnings, and those that stay hear of it every frame.</summary>
    internal void TellOverlaps()
    {
        if (_triggers.Count == 0) return;
        for (var i = _pairs.Count - 1; i >= 0; i--)
        {
            if (i < _pairs.Count && !Overlap(_pairs[i].A, _pairs[i].B)) End(i);
        }

        var before = _pairs.Count;
        for (var i = 0; i < _triggers.Count; i++)
        {
            if (!_triggers[i].HasMoved) continue;
            _triggers[i].HasMoved = false; // first, since a listener may move it on
            BeginPairs(_triggers[i]);
        }

        for (var i = 0; i < before && i < _pairs.Count; i++) Tell(_pairs[i], static (overlap, other) => overlap.OnOverlapStay(other));
    }

    private static bool Shows(in Hit hit) => hit.Collider.DrawnBy?.ShowsAt(hit.Point) != false;

    /// <summary>
    /// What one sees between the branches of the front one. If that is only the ground, the front one is meant all the same.
    /// </summary>
    private Hit FindThrough(in Hit front, Vector3 origin, Vector3 direction)
    {
        var seen = front;
        for (var i = 0; i < _colliders.Count; i++)
        {
            if (!_colliders[i].Meets(origin, direction, out var next)) continue;
            if (next.Collider.DrawnBy?.IsInLayerOf(front.Collider.DrawnBy!) != true || !Shows(next)) continue;
            if (seen.Collider == front.Collider || IsInFront(next, seen, direction)) seen = next;
        }

        return seen;
    }

    private static bool IsInFront(in Hit hit, in Hit other, Vector3 direction)
    {
        var (mine, its) = (hit.Collider.DrawnBy, other.Collider.DrawnBy);
        if (mine == null || its == null || mine == its) return hit.Distance < other.Distance;
        return mine.CompareInFront(its, direction) > 0;
    }

    /// <summary>A map has thousands, so each knows its own place.</summary>
    private void KeepCollider(Collider collider, bool isOn)
    {
        if (isOn == collider.Slot >= 0) return;
        if (isOn)
        {
            collider.Slot = _colliders.Count;
            _colliders.Add(collider);
            return;
        }

        var last = _colliders[^1];
        (_colliders[collider.Slot], last.Slot) = (last, collider.Slot);
        _colliders.RemoveAt(_colliders.Count - 1);
        collider.Slot = -1;
    }

    private void KeepTrigger(Collider collider, bool isOn)
    {
        if (!isOn) _triggers.Remove(collider);
        else if (!_triggers.Contains(collider))
        {
            _triggers.Add(collider);
            collider.HasMoved = true; // it may lie over another one already
        }
    }

    private static bool Overlap(Collider a, Collider b)
    {
        var (one, two) = (a.Bounds, b.Bounds);
        return one.Min.X < two.Max.X && two.Min.X < one.Max.X && one.Min.Y < two.Max.Y && two.Min.Y < one.Max.Y
            && one.Min.Z <= two.Max.Z && two.Min.Z <= one.Max.Z;
    }

    private void BeginPairs(Collider moved)
    {
        for (var i = 0; i < _triggers.Count; i++)
        {
            var other = _triggers[i];
            if (other == moved || HasPair(moved, other) || !Overlap(moved, other)) continue;
            _pairs.Add((moved, other));
            Tell((moved, other), static (overlap, collider) => overlap.OnOverlapEnter(collider));
            if (!moved.IsRunning || !moved.IsTrigger) return; // a listener has switched it off
            if (i >= _triggers.Count || _triggers[i] != other) moved.HasMoved = true; // one is gone, and the next would be passed over
        }
    }

    private bool HasPair(Collider a, Collider b)
    {
        foreach (var pair in _pairs)
        {
            if ((pair.A == a && pair.B == b) || (pair.A == b && pair.B == a)) return true;
        }

        return false;
    }

    private void EndPairs(Collider collider)
    {
        for (var i = _pairs.Count - 1; i >= 0; i--)
        {
            if (i < _pairs.Count && (_pairs[i].A == collider || _pairs[i].B == collider)) End(i);
        }
    }

    private void End(int index)
    {
        var (a, b) = _pairs[index];
        _pairs.RemoveAt(index);
        TellExit(a.Object, b);
        TellExit(b.Object, a);
    }

    /// <summary>Also if the object has been hidden: it would still believe in the other one when it comes back.</summary>
    private static void TellExit(SceneObject target, Collider other) =>
        Touches.Handlers.TellHidden<IOverlap, Collider>(target, other, static (overlap, left) => overlap.OnOverlapExit(left));

    private void Tell((Collider A, Collider B) pair, Action<IOverlap, Collider> call)
    {
        Touches.Handlers.Tell(pair.A.Object, pair.B, call);
        if (_pairs.Contains(pair)) Touches.Handlers.Tell(pair.B.Object, pair.A, call); // the first may have ended it
    }
}
