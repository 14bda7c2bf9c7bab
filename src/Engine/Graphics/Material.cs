using System.Numerics;
using BrindleCove.Engine.Graphics.Effects;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Graphics;

/// <summary>
/// A way of drawing: an effect and its properties. Those from <see cref="Get"/> are shared by everybody;
/// a <see cref="Copy"/> can be changed without touching them. <see cref="MaterialKeys"/> names the properties.
/// </summary>
public sealed class Material
{
    private readonly Dictionary<string, Vector4> _properties;
    private Texture? _mainTexture;
    private Vector2 _mainTextureScale = Vector2.One;
    private Vector2 _mainTextureOffset;

    private Material(MaterialEffect effect, Dictionary<string, Vector4> properties) => (Effect, _properties) = (effect, properties);

    public string Name => Effect.ToString();

    /// <summary>Counts the changes, so that whoever keeps something drawn knows when to draw it again.</summary>
    public int Version { get; private set; }

    /// <summary>The same, but the progress of a bar doesn't count: it only cuts off what is drawn.</summary>
    internal int LookVersion { get; private set; }

    /// <summary>Drawn in place of the texture of the sprite, if set. In the world only.</summary>
    public Texture? MainTexture { get => _mainTexture; set => Change(ref _mainTexture, value); }

    /// <summary>The part of <see cref="MainTexture"/> that is shown, as a share of its size.</summary>
    public Vector2 MainTextureScale { get => _mainTextureScale; set => Change(ref _mainTextureScale, value); }

    /// <summary>Where that part begins, from the lower left corner.</summary>
    public Vector2 MainTextureOffset { get => _mainTextureOffset; set => Change(ref _mainTextureOffset, value); }

    internal MaterialEffect Effect { get; }

    /// <summary>Kept by <see cref="MaterialLayer"/> until something changes.</summary>
    internal LayerLook? Look { get; set; }

    internal bool NeedsLayer => Effect >= MaterialEffect.Outline;

    /// <summary>The shared material of an effect.</summary>
    public static Material Get(string name) => GameLoop.Current.Get<SharedMaterials>().Get(name);

    public Material Copy() => new(Effect, new(_properties, StringComparer.Ordinal))
    {
        MainTexture = MainTexture,
        MainTextureScale = MainTextureScale,
        MainTextureOffset = MainTextureOffset,
    };

    public void Set(string property, float value) => Set(property, new Vector4(value, 0, 0, 0));

    public void Set(string property, Color value) => Set(property, value.ToVector());

    public void Set(string property, Vector4 value)
    {
        if (_properties.TryGetValue(property, out var old) && old == value) return;
        _properties[property] = value;
        Version++;
        if (Effect != MaterialEffect.ProgressBar || property != MaterialKeys.FillPercentage) LookVersion++;
    }

    public float GetFloat(string property) => GetVector(property).X;
    public Color GetColor(string property) => Color.FromVector(GetVector(property));
    public Vector4 GetVector(string property) => _properties.GetValueOrDefault(property);

    internal static Material Create(string name)
    {
        if (!Enum.TryParse<MaterialEffect>(name, out var effect)) throw new ArgumentException($"No material \"{name}\"");
        return new(effect, new(LayerLook.Defaults(effect), StringComparer.Ordinal));
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Version++;
        LookVersion++;
    }
}
