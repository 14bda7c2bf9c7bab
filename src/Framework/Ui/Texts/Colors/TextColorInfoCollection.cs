using System.Text.Json;
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Ui.Texts.Colors;

/// <summary>The colours of texts that say something, written "#rrggbb".</summary>
public sealed class TextColorInfoCollection
{
    [JsonConverter(typeof(HexConverter))] public Color redColor;
    [JsonConverter(typeof(HexConverter))] public Color greenColor;
    [JsonConverter(typeof(HexConverter))] public Color brownColor;

    // Lines round white letters.
    [JsonConverter(typeof(HexConverter))] public Color standartOutline;
    [JsonConverter(typeof(HexConverter))] public Color lightBlueOutline;
    [JsonConverter(typeof(HexConverter))] public Color lightAquaOutline;

    private sealed class HexConverter : JsonConverter<Color>
    {
        public override Color Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Color.FromHex(reader.GetString()!);

        public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options) =>
            throw new NotSupportedException("Designers write these colours, the game only reads them");
    }
}
