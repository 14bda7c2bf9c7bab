using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Assets;

/// <summary>
/// What the content folder holds, by bundle and name. A missing thing is answered like a found one, with null, and
/// leaves a line in the log.
/// </summary>
public static class Assets
{
    public static Operation Load<T>(string bundle, string name, Action<T?> done) where T : class => throw new NotImplementedException();
    public static Operation LoadAll<T>(string bundle, Action<IReadOnlyList<T>> done) where T : class => throw new NotImplementedException();

    /// <summary>At once, from the bundle "resources".</summary>
    public static T? Resource<T>(string path) where T : class => throw new NotImplementedException();
    public static IReadOnlyList<T> Resources<T>(string folder) where T : class => throw new NotImplementedException();

    /// <summary>Who reads the rows of one kind. Each part of the engine adds its own when it starts.</summary>
    public static void AddReader(AssetReader reader) => throw new NotImplementedException();
}
