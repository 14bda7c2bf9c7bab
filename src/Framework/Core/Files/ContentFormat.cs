/*
 * Extends the shared JSON options with converters for enumerations and geometry. Each geometry
 * type is described by a count, a function that makes it from floats and one that takes it apart.
 * Numbers<T> does the reading and writing for them all.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Core.Files;

/// <summary>
/// The JSON of the content. Members of enumerations are written by name and read by name or number; cells, rectangles,
/// points and colours are short lists of numbers: a cell is [3,4].
/// </summary>
public static class ContentFormat
{
    public static readonly JsonSerializerOptions Options = MakeOptions();

    private static JsonSerializerOptions MakeOptions()
    {
        // A copy, so the converters added below don't reach other users of JsonSupport.Options.
        var options = new JsonSerializerOptions(JsonSupport.Options);
        options.Converters.Add(new JsonStringEnumConverter());
        foreach (var converter in Geometry) options.Converters.Add(converter);
        return options;
    }

    /// <summary>
    /// A property, not a static field: a field declared below Options would still be null while
    /// MakeOptions runs. Whole numbers are read as floats too and cut towards zero, so [3.7,4]
    /// gives the cell 3,4.
    /// </summary>
    private static IEnumerable<JsonConverter> Geometry =>
    [
        new Numbers<Vector2I>(2, v => new((int)v[0], (int)v[1]), v => [v.X, v.Y]),
        new Numbers<RectI>(4, v => new((int)v[0], (int)v[1], (int)v[2], (int)v[3]), v => [v.X, v.Y, v.Width, v.Height]),
        new Numbers<Vector2>(2, v => new(v[0], v[1]), v => [v.X, v.Y]),
        new Numbers<Vector3>(3, v => new(v[0], v[1], v[2]), v => [v.X, v.Y, v.Z]),
        new Numbers<Color>(4, v => new(v[0], v[1], v[2], v[3]), v => [v.R, v.G, v.B, v.A]),
    ];

    private sealed class Numbers<T>(int count, Func<ReadOnlySpan<float>, T> make, Func<T, float[]> take) : JsonConverter<T>
    {
        /// <summary>
        /// Starts on the opening bracket and must stop on the closing one, as the serializer
        /// demands. With a count of 2, [3,4] passes, [3] fails in the loop and [3,4,5] at the last
        /// check.
        /// </summary>
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            Span<float> numbers = stackalloc float[count];
            Expect(reader.TokenType == JsonTokenType.StartArray);
            for (var i = 0; i < count; i++)
            {
                Expect(reader.Read() && reader.TokenType == JsonTokenType.Number);
                numbers[i] = reader.GetSingle();
            }

            Expect(reader.Read() && reader.TokenType == JsonTokenType.EndArray);
            return make(numbers);
        }

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options)
        {
            writer.WriteStartArray();
            foreach (var number in take(value)) writer.WriteNumberValue(number);
            writer.WriteEndArray();
        }

        private void Expect(bool isSo)
        {
            if (!isSo) throw new JsonException($"A list of {count} numbers is expected here");
        }
    }
}
