namespace BrindleCove.Engine.Objects;

/// <summary>The templates that are known by a path.</summary>
public static class Templates
{
    public static void Add<T>(string path, Func<Builder, T> build) where T : Component => throw new NotImplementedException();
    public static Template<T>? Get<T>(string path) where T : Component => throw new NotImplementedException();
    public static ITemplate? Get(string path) => throw new NotImplementedException();
}
