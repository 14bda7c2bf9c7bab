using System.Text.Json;

namespace BrindleCove.Engine.Assets;

/// <summary>
/// Reads the rows of a bundle that have one kind, such as "sound". Every class of the engine that derives from this is
/// found by itself; others are given to <see cref="Assets.AddReader"/>.
/// </summary>
public abstract class AssetReader
{
    public abstract string Kind { get; }

    /// <summary>One row gives another object for each type that is asked for.</summary>
    public virtual bool MindsType => false;

    /// <summary>What it decodes is large, such as pictures.</summary>
    public virtual bool TakesLong => false;

    /// <summary>The heavy part, on a worker: no engine statics here. An exception means that the row can't be read.</summary>
    public abstract object? Decode(AssetRow row);

    /// <summary>As <see cref="Decode(AssetRow)"/>, for readers that mind the type.</summary>
    public virtual object? Decode(AssetRow row, Type wanted) => Decode(row);

    /// <summary>The rest, on the game's thread, in the frame in which the answer is given.</summary>
    public virtual object? Finish(AssetRow row, object? decoded) => decoded;

    /// <summary>All of it inside one call, on the game's thread, for those who can't wait.</summary>
    public virtual object? ReadNow(AssetRow row, Type wanted) => Finish(row, Decode(row, wanted));

    /// <summary>The bundle is unloaded together with its objects.</summary>
    public virtual void Release(object asset) { }
}

/// <summary>An asset that holds others which can be asked for in its place, as an atlas holds sprites.</summary>
public interface IAssetHolder
{
    IEnumerable<string> Names { get; }
    object? Get(string name);
}

/// <summary>An asset that can be had under another name.</summary>
public interface INamedAsset
{
    string Name { get; }
    object Named(string name);
}

/// <summary>A row of <c>bundle.json</c>.</summary>
public sealed class AssetRow(string bundle, string name, string kind, string path, JsonElement fields)
{
    public string Bundle => bundle;
    public string Name => name;
    public string Kind => kind;

    /// <summary>The whole path of its file, empty if it names none.</summary>
    public string Path => path;

    /// <summary>The row as it stands there, with the fields that only its kind knows.</summary>
    public JsonElement Fields => fields;
}
