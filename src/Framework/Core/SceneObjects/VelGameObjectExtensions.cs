using System.Diagnostics.CodeAnalysis;

namespace BrindleCove.Framework.Core.SceneObjects;

/// <summary>Looks components up and arranges children.</summary>
public static class VelGameObjectExtensions
{
    /// <summary>What a checked look-up complains about.</summary>
    [Flags]
    public enum GetComponentSafety
    {
        None = 0,
        NoNullExpected = 1,
        SingleResultExpected = 2,
    }

    /// <summary>Inactive descendants too.</summary>
    public static void SetLayerRecursively(this SceneObject sceneObject, string layer)
    {
        sceneObject.Layer = layer;
        foreach (var child in sceneObject.Transform.Children) child.Object.SetLayerRecursively(layer);
    }

    /// <summary>A box round the object's own position and all colliders on active objects on and below it.</summary>
    public static Bounds GetMaxBoundsByCollider(this SceneObject sceneObject) =>
        GetMaxBounds<Collider>(sceneObject, static collider => collider.Bounds);

    /// <summary>The same for what is drawn.</summary>
    public static Bounds GetMaxBoundsByRenderer(this SceneObject sceneObject) =>
        GetMaxBounds<Renderer>(sceneObject, static renderer => renderer.Bounds);

    /// <summary>By depth in the world, the smallest z first.</summary>
    public static void SortChildren(this SceneObject sceneObject) =>
        sceneObject.SortChildren(static (a, b) => a.Position.Z.CompareTo(b.Position.Z));

    public static void SortChildren(this SceneObject sceneObject, Comparison<Transform> comparison)
    {
        var children = sceneObject.Transform.GetChildrenList();
        children.Sort(comparison);
        for (var i = 0; i < children.Count; i++) children[i].SiblingIndex = i;
    }

    public static T? GetClassInstance<T>(this Component component) where T : class => component.Object.Get<T>();

    /// <summary>Says in the console what doesn't fit the expectation, and returns what there is.</summary>
    public static T? GetComponent<T>(this Component component, GetComponentSafety safety) where T : class =>
        Checked(component.Object, component.Object.Get<T>(), safety);

    /// <summary>
    /// As <see cref="GetComponent{T}"/>, on the object and what is active below it. Only those on the object itself can be too many.
    /// </summary>
    public static T? GetComponentInChildren<T>(this Component component, GetComponentSafety safety) where T : class =>
        Checked(component.Object, component.Object.GetBelow<T>(), safety);

    public static T GetOrAddComponent<T>(this Component component) where T : Component =>
        component.Object.Get<T>() ?? component.Object.Add<T>();

    public static bool TryGetComponent<T>(this SceneObject sceneObject, [NotNullWhen(true)] out T? result) where T : class =>
        (result = sceneObject.Get<T>()) != null;

    private static Bounds GetMaxBounds<T>(SceneObject sceneObject, Func<T, Bounds> boundsOf) where T : class
    {
        var bounds = new Bounds(sceneObject.Transform.Position, sceneObject.Transform.Position);
        var parts = new List<T>();
        sceneObject.GetAll(parts, below: true);
        foreach (var part in parts)
        {
            var other = boundsOf(part);
            bounds = bounds.With(other.Min).With(other.Max);
        }
        return bounds;
    }

    private static T? Checked<T>(SceneObject sceneObject, T? found, GetComponentSafety safety) where T : class
    {
        App.Log(LogKind.Warning, "Safe GetComponent being used. Slowness may ensue");
        if (safety.HasFlag(GetComponentSafety.NoNullExpected) && found == null)
            App.Log(LogKind.Error, $"No Component of type {typeof(T).FullName} on Game Object {sceneObject.Name}");
        if (safety.HasFlag(GetComponentSafety.SingleResultExpected) && Count<T>(sceneObject) > 1)
            App.Log(LogKind.Error, $"More than one component of type {typeof(T).FullName} on Game Object {sceneObject.Name}");
        return found;
    }

    private static int Count<T>(SceneObject sceneObject) where T : class
    {
        var all = new List<T>();
        sceneObject.GetAll(all);
        return all.Count;
    }
}
