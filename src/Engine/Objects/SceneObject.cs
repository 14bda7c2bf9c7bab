using System.Runtime.CompilerServices;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.UI;
using BrindleCove.Engine.UI.Drawing;

namespace BrindleCove.Engine.Objects;

/// <summary>A node of a scene's tree. What it is and does comes from its components.</summary>
public sealed class SceneObject : EngineObject
{
    private readonly List<Component> _components = new(2);
    private Scene _home; // counts only while the object has no parent
    private bool _isActive = true;

    /// <summary>Without a parent it belongs to the scene that is being built, else to the active one.</summary>
    public SceneObject(string name, Transform? parent = null) : base(GameLoop.Current.World)
    {
        Name = name;
        Transform = parent?.MakeForChild() ?? new();
        _home = parent?.Object.Scene ?? World.Loop.Get<SceneSystem>().Home;
        IsGone = World.IsClosed;
        Attach(Transform, ComponentKind.Of(Transform.GetType()));
        if (IsGone) return;

        ActiveInHierarchy = parent?.Object.ActiveInHierarchy ?? true;
        if (parent == null) _home.Add(this);
        else Transform.BeginUnder(parent);
    }

    public string Name { get; set; }
    public string Tag { get; set; } = "";
    public string Layer { get; set; } = "";

    public Scene Scene => Transform.Parent?.Object.Scene ?? _home;
    public Transform Transform { get; private set; }

    public bool ActiveSelf => _isActive;
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>For those who look for several kinds in one go, and change nothing.</summary>
    internal List<Component> Components => _components;

    /// <summary>It or something above it leaves in the next destroy step.</summary>
    internal bool IsDoomed => IsMarked || (Transform.Parent?.Object.IsDoomed ?? false);

    public void SetActive(bool on)
    {
        if (_isActive == on || IsGone) return;
        _isActive = on;
        FollowParent();
        Transform.Parent?.OnChildrenChange();
    }

    /// <summary>
    /// Injected, created and enabled on return, inside a builder once the whole tree stands. A kind of transform takes the place of the
    /// present one.
    /// </summary>
    // A cast would have to look the class up, for the first of each kind slowly
    public T Add<T>() where T : Component => Unsafe.As<T>(Add(typeof(T)));

    public Component Add(Type type)
    {
        if (IsGone && !World.IsClosed) throw new InvalidOperationException($"\"{Name}\" is gone, no {type.Name} can be added");
        var kind = ComponentKind.Of(type);
        var component = kind.Make();
        var birth = World.BeginBirth();
        if (component is Transform next) Replace(next);
        else if (kind.NeedsRect && Transform is not RectTransform) Add<RectTransform>();
        Attach(component, kind);
        World.FinishBirth(birth);
        return component;
    }

    /// <summary>The first component that is a <typeparamref name="T"/>, a class or an interface.</summary>
    public T? Get<T>() where T : class
    {
        for (var i = 0; i < _components.Count; i++)
        {
            if (_components[i] is T found) return found;
        }

        return null;
    }

