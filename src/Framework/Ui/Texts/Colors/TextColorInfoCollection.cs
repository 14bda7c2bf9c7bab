using System.Text.Json;
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Ui.Texts.Colors;

/// <summary>The colours of amounts in bubbles on the map. Designers name only those that shall be others, as "#rrggbb".</summary>
public sealed class TextColorInfoCollection
{
    [JsonConverter(typeof(HexConverter))] public Color redColor = Ink.Lacking;
    [JsonConverter(typeof(HexConverter))] public Color greenColor = Ink.Enough;

    /// <summary>Of <see cref="TextColorType.DefaultBrown"/>, which no amount has yet.</summary>
    [JsonConverter(typeof(HexConverter))] public Color brownColor = Ink.Paper;

    /// <summary>The line round white letters.</summary>
    [JsonConverter(typeof(HexConverter))] public Color standartOutline = Ink.OnPicture;

    private sealed class HexConverter : JsonConverter<Color>
    {
        public override Color Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Color.FromHex(reader.GetString() ?? "");

        public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options) =>
            throw new NotSupportedException("Designers write these colours, the game only reads them");
    }
}
