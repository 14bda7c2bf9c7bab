using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using BrindleCove.Framework.Core.Files;
using Aes = BrindleCove.Framework.Backend.Identity.Aes;

namespace BrindleCove.Framework.Data.Saving;

/// <summary>Tells which state a written save is from its first members: reading all of it takes as long as a few frames.</summary>
internal static class SaveHead
{
    private const int Letters = 1024;

    /// <summary>None if it doesn't say so, or isn't a save.</summary>
    public static SavePoint? Read(string? text)
    {
        if (text is not { Length: >= Letters }) return null;
        try
        {
            var start = text.AsSpan(0, Letters);
            return Find(text[0] == '{'
                ? Encoding.UTF8.GetBytes(start.ToString())
                : Aes.DecryptStart(start, InstallationSecrets.Current.Key, InstallationSecrets.Current.Vector));
        }
        catch (Exception e) when (e is JsonException or FormatException or CryptographicException or InvalidOperationException)
        {
            return null;
        }
    }

    private static SavePoint? Find(byte[] start)
    {
        var json = new Utf8JsonReader(start, isFinalBlock: false, default);
        var line = "";
        while (json.Read())
        {
            if (json.TokenType != JsonTokenType.PropertyName) continue;
            var (isLine, isNumber) =
                (json.ValueTextEquals(nameof(PelkoDataModel.SaveLine)), json.ValueTextEquals(nameof(PelkoDataModel.SaveNumber)));
            if (!json.Read() || json.TokenType == JsonTokenType.StartObject) return null; // the records have begun
            if (isLine) line = json.GetString();
            else if (isNumber) return string.IsNullOrEmpty(line) ? null : new(line, json.GetInt64());
        }
        return null;
    }
}