    /// <summary>This object first, then what is below, depth first. Inactive objects are left out unless asked for.</summary>
    public T? GetBelow<T>(bool inactive = false) where T : class
    {
        if (!inactive && !ActiveInHierarchy) return null;
        if (Get<T>() is { } own) return own;
        var children = Transform.Below;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].Object.GetBelow<T>(inactive) is { } found) return found;
        }

        return null;
    }

    /// <summary>This object first, then its parents.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var place = Transform; place != null; place = place.Parent)
        {
            if (place.Object.Get<T>() is { } found) return found;
        }

        return null;
    }

    public void GetAll<T>(List<T> into, bool below = false, bool inactive = false) where T : class
    {
        if (below && !inactive && !ActiveInHierarchy) return;
        for (var i = 0; i < _components.Count; i++)
        {
            if (_components[i] is T found) into.Add(found);
        }

        if (!below) return;
        var children = Transform.Below;
        for (var i = 0; i < children.Count; i++) children[i].Object.GetAll(into, true, inactive);
    }

    /// <summary>Moves the object, which must have no parent, to a scene that nothing unloads.</summary>
    public void KeepAcrossScenes() => MoveTo(World.Loop.Get<SceneSystem>().Lasting);

    /// <summary>Moves the object, which must have no parent, to another scene. One that is gone stays so.</summary>
    public void MoveTo(Scene scene)
    {
        if (IsGone) return;
        if (Transform.Parent != null) throw new InvalidOperationException($"\"{Name}\" can't leave the scene without its parent");
        _home.Remove(this);
        _home = scene;
        scene.Add(this);
    }

    public override string ToString() => $"\"{Name}\"";

    internal void TellSize()
    {
        for (var i = 0; i < _components.Count; i++) _components[i].TellSize();
    }

    internal void TellMoved()
    {
        for (var i = 0; i < _components.Count; i++)
        {
            if (_components[i].HearsOfMoves) _components[i].OnMoved();
        }
    }

    /// <summary>The transform has another parent now, or none.</summary>
    internal void FollowParent(Transform? before, Scene home)
    {
        World.Loop.Get<CanvasSystem>().ForgetOrder();
        if (before == null) _home.Remove(this);
        if (Transform.Parent == null)
        {
            _home = home;
            _home.Add(this);
        }

        FollowParent();
        if (before is { Object.IsDoomed: true }) FollowStates();
    }

    internal void Drop(Component component)
    {
        _components.Remove(component);
        Transform.OnComponentsChange();
    }

    /// <summary>It and everything below it, parents before children.</summary>
    internal void Rest()
    {
        var all = World.BorrowList();
        Collect(all);
        for (var i = 0; i < all.Count; i++)
        {
            if (all[i].Transform.IsWithin(Transform)) all[i].Rest(); // else it was only lent, and has just been given back
        }

        World.ReturnList(all);
    }

    private protected override void Leave()
    {
        Rest();
        End();
        if (Transform.Parent is { } parent) parent.Release(Transform);
        else _home.Remove(this);
        Transform.LetGo();
    }

    private void End()
    {
        if (IsEnding) return;
        IsEnding = true;

        // By index, because last words may still add something here.
        for (var i = 0; i < _components.Count; i++)
        {
            if (_components[i] != Transform) _components[i].End();
        }

        var children = Transform.Below;
        for (var i = 0; i < children.Count; i++) children[i].Object.End();
        Transform.End();
        IsGone = true;
    }

    private void FollowParent()
    {
        var changed = World.BorrowList();
        CollectChanged(Transform.Parent?.Object.ActiveInHierarchy ?? true, changed);
        for (var i = 0; i < changed.Count; i++)
        {
            // A callback may have switched it back meanwhile.
            changed[i].FollowState();
            if (!changed[i].Object.ActiveInHierarchy) changed[i].StopAllRoutines();
        }

        World.ReturnList(changed);
    }

    /// <summary>Whoever was about to end with the old parent goes on, or begins only now.</summary>
    private void FollowStates()
    {
        var all = World.BorrowList();
        Collect(all);
        for (var i = 0; i < all.Count; i++)
        {
            all[i].FollowState();
            all[i].AwaitStart(); // nobody starts shortly before their end, so one that ran already may still have to
        }

        World.ReturnList(all);
    }

    private void CollectChanged(bool isParentActive, List<Component> changed)
    {
        var isActive = _isActive && isParentActive;
        if (isActive == ActiveInHierarchy) return;
        ActiveInHierarchy = isActive;
        changed.AddRange(_components);
        var children = Transform.Below;
        for (var i = 0; i < children.Count; i++) children[i].Object.CollectChanged(isActive, changed);
    }

    private void Collect(List<Component> all)
    {
        all.AddRange(_components);
        var children = Transform.Below;
        for (var i = 0; i < children.Count; i++) children[i].Object.Collect(all);
    }

    private void Attach(Component component, ComponentKind kind)
    {
        _components.Add(component);
        Transform.OnComponentsChange();
        component.Join(this, kind);
        if (component != Transform || component.GetType() != typeof(Transform)) World.OpenBirth?.Components.Add(component);
    }

    private void Replace(Transform next)
    {
        var before = Transform;
        _components.Remove(before);
        Transform = next;
        next.TakePlaceOf(before);
        before.End();
    }
}
