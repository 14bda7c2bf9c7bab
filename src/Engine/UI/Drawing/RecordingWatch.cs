using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Graphics.Effects;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>What went into a recording beside the tree itself, to see when it is out of date.</summary>
internal sealed class RecordingWatch
{
    private readonly List<(Material Material, int Version)> _materials = [];
    private readonly List<Texture> _missing = [];

    public bool HasChanged
    {
        get
        {
            foreach (var (material, version) in _materials)
            {
                if (material.Version != version || material.Effect == MaterialEffect.Shine) return true;
            }

            foreach (var texture in _missing)
            {
                if (texture.Image != null) return true;
            }

            return false;
        }
    }

    public void Add(Material material) => _materials.Add((material, material.Version));

    /// <summary>This picture should have been drawn, but is still being read.</summary>
    public void Await(Texture texture)
    {
        if (!_missing.Contains(texture)) _missing.Add(texture);
    }

    public void Clear()
    {
        _materials.Clear();
        _missing.Clear();
    }
}
