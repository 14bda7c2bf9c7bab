/*
 * Looks an object up in its own table first, then in the scene, and last below the canvas, hidden
 * elements included.
 */
namespace BrindleCove.MergeGame.Library;

/// <summary>Finds objects of the scene by name, those of the interface also while they are hidden.</summary>
public sealed class SceneResourceManager : MiniGameSingletonComponent<SceneResourceManager>
{
    internal const string Canvas = "Canvas";

    private readonly Dictionary<string, SceneObject> _found = new(StringComparer.Ordinal);

    public SceneObject? GetObject(string objectName)
    {
        // A destroyed object may still be in the table, so it is checked before it is returned,
        // and replaced if found anew.
        if (_found.TryGetValue(objectName, out var known) && known.IsAlive()) return known;
        if ((Scenes.Find(objectName) ?? FindInInterface(objectName)) is { } found) return _found[objectName] = found;
        // A miss isn't stored, so the next call searches again.
        App.Log(LogKind.Error, $"[SceneResourceHolder](Cannot find objectName: {objectName})");
        return null;
    }

    private static SceneObject? FindInInterface(string objectName)
    {
        var elements = new List<RectTransform>();
        Scenes.Find(Canvas)?.GetAll(elements, below: true, inactive: true);
        return elements.Find(element => element.Object.Name == objectName)?.Object;
    }
}
