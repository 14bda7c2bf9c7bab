namespace BrindleCove.Engine.Objects;

/// <summary>A node of a scene's tree. What it is and does comes from its components.</summary>
public sealed class SceneObject : EngineObject
{
    public SceneObject(string name, Transform? parent = null) => throw new NotImplementedException();

    public string Name { get; set; } = "";
    public string Tag { get; set; } = "";
    public string Layer { get; set; } = "";
    public Scene Scene => throw new NotImplementedException();
    public Transform Transform => throw new NotImplementedException();
    public bool ActiveSelf => throw new NotImplementedException();
    public bool ActiveInHierarchy => throw new NotImplementedException();

    public void SetActive(bool on) => throw new NotImplementedException();

    /// <summary>Injected, created and enabled on return. A kind of transform takes the place of the present one.</summary>
    public T Add<T>() where T : Component => throw new NotImplementedException();
    public Component Add(Type type) => throw new NotImplementedException();

    /// <summary>The first component that is a <typeparamref name="T"/>, a class or an interface.</summary>
    public T? Get<T>() where T : class => throw new NotImplementedException();

    /// <summary>This object first, then what is below, depth first. Inactive objects are left out unless asked for.</summary>
    public T? GetBelow<T>(bool inactive = false) where T : class => throw new NotImplementedException();

    /// <summary>This object first, then its parents.</summary>
    public T? GetAbove<T>() where T : class => throw new NotImplementedException();
    public void GetAll<T>(List<T> into, bool below = false, bool inactive = false) where T : class => throw new NotImplementedException();

    /// <summary>Moves the object, which must have no parent, to a scene that nothing unloads.</summary>
    public void KeepAcrossScenes() => throw new NotImplementedException();
}
