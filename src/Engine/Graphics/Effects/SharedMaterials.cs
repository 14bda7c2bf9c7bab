using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Graphics.Effects;

internal sealed class SharedMaterials : EngineSystem
{
    private readonly Dictionary<string, Material> _byName = [];

    /// <summary>Whoever changed a shared material changed it for its own run.</summary>
    public override void OnRestart() => _byName.Clear();

    public Material Get(string name)
    {
        if (!_byName.TryGetValue(name, out var material)) _byName.Add(name, material = Material.Create(name));
        return material;
    }
}
