namespace BrindleCove.MergeGame.Library;

/// <summary>The only one of its kind that the scene of the board brings along. Of two, the younger one counts.</summary>
public abstract class MiniGameSingletonComponent<T> : Component where T : MiniGameSingletonComponent<T>
{
    private static readonly PerGame<T?> Stored = new();

    /// <summary>For those who only run while the board's scene stands.</summary>
    /// <exception cref="InvalidOperationException">It doesn't stand. <see cref="IsManagerActive"/> tells beforehand.</exception>
    public static T Instance =>
        Stored.Value ?? throw new InvalidOperationException($"No {typeof(T).Name}: the scene of the board isn't there");

    public static bool IsManagerActive() => Stored.Value != null;

    protected override void OnCreate()
    {
        Stored.Value = (T)this;
        Object.Tag = SceneTags.Manager;
    }

    protected override void OnDestroy()
    {
        if (Stored.Value == this) Stored.Value = null;
    }
}
