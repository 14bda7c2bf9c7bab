using System.Numerics;

namespace BrindleCove.Engine.Graphics;

/// <summary>
/// A way of drawing: an effect and its properties. Those from <see cref="Get"/> are shared by everybody;
/// a <see cref="Copy"/> can be changed without touching them.
/// </summary>
public sealed class Material
{
    private readonly Dictionary<string, Vector4> _properties;

    private Material(string name, Dictionary<string, Vector4> properties) => (Name, _properties) = (name, properties);

    public string Name { get; }

    /// <summary>Counts the changes, so that whoever keeps something drawn knows when to draw it again.</summary>
    public int Version { get; private set; }

    public static Material Get(string name) => new(name, []);

    public Material Copy() => new(Name, new(_properties, StringComparer.Ordinal));

    public void Set(string property, float value) => Set(property, new Vector4(value, 0, 0, 0));

    public void Set(string property, Vector4 value)
    {
        if (_properties.TryGetValue(property, out var old) && old == value) return;
        _properties[property] = value;
        Version++;
    }

    public float GetFloat(string property) => GetVector(property).X;
    public Vector4 GetVector(string property) => _properties.GetValueOrDefault(property);
}
