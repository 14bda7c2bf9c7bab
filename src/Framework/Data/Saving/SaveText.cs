using System.Buffers;
using System.Text.Json;

namespace BrindleCove.Framework.Data.Saving;

/// <summary>
/// The text of a save document, the same as <see cref="SaveJson"/> writes. Few records change from one save to the next, so it keeps those
/// of all others.
/// </summary>
internal sealed class SaveText
{
    private static readonly JsonWriterOptions Layout = new() { Encoder = SaveJson.Options.Encoder, SkipValidation = true };

    private readonly Dictionary<string, byte[]> _records = [];
    private readonly ArrayBufferWriter<byte> _json = new();

    /// <summary>Another document takes the place of the one before.</summary>
    public void Forget() => _records.Clear();

    /// <param name="document">The same one until <see cref="Forget"/>.</param>
    /// <param name="changed">The records that were handed over since the last text.</param>
    public byte[] Write(PelkoDataModel document, IReadOnlyList<string> changed)
    {
        foreach (var keyword in changed) _records.Remove(keyword);
        _records.Remove(nameof(document.AppInfo)); // counts on and on, and is never handed over for that
        _json.ResetWrittenCount();
        using (var json = new Utf8JsonWriter(_json, Layout))
        {
            json.WriteStartObject();
            json.WriteString(nameof(document.Sum), document.Sum);
            json.WriteString(nameof(document.AppUserId), document.AppUserId);
            json.WriteString(nameof(document.SaveLine), document.SaveLine);
            json.WriteNumber(nameof(document.SaveNumber), document.SaveNumber);
            foreach (var keyword in PelkoDataModel.Keywords)
            {
                json.WritePropertyName(keyword);
                json.WriteRawValue(TextOf(document, keyword), skipInputValidation: true);
            }

            json.WriteEndObject();
        }

        return _json.WrittenSpan.ToArray();
    }

    private byte[] TextOf(PelkoDataModel document, string keyword)
    {
        if (!_records.TryGetValue(keyword, out var text))
            _records.Add(keyword,
                text = JsonSerializer.SerializeToUtf8Bytes(document.GetData(keyword), PelkoDataModel.Types[keyword], SaveJson.Options));
        return text;
    }
}
