using System.Text;

namespace BrindleCove.Framework.Backend.Transport;

public static class Url
{
    /// <summary>The path with the parameters behind it. Keys and values are escaped here and nowhere else.</summary>
    public static string addQueryString(string path, IReadOnlyDictionary<string, string>? queryParams)
    {
        if (queryParams is not { Count: > 0 }) return path;
        var text = new StringBuilder(path);
        var separator = path.Contains('?') ? '&' : '?';
        foreach (var (key, value) in queryParams)
        {
            text.Append(separator).Append(Escape(key)).Append('=').Append(Escape(value));
            separator = '&';
        }

        return text.ToString();
    }

    /// <summary>A text as one part of a path or query, whatever signs it holds.</summary>
    public static string Escape(string text) => Uri.EscapeDataString(text);
}
