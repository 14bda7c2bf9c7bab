using BrindleCove.Engine.Assets;

namespace BrindleCove.Engine.UI.Text;

/// <summary>
/// The rows of kind "font": files for scripts that the fonts of the program lack. The game's own content, German and English, has none.
/// </summary>
internal sealed class FontReader : AssetReader
{
    public override string Kind => "font";
    public override object Decode(AssetRow row) => File.ReadAllBytes(row.Path);
    public override object Finish(AssetRow row, object? decoded) =>
        Font.Read((byte[])decoded!) ?? throw new InvalidDataException("This is no font");
}
