/*
 * Reads a double from a JSON number or from a string, which SaveJson.ReadFraction parses, and
 * writes through SaveJson.WriteFraction, so that the output matches the save's.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using BrindleCove.Framework.Data;

namespace BrindleCove.Framework.Core.Files;

/// <summary>Writes numbers as the save does.</summary>
internal sealed class DoubleConverter : JsonConverter<double>
{
    public override double Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.TokenType == JsonTokenType.String ? SaveJson.ReadFraction<double>(reader.GetString()) : reader.GetDouble();

    public override void Write(Utf8JsonWriter writer, double value, JsonSerializerOptions options) =>
        SaveJson.WriteFraction(writer, value);
}
