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
    private readonly ArrayBufferWriter<byte> _json = new(); // belongs to whoever joins the records: one write at a time does

    /// <summary>Another document takes the place of the one before.</summary>
    public void Forget() => _records.Clear();

    /// <summary>Only the changed records cost time here.</summary>
    /// <param name="document">The same one until <see cref="Forget"/>.</param>
    /// <param name="changed">The records that were handed over since the last text.</param>
    /// <returns>
    /// Gives the whole text, on any thread: hundreds of kilobytes are new memory, which costs more than what is written there.
    /// </returns>
    public Func<byte[]> Write(PelkoDataModel document, IReadOnlyList<string> changed)
    {
        foreach (var keyword in changed) _records.Remove(keyword);
        _records.Remove(nameof(document.AppInfo)); // counts on and on, and is never handed over for that
        var (sum, user, line, number) = (document.Sum, document.AppUserId, document.SaveLine, document.SaveNumber);
        var records = Array.ConvertAll(PelkoDataModel.Keywords, keyword => TextOf(document, keyword));
        return () => Join(json =>
        {
            json.WriteString(nameof(document.Sum), sum);
            json.WriteString(nameof(document.AppUserId), user);
            json.WriteString(nameof(document.SaveLine), line);
            json.WriteNumber(nameof(document.SaveNumber), number);
        }, records);
    }

    private byte[] Join(Action<Utf8JsonWriter> writeHead, byte[][] records)
    {
        _json.ResetWrittenCount();
        using (var json = new Utf8JsonWriter(_json, Layout))
        {
            json.WriteStartObject();
            writeHead(json);
            foreach (var (keyword, record) in PelkoDataModel.Keywords.Zip(records))
            {
                json.WritePropertyName(keyword);
                json.WriteRawValue(record, skipInputValidation: true);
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
