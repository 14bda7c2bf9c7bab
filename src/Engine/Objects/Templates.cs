using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Objects;

/// <summary>The templates that are known by a path.</summary>
public static class Templates
{
    private static TemplateSystem System => GameLoop.Current.Get<TemplateSystem>();

    public static void Add<T>(string path, Func<Builder, T> build) where T : Component =>
        System.ByPath.Add(path, new Template<T>(path[(path.LastIndexOf('/') + 1)..], build));

    /// <summary>Null if there is none; an error if it is of another kind.</summary>
    public static Template<T>? Get<T>(string path) where T : Component => Get(path) switch
    {
        null => null,
        Template<T> template => template,
        var other => throw new InvalidOperationException($"The template \"{path}\" is a {other.GetType().GenericTypeArguments[0].Name}, not a {typeof(T).Name}"),
    };

    public static ITemplate? Get(string path) => System.ByPath.GetValueOrDefault(path);

    private sealed class TemplateSystem : EngineSystem
    {
        public Dictionary<string, ITemplate> ByPath { get; } = new(StringComparer.Ordinal);
    }
}
