using BrindleCove.Engine.Assets;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Objects;

/// <summary>The templates that are known by a path.</summary>
public static class Templates
{
    private static TemplateSystem System => GameLoop.Current.Get<TemplateSystem>();

    public static void Add<T>(string path, Func<Builder, T> build) where T : Component =>
        System.ByPath.Add(path, new Template<T>(path[(path.LastIndexOf('/') + 1)..], build));

    /// <summary>For rows of the content that name this kind: trees and rocks that differ only in their data need no code.</summary>
    public static void AddKind<T>(string kind, Func<Builder, AssetRow, T> build) where T : Component =>
        System.Kinds.Add(kind, row => new Template<T>(row.Name, builder => build(builder, row)));

    /// <summary>Null if there is none; an error if it is of another kind.</summary>
    public static Template<T>? Get<T>(string path) where T : Component => Get(path) switch
    {
        null => null,
        Template<T> template => template,
        var other =>
            throw new InvalidOperationException(
                $"The template \"{path}\" is a {other.GetType().GenericTypeArguments[0].Name}, not a {typeof(T).Name}"),
    };

    public static ITemplate? Get(string path) => System.ByPath.GetValueOrDefault(path);

    /// <summary>By kind, or else by path; null if nobody knows it.</summary>
    internal static ITemplate? Make(string use, AssetRow row) => System.Kinds.TryGetValue(use, out var make) ? make(row) : Get(use);

    private sealed class TemplateSystem : EngineSystem
    {
        public Dictionary<string, ITemplate> ByPath { get; } = new(StringComparer.Ordinal);
        public Dictionary<string, Func<AssetRow, ITemplate>> Kinds { get; } = new(StringComparer.Ordinal);
    }
}
