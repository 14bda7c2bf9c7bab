using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Graphics.Effects;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>What went into a recording beside the tree itself, to see when it is out of date.</summary>
internal sealed class RecordingWatch
{
    private readonly List<(Material Material, int Version)> _materials = [];
    private readonly List<(Texture Texture, SKImage? Image)> _textures = [];

    public bool IsEmpty => _materials.Count == 0 && _textures.Count == 0;

    public bool HasChanged
    {
        get
        {
            foreach (var (material, version) in _materials)
            {
                if (material.Version != version || material.Effect == MaterialEffect.Shine) return true;
            }

            foreach (var (texture, image) in _textures)
            {
                if (texture.Image != image) return true;
            }

            return false;
        }
    }

    public void Add(Material material) => _materials.Add((material, material.Version));

    /// <summary>What is still being read will be drawn when it is there, and what comes and goes has to stay while it is seen.</summary>
    public void Add(Texture texture)
    {
        var image = texture.Image;
        if ((image == null || texture.IsPassing) && !_textures.Contains((texture, image))) _textures.Add((texture, image));
    }

    public void Clear()
    {
        _materials.Clear();
        _textures.Clear();
    }
}
