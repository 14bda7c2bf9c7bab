using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Wiring;

namespace BrindleCove.Engine.Objects;

/// <summary>The components of a tree that is being built, in the order in which they were added.</summary>
internal sealed class Birth
{
    public List<Component> Components { get; } = [];
    public Birth? Outer { get; set; }

    /// <summary>All fields first, then all creations, then all enabling: everybody meets a finished tree.</summary>
    public void Live(ContextSystem contexts)
    {
        for (var i = 0; i < Components.Count; i++) contexts.InjectNew(Components[i]);
        Create();
        Enable();
    }

    /// <summary>For a whole scene: what one component lacks is logged and doesn't keep the others from living.</summary>
    public void InjectEach(ContextSystem contexts)
    {
        Action<Component> fill = contexts.InjectNew;
        foreach (var component in Components) Guard.Run(component, fill, static component => $"filling {component}");
    }

    public void Create()
    {
        for (var i = 0; i < Components.Count; i++) Components[i].TellCreate();
    }

    public void Enable()
    {
        for (var i = 0; i < Components.Count; i++) Components[i].FollowState();
    }
}
