using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Graphics.Effects;

internal sealed class SharedMaterials : EngineSystem
{
    private readonly Dictionary<string, Material> _byName = [];
    private readonly List<KeptLook> _looks = [];

    private readonly record struct KeptLook(WeakReference<Material> Owner, LayerLook Look);

    /// <summary>Whoever changed a shared material changed it for its own run.</summary>
    public override void OnRunEnd() => _byName.Clear();

    public Material Get(string name)
    {
        if (!_byName.TryGetValue(name, out var material)) _byName.Add(name, material = Material.Create(name));
        return material;
    }

    /// <summary>
    /// Takes the place of what the material looked like before, and lets go what belonged to materials that nobody has any more. What a
    /// filter has drawn lies on the graphics card, and only the thread that draws may free it: the collector must never come first.
    /// </summary>
    public void Keep(Material material, LayerLook look)
    {
        LetGo(kept => !kept.Owner.TryGetTarget(out var owner) || owner == material);
        _looks.Add(new(new(material), look));
    }

    public override void OnShutdown() => LetGo(_ => true);

    private void LetGo(Predicate<KeptLook> which) => _looks.RemoveAll(kept =>
    {
        if (!which(kept)) return false;
        kept.Look.Dispose();
        return true;
    });
}
