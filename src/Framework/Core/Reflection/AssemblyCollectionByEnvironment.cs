using System.Reflection;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Core.Reflection;

/// <summary>
/// Which parts of the program make up the game, and which its makers have besides. A text that ships with it may name others.
/// </summary>
public sealed class AssemblyCollectionByEnvironment : ISerializationHooks
{
    private const string RESOURCES_PATH = "Assembly/AssemblyCollectionByEnvironment";

    private static readonly PerGame<Environments?> Known = new();

    public List<string> GameRuntimeAssemblyNames =
        ["BrindleCove.Engine", "BrindleCove.Framework", "BrindleCove.MergeGame", "BrindleCove.Calendar", "BrindleCove.Game"];
    public List<string> EditorRuntimeAssemblyNames = ["BrindleCove.Tools"];

    private sealed record Environments(IReadOnlyList<Assembly> Game, IReadOnlyList<Assembly> Editor);

    public static IReadOnlyList<Assembly> GetGameRuntimeAssemblies() => Loaded.Game;
    public static IReadOnlyList<Assembly> GetEditorRuntimeAssemblies() => Loaded.Editor;

    public static void Load() => Init(JsonSupport.LoadFromResources<AssemblyCollectionByEnvironment>(RESOURCES_PATH));

    /// <summary>Looks once for what is loaded by then.</summary>
    public static void Init(AssemblyCollectionByEnvironment asset)
    {
        Known.Value = new(Find(asset.GameRuntimeAssemblyNames), Find(asset.EditorRuntimeAssemblyNames));
    }

    /// <summary>Other names have come: they are looked for with the next question.</summary>
    public void OnAfterDeserialize() => Known.Value = null;

    private static Environments Loaded
    {
        get
        {
            if (Known.Value == null) Load();
            return Known.Value!;
        }
    }

    private static List<Assembly> Find(List<string> names) =>
        [.. AssemblyProviderWithStrategy.Get(AssemblySearchStrategy.AllLoaded).Where(assembly => names.Contains(assembly.GetName().Name!))];
}
