using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Assets;

/// <summary>
/// What the content folder holds, by bundle and name. A missing thing is answered like a found one, with null, and
/// leaves a line in the log.
/// </summary>
public static class Assets
{
    /// <summary>Holds what is needed before any other bundle.</summary>
    public const string ResourceBundle = "resources";

    private static AssetSystem System => GameLoop.Current.Get<AssetSystem>();

    /// <summary>A sprite is found by its own name, too, in the atlas that bears the name of the bundle.</summary>
    public static Operation Load<T>(string bundle, string name, Action<T?> done) where T : class => System.Load(bundle, name, done);

    /// <summary>Everything of that type in the bundle, in its order.</summary>
    public static Operation LoadAll<T>(string bundle, Action<IReadOnlyList<T>> done) where T : class => System.LoadAll(bundle, done);

    /// <summary>At once, from <see cref="ResourceBundle"/>.</summary>
    public static T? Resource<T>(string path) where T : class => System.LoadNow(ResourceBundle, path, typeof(T)) as T;

    /// <summary>The atlas that bears the name of its bundle, at once. Its pages follow when they are first drawn.</summary>
    public static SpriteAtlas? Atlas(string bundle) => System.LoadNow(bundle, bundle, typeof(SpriteAtlas)) as SpriteAtlas;

    /// <summary>
    /// Lets the pages of such atlases be read in the background, each by itself. Who loads one later on needn't wait for them.
    /// </summary>
    public static void ReadAhead(params IEnumerable<string> atlases)
    {
        if (!App.IsSeen || GameLoop.Current.Host.WorksInline) return;
        foreach (var atlas in atlases) Atlas(atlas)?.ReadAhead();
    }

    /// <summary>Everything of that type whose path begins with the folder.</summary>
    public static IReadOnlyList<T> Resources<T>(string folder) where T : class =>
        [.. System.RowsBelow(ResourceBundle, folder).Select(row => Resource<T>(row.Name)).OfType<T>()];

    /// <summary>Who reads the rows of one kind, in the place of whoever did before.</summary>
    public static void AddReader(AssetReader reader) => System.AddReader(reader);
}
