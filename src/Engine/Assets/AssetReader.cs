using System.Text.Json;

namespace BrindleCove.Engine.Assets;

/// <summary>Reads the rows of a bundle that have one kind, such as "sound".</summary>
public abstract class AssetReader
{
    public abstract string Kind { get; }

    /// <summary>The heavy part, on a worker: no engine statics here. An exception means that the row can't be read.</summary>
    public abstract object? Decode(AssetRow row);

    /// <summary>The rest, on the game's thread, in the frame in which the answer is given.</summary>
    public virtual object? Finish(AssetRow row, object? decoded) => decoded;

    /// <summary>The bundle is unloaded together with its objects.</summary>
    public virtual void Release(AssetRow row, object asset) { }
}

/// <summary>A row of <c>bundle.json</c>.</summary>
/// <param name="Path">The whole path of its file, empty if it names none.</param>
/// <param name="Fields">The row as it stands there, with the fields that only its kind knows.</param>
public sealed record AssetRow(string Bundle, string Name, string Kind, string Path, JsonElement Fields);
