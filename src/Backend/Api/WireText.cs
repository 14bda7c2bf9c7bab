using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace BrindleCove.Backend.Api;

/// <summary>How numbers and JSON become texts for games and for the store.</summary>
internal static class WireText
{
    /// <summary>Letters of all languages stand as they are: a save is long enough.</summary>
    public static readonly JsonSerializerOptions Compact = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string Of(long number) => number.ToString(CultureInfo.InvariantCulture);
}
