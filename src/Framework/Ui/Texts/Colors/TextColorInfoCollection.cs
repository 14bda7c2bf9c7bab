using System.Text.Json;
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Ui.Texts.Colors;

/// <summary>The colours of texts that say something. Designers name only those that shall be others, as "#rrggbb".</summary>
public sealed class TextColorInfoCollection
{
    [JsonConverter(typeof(HexConverter))] public Color redColor = Ink.Lacking;
    [JsonConverter(typeof(HexConverter))] public Color greenColor = Ink.Enough;
    [JsonConverter(typeof(HexConverter))] public Color brownColor = Ink.Paper;

    // Lines round white letters.
    [JsonConverter(typeof(HexConverter))] public Color standartOutline = Ink.OnPicture;
    [JsonConverter(typeof(HexConverter))] public Color lightBlueOutline = Ink.OnBlue;
    [JsonConverter(typeof(HexConverter))] public Color lightAquaOutline = Ink.OnTeal;

    private sealed class HexConverter : JsonConverter<Color>
    {
        public override Color Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Color.FromHex(reader.GetString() ?? "");

        public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options) =>
            throw new NotSupportedException("Designers write these colours, the game only reads them");
    }
}
