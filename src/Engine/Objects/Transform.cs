using System.Numerics;

namespace BrindleCove.Engine.Objects;

/// <summary>Place, turn and size of an object, and its place in the tree. The ground is x-z, y points up.</summary>
public class Transform : Component
{
    private static readonly List<Transform> None = new(0);

    private List<Transform>? _children;
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _worldMatrix;
    private bool _isWorldKnown;

    public Vector3 Position
    {
        get => WorldMatrix.Translation;
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    public virtual Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            if (_localPosition == value) return;
            _localPosition = value;
            NoteMove();
            OnLocalChange();
        }
    }

    /// <summary>Degrees from 0 to 360; turned about z, then x, then y.</summary>
    public Vector3 EulerAngles { get => Angles.FromRotation(Rotation); set => Rotation = Angles.ToRotation(value); }
    public Vector3 LocalEulerAngles { get => Angles.FromRotation(LocalRotation); set => LocalRotation = Angles.ToRotation(value); }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            if (_localScale == value) return;
            _localScale = value;
            NoteMove();
            OnLocalChange();
        }
    }

    public Quaternion Rotation
    {
        get => Parent == null ? _localRotation : Quaternion.Normalize(Parent.Rotation * _localRotation);
        set => LocalRotation = Parent == null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            if (_localRotation == value) return;
            _localRotation = value;
            NoteMove();
            OnLocalChange();
        }
    }

    /// <summary>From the space of this object to the world.</summary>
    public ref readonly Matrix4x4 WorldMatrix
    {
        get
        {
            if (!_isWorldKnown) ComputeWorld();
            return ref _worldMatrix;
        }
    }

    public Transform? Parent { get; private set; }

    public int SiblingIndex
    {
        get => Parent == null ? Object.Scene.IndexOf(Object) : Parent._children!.IndexOf(this);
        set
        {
            if (Parent == null)
            {
                Object.Scene.Move(Object, value);
                return;
            }

            var siblings = Parent._children!;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent.OnChildrenChange();
        }
    }

    /// <summary>Drawn in this order. Don't walk it with <c>foreach</c> where children come and go, or every frame.</summary>
    public IReadOnlyList<Transform> Children => _children ?? None;

    /// <summary>The same list for the engine, which walks it so often that calls through an interface would count. Only read it.</summary>
    internal List<Transform> Below => _children ?? None;

    /// <param name="parent">None makes it a top object of its scene.</param>
    /// <param name="keepWorld">Place, turn and size stay as they look; otherwise the local values stay.</param>
    public void SetParent(Transform? parent, bool keepWorld = true) => SetParent(parent, Object.Scene, keepWorld);

    /// <inheritdoc cref="SetParent(Transform?, bool)"/>
    /// <param name="scene">Whose top object it becomes without a parent.</param>
    internal void SetParent(Transform? parent, Scene scene, bool keepWorld)
    {
        if (parent == Parent || Object.IsEnding) return; // last words are said where it lies
        CheckParent(parent);
        var (position, rotation, scale) = (Position, Rotation, WorldScale);
        var before = Parent;
        Parent = parent;
        before?.Release(this);
        if (parent != null) (parent._children ??= []).Add(this);
        NoteMove();
        if (keepWorld) StayAt(position, rotation, scale);

        OnParentChange(before);
        Object.FollowParent(before, scene);
        parent?.OnChildrenChange();
    }

    /// <summary>Last sibling: drawn over the others.</summary>
    public void MoveToFront() => SiblingIndex = int.MaxValue;
    public void MoveToBack() => SiblingIndex = 0;

    /// <summary>A direct child by name, or a path of names with "/". Inactive ones count.</summary>
    public Transform? Find(string nameOrPath)
    {
        var place = this;
        foreach (var name in nameOrPath.AsSpan().Split('/'))
        {
            place = place.FindChild(nameOrPath.AsSpan(name));
            if (place == null) return null;
        }

        return place;
    }

    /// <summary>It is the other one, or somewhere below it.</summary>
    public bool IsWithin(Transform? outer)
    {
        for (var place = this; place != null; place = place.Parent)
            if (place == outer) return true;
        return false;
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, WorldMatrix);

    public Vector3 ToLocal(Vector3 world) =>
        Matrix4x4.Invert(WorldMatrix, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    /// <summary>The kind that objects made below this one begin with.</summary>
    internal virtual Transform MakeForChild() => new();

    /// <summary>For kinds of transform: the local place, turn or size changed.</summary>
    internal virtual void OnLocalChange() { }

    /// <summary>The parent was set or replaced; children and world values are right already.</summary>
    internal virtual void OnParentChange(Transform? before) { }

    /// <summary>A child came, left, moved among its siblings, or was switched on or off.</summary>
    internal virtual void OnChildrenChange() { }

    /// <summary>The object got another component, or lost one.</summary>
    internal virtual void OnComponentsChange() { }

    /// <summary>Gives a call that puts back the local place, turn and size of this moment.</summary>
    internal virtual Action RememberPlace()
    {
        var (position, rotation, scale) = (LocalPosition, LocalRotation, LocalScale);
        return () => (LocalPosition, LocalRotation, LocalScale) = (position, rotation, scale);
    }

    /// <summary>The world matrix has to be computed again, here and below.</summary>
    internal void NoteMove()
    {
        if (!_isWorldKnown) return; // then nobody below knows it either
        _isWorldKnown = false;
        Object.TellMoved();
        if (_children is not { } children) return;
        for (var i = 0; i < children.Count; i++) children[i].NoteMove();
    }

    internal void BeginUnder(Transform parent)
    {
        CheckParent(parent);
        Parent = parent;
        (parent._children ??= []).Add(this);
        parent.OnChildrenChange();
    }

    internal void Release(Transform child)
    {
        if (_children?.Remove(child) == true) OnChildrenChange();
    }

    /// <summary>
    /// It is gone, and whoever still knows it must not keep all that was around it. Its <see cref="Position"/> can still be asked.
    /// </summary>
    internal void LetGo()
    {
        _ = WorldMatrix;
        var children = _children ?? [];
        for (var i = 0; i < children.Count; i++) children[i].LetGo();
        (Parent, _children) = (null, null);
    }

    internal void TakePlaceOf(Transform before)
    {
        (_localPosition, _localRotation, _localScale) = (before._localPosition, before._localRotation, before._localScale);
        (Parent, _children) = (before.Parent, before._children);
        if (Parent != null) Parent._children![Parent._children.IndexOf(before)] = this;
        for (var i = 0; i < Children.Count; i++)
        {
            Children[i].Parent = this;
            Children[i].NoteMove();
        }

        before._children = null;
    }

    private protected override void Leave() => Object.DestroyNow();

    /// <summary>Below 0 along an axis on which it is mirrored.</summary>
    private Vector3 WorldScale
    {
        get
        {
            ref readonly var m = ref WorldMatrix;
            var lengths = new Vector3(
                new Vector3(m.M11, m.M12, m.M13).Length(),
                new Vector3(m.M21, m.M22, m.M23).Length(),
                new Vector3(m.M31, m.M32, m.M33).Length());
            var signs = Vector3.One;
            for (var place = this; place != null; place = place.Parent) signs *= Vector3.CopySign(Vector3.One, place._localScale);
            return lengths * signs;
        }
    }

    private void ComputeWorld()
    {
        _worldMatrix = Matrix4x4.CreateFromQuaternion(_localRotation);
        _worldMatrix.X *= _localScale.X;
        _worldMatrix.Y *= _localScale.Y;
        _worldMatrix.Z *= _localScale.Z;
        _worldMatrix.Translation = LocalPosition;
        if (Parent != null) _worldMatrix *= Parent.WorldMatrix;
        _isWorldKnown = true;
    }

    private void StayAt(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        Position = position;
        Rotation = rotation;
        var outer = Parent?.WorldScale ?? Vector3.One;
        LocalScale = new(Share(scale.X, outer.X), Share(scale.Y, outer.Y), Share(scale.Z, outer.Z));

        static float Share(float whole, float part) => part == 0 ? 0 : whole / part;
    }

    private Transform? FindChild(ReadOnlySpan<char> name)
    {
        for (var i = 0; i < Children.Count; i++)
        {
            if (name.SequenceEqual(Children[i].Object.Name)) return Children[i];
        }

        return null;
    }

    private void CheckParent(Transform? parent)
    {
        if (parent == null) return;
        if (!parent.IsAlive())
            throw new InvalidOperationException($"\"{Object.Name}\" can't be put below \"{parent.Object.Name}\", which is gone");
        if (parent.IsWithin(this)) throw new InvalidOperationException($"\"{Object.Name}\" can't be put below itself");
    }
}
