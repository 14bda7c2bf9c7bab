using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Graphics.Effects;

internal sealed class SharedMaterials : EngineSystem
{
    private readonly Dictionary<string, Material> _byName = [];

    public Material Get(string name)
    {
        if (!_byName.TryGetValue(name, out var material)) _byName.Add(name, material = Material.Create(name));
        return material;
    }
}
