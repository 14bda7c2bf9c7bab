namespace BrindleCove.MergeGame.Library;

/// <summary>The only one of its kind, made when it is first asked for. It outlives the scene of the board.</summary>
public abstract class MiniSingletonComponent<T> : Component where T : MiniSingletonComponent<T>
{
    private static readonly PerGame<T?> Stored = new();

    public static T Instance => Stored.Value ?? CreateOrGetInstance();

    /// <summary>Never makes one.</summary>
    public static bool IsManagerActive() => Stored.Value != null;

    protected override void OnCreate()
    {
        if (Stored.Value is { } other && other != this)
        {
            App.Log(LogKind.Error, $"Multiple singleton instance, deleting duplicate of {typeof(T).Name}");
            Object.Destroy();
            return;
        }

        Stored.Value = (T)this;
    }

    protected override void OnDestroy()
    {
        if (Stored.Value == this) Stored.Value = null;
    }

    private static T CreateOrGetInstance()
    {
        var name = $"_{typeof(T).Name}";
        var instance = Scenes.First<T>() ?? (Scenes.Find(name) ?? new SceneObject(name)).Add<T>();
        Stored.Value = instance;
        (instance.Object.Name, instance.Object.Tag) = (name, SceneTags.Manager);
        return instance;
    }
}
