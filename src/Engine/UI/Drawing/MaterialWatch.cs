using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Graphics.Effects;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>The materials that went into a recording, to see when it is out of date.</summary>
internal sealed class MaterialWatch
{
    private readonly List<(Material Material, int Version)> _used = [];

    public bool HasChanged
    {
        get
        {
            foreach (var (material, version) in _used)
            {
                if (material.Version != version || material.Effect == MaterialEffect.Shine) return true;
            }

            return false;
        }
    }

    public void Add(Material material) => _used.Add((material, material.Version));
    public void Clear() => _used.Clear();
}
