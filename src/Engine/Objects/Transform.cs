using System.Numerics;

namespace BrindleCove.Engine.Objects;

/// <summary>Place, turn and size of an object, and its place in the tree. The ground is x-z, y points up.</summary>
public class Transform : Component
{
    public Vector3 Position { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public virtual Vector3 LocalPosition { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Degrees; turned about z, then x, then y.</summary>
    public Vector3 EulerAngles { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector3 LocalEulerAngles { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector3 LocalScale { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Quaternion Rotation { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Quaternion LocalRotation { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>From the space of this object to the world.</summary>
    public ref readonly Matrix4x4 WorldMatrix => throw new NotImplementedException();

    public Transform? Parent => throw new NotImplementedException();
    public void SetParent(Transform? parent, bool keepWorld = true) => throw new NotImplementedException();

    public int SiblingIndex { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Last sibling: drawn over the others.</summary>
    public void MoveToFront() => throw new NotImplementedException();
    public void MoveToBack() => throw new NotImplementedException();
    public IReadOnlyList<Transform> Children => throw new NotImplementedException();

    /// <summary>A direct child by name, or a path of names with "/". Inactive ones count.</summary>
    public Transform? Find(string nameOrPath) => throw new NotImplementedException();

    public Vector3 ToWorld(Vector3 local) => throw new NotImplementedException();
    public Vector3 ToLocal(Vector3 world) => throw new NotImplementedException();

    /// <summary>For kinds of transform: the local place, turn or size changed.</summary>
    internal virtual void OnLocalChange() { }

    /// <summary>The parent was set or replaced; children and world values are right already.</summary>
    internal virtual void OnParentChange(Transform? before) { }

    /// <summary>A child came, left, moved among its siblings, or was switched on or off.</summary>
    internal virtual void OnChildrenChange() { }
}
