using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Wiring;

namespace BrindleCove.Engine.Objects;

/// <summary>The pools of all templates, and the places where their objects rest.</summary>
internal sealed class PoolSystem : EngineSystem
{
    private readonly Dictionary<ITemplate, object> _pools = [];
    private SceneObject? _lastingPlace;
    private SceneObject? _scenePlace;

    /// <summary>Where an object without a parent goes, as if it had just been made.</summary>
    public Scene Home => Loop.Get<SceneSystem>().Home;

    public bool Has(ITemplate template) => _pools.ContainsKey(template);

    public Pool<T> Of<T>(Template<T> template) where T : Component
    {
        if (_pools.TryGetValue(template, out var known)) return (Pool<T>)known;
        var pool = new Pool<T>(template, this);
        _pools.Add(template, pool);
        return pool;
    }

    /// <summary>All their objects are about to leave.</summary>
    public override void OnRunEnd() => _pools.Clear();

    /// <summary>An inactive object: what lies below it neither runs nor shows.</summary>
    public Transform RestingPlace(bool isLasting)
    {
        ref var place = ref isLasting ? ref _lastingPlace : ref _scenePlace;
        if (place is not { IsGone: false, IsMarked: false }) place = MakePlace(isLasting);
        return place.Transform;
    }

    /// <summary>An object that rested while the scene changed still holds the services of the one before.</summary>
    public void RenewServices(SceneObject top, Scene scene)
    {
        var contexts = Loop.Get<ContextSystem>();
        if (contexts.For(scene) is { } services) contexts.Renew(top, services);
    }

    private SceneObject MakePlace(bool isLasting)
    {
        var place = new SceneObject("Pool");
        place.SetActive(false);
        if (isLasting) place.KeepAcrossScenes();
        return place;
    }
}
