using System.Collections;

namespace BrindleCove.Framework.Ui.Popups;

/// <summary>Finds the templates of popups by name and keeps them.</summary>
public sealed class PopupTemplateManager : Service
{
    public const string Path = "Popups/";

    private readonly Dictionary<string, ITemplate?> _loadedPopups = [];

    [Inject(Optional = true)] private List<string> popupsToCacheOnInitialize = [];

    public Template<BackgroundBlocker> BackgroundBlockerTemplate { get; private set; } = null!; // both are there once it is Ready
    public Template<InteractionBlocker> InteractionBlockerTemplate { get; private set; } = null!;

    /// <summary>None, also on later calls, if there is no such template.</summary>
    public ITemplate? GetTemplate(string name)
    {
        if (!_loadedPopups.TryGetValue(name, out var template))
            _loadedPopups.Add(name, template = Templates.Get(Path + name));
        return template;
    }

    /// <summary>All templates are in memory from the start, so no window comes sooner by this.</summary>
    public void LoadTemplateAsync(string name) => GetTemplate(name);
    public void ListLoadedPopups() => App.Log(LogKind.Info, string.Join('\n', _loadedPopups.Keys));
    public void ClearLoadedPopups() => _loadedPopups.Clear();

    protected override IEnumerator InitializeManager()
    {
        BackgroundBlockerTemplate = Required<BackgroundBlocker>();
        InteractionBlockerTemplate = Required<InteractionBlocker>();
        foreach (var name in popupsToCacheOnInitialize) LoadTemplateAsync(name);
        SetManagerReady();
        yield break;
    }

    private static Template<T> Required<T>() where T : Component =>
        Templates.Get<T>(Path + typeof(T).Name) ?? throw new InvalidOperationException($"No template \"{Path}{typeof(T).Name}\"");
}
