using System.Collections.Concurrent;
using System.Reflection;

namespace BrindleCove.Game.Common.Features;

/// <summary>What the running game consists of, and where everything is looked for that signs in by its kind.</summary>
/// <param name="more">Assemblies on top of the game's own. What they bind comes first, so they may replace a feature.</param>
public sealed class GameParts(params IEnumerable<Assembly> more)
{
    private readonly ConcurrentDictionary<Type, IReadOnlyList<Type>> _installers = new();

    /// <summary>The game as players have it.</summary>
    public static readonly GameParts Usual = new();

    /// <summary>Runs in the place of the usual play, see <see cref="OnlyInToolAttribute"/>. None: one plays.</summary>
    public string? Tool { get; init; }

    /// <summary>One plays, with a save of one's own, and doesn't sit at a desk with work that isn't saved.</summary>
    public bool IsPlay => Tool is null or DesignerTool.PlayTest;

    /// <summary>Where the tool begins. None: it chooses itself; only a play test must be given one.</summary>
    public string? ToolIsland { get; init; }

    /// <summary>The makers' tools make changed content anew while the game runs, also without a <see cref="Tool"/>.</summary>
    public bool WatchesContent { get; init; }

    /// <summary>Every class that can be made.</summary>
    public IReadOnlyList<Type> Types { get; } =
    [
        .. more.Append(typeof(GameParts).Assembly)
            .SelectMany(assembly => assembly.GetTypes().Where(type => type is { IsClass: true, IsAbstract: false })),
    ];

    /// <summary>New installers of that kind, since each works for one container.</summary>
    public IEnumerable<T> Installers<T>() where T : Installer =>
        _installers.GetOrAdd(typeof(T), FindInstallers).Select(type => (T)Activator.CreateInstance(type)!);

    private IReadOnlyList<Type> FindInstallers(Type kind) =>
    [
        .. Types.Where(type => type.IsSubclassOf(kind) && TakesPart(type))
            .OrderBy(type => type.Assembly == typeof(GameParts).Assembly).ThenBy(type => type.FullName, StringComparer.Ordinal),
    ];

    private bool TakesPart(Type installer) =>
        installer.GetCustomAttribute<OnlyInToolAttribute>() is not { } only || (Tool != null && only.Tools.Contains(Tool));
}
