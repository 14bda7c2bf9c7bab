using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Unicode;

namespace BrindleCove.Backend.Api;

/// <summary>
/// Reads what others have written, and finds fault with it at once: the usual reader does so only when somebody looks at a part.
/// </summary>
internal static class StrictJson
{
    private static readonly JsonDocumentOptions Options = new() { MaxDepth = Limits.JsonDepth, AllowDuplicateProperties = false };

    /// <summary>A value that travels as a text inside another.</summary>
    /// <inheritdoc cref="Parse(byte[])" path="/exception"/>
    public static JsonNode? Parse(string text) => Parse(Encoding.UTF8.GetBytes(text));

    /// <exception cref="JsonException">It can't be read, or not in one way only.</exception>
    public static JsonNode? Parse(byte[] text)
    {
        if (!Utf8.IsValid(text)) throw new JsonException("It isn't UTF-8");
        var node = JsonNode.Parse(text, documentOptions: Options);
        try
        {
            _ = node?.ToJsonString(); // texts are decoded only now, and may hold half a character
            return node;
        }
        catch (InvalidOperationException e)
        {
            throw new JsonException("A text can't be read", e);
        }
    }
}
