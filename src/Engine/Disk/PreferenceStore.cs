using System.Buffers;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Disk;

/// <summary>
/// The file behind <see cref="Preferences"/>. Long texts lie beside it in files of their own, which it names: whoever writes one of them,
/// or a single number, needn't write all the others.
/// </summary>
internal sealed class PreferenceStore : EngineSystem
{
    internal const string FileName = "preferences.json";
    internal const string LongFolder = "preferences";
    private const string LongEnding = ".txt";
    private const string Damaged = ".damaged";
    private const int LongText = 4000;

    private static readonly JsonSerializerOptions Indented = new()
    {
        WriteIndented = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    private static readonly JsonWriterOptions Layout = new() { Indented = Indented.WriteIndented, Encoder = Indented.Encoder };

    private readonly Dictionary<string, object> _values = new(StringComparer.Ordinal);
    private readonly Lock _writing = new();

    // What the disk holds. Only for who holds the lock.
    private readonly Dictionary<string, string> _writtenTexts = new(StringComparer.Ordinal);
    private byte[] _writtenFile = [];
    private readonly ArrayBufferWriter<byte> _file = new();
    private int _writtenList;

    /// <summary>Something has been set since the disk was last told.</summary>
    private bool _isChanged;

    /// <summary>Counts the states of all that isn't in long texts, so that the file is only made anew if it differs.</summary>
    private int _list = 1;

    // Counts the states of the file, so that a late write never puts an older one over a newer one.
    private int _version;
    private int _writtenVersion;

    public IReadOnlyDictionary<string, object> Values => _values;

    public bool IsWritten => !_isChanged && _writtenVersion == _version;

    public override void OnCreate()
    {
        if (ReadPatiently(FileName) is not { } text) return;
        try
        {
            Read(JsonSerializer.Deserialize<PreferenceFile>(text, Indented) ?? new());
        }
        catch (JsonException error)
        {
            App.Log(LogKind.Error, $"The preferences can't be read, and all but long texts begin anew: {error.Message}");
            SetAside(Files.FullPath(FileName));
            ReadLong(FindLong(Files.DataFolder));
        }
    }

    public T Get<T>(string key, T fallback) => _values.TryGetValue(key, out var value) && value is T known ? known : fallback;

    public void Set(string key, object value)
    {
        if (_values.TryGetValue(key, out var known) && known.Equals(value)) return;
        _values[key] = value;
        _isChanged = true;
        if (!IsLong(known) || !IsLong(value)) _list++;
    }

    public void Delete(string key)
    {
        if (!_values.Remove(key)) return;
        _isChanged = true;
        _list++;
    }

    public void DeleteAll()
    {
        _isChanged |= _values.Count > 0;
        _values.Clear();
        _list++;
    }

    public void Flush()
    {
        if (IsWritten) return;
        _isChanged = false;
        try
        {
            Write([.. _values], Files.FullPath(FileName), ++_version, _list);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KeepForLater(error);
        }
    }

    public async Task FlushLater()
    {
        if (!_isChanged) return;
        _isChanged = false;
        var (values, path, version, list) = (_values.ToArray(), Files.FullPath(FileName), ++_version, _list);
        try
        {
            await DiskQueue.Current.Run(() => Write(values, path, version, list));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KeepForLater(error);
        }
    }

    // Whoever sets a preference can't do anything about a full disk, and a game that stops for it couldn't say so.
    private void KeepForLater(Exception error)
    {
        _isChanged = true;
        App.Log(LogKind.Warning, $"The preferences can't be written yet: {error.Message}");
    }

    private void Read(PreferenceFile file)
    {
        foreach (var (key, value) in file.Ints ?? []) _values[key] = value;
        foreach (var (key, value) in file.Floats ?? []) _values[key] = value;
        foreach (var (key, value) in file.Texts ?? []) _values[key] = value;
        ReadLong(file.Long ?? []);
    }

    private void ReadLong(IEnumerable<string> keys)
    {
        foreach (var key in keys)
        {
            if (ReadPatiently(LongPath(key)) is { } text) _values[key] = _writtenTexts[key] = text;
        }
    }

    /// <summary>No game starts without them, so a program that holds them gets ten times as long as with other files.</summary>
    private static string? ReadPatiently(string path) => HeldFile.Await(() => Files.ReadText(path), FileLock.IsHeld);

    /// <summary>
    /// The next write replaces the damaged list, from which somebody may still rescue something. Until then it stays: whoever starts after
    /// a kill must find the long texts, too.
    /// </summary>
    private static void SetAside(string path)
    {
        try
        {
            File.Copy(path, path + Damaged, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            App.Log(LogKind.Warning, $"The damaged preferences can't be set aside: {error.Message}");
        }
    }

    private static bool IsLong(object? value) => value is string { Length: >= LongText };

    private static string LongPath(string key) => Path.Combine(LongFolder, Uri.EscapeDataString(key) + LongEnding);

    /// <summary>The keys of all that lie in the folder, whether the file names them or not.</summary>
    private static IEnumerable<string> FindLong(string dataFolder)
    {
        var folder = new DirectoryInfo(Path.Combine(dataFolder, LongFolder));
        if (!folder.Exists) return [];
        return folder.GetFiles("*" + LongEnding).Select(file => Uri.UnescapeDataString(file.Name[..^LongEnding.Length]));
    }

    private void Write(KeyValuePair<string, object>[] values, string path, int version, int list)
    {
        lock (_writing)
        {
            if (version < _writtenVersion) return;
            if (!File.Exists(path)) ForgetWritten(); // with all of the player's data, perhaps
            var folder = Path.GetDirectoryName(path)!;
            foreach (var (key, value) in values)
            {
                if (IsLong(value)) WriteLong(folder, key, (string)value);
            }

            if (list != _writtenList) WriteList(folder, path, values, list);
            _writtenVersion = version;
        }
    }

    private void WriteList(string folder, string path, KeyValuePair<string, object>[] values, int list)
    {
        Array.Sort(values, static (a, b) => string.CompareOrdinal(a.Key, b.Key));
        Compose(values);
        if (!_file.WrittenSpan.SequenceEqual(_writtenFile))
        {
            AtomicFile.Write(path, _file.WrittenSpan);
            _writtenFile = _file.WrittenSpan.ToArray();
        }

        DeleteUnnamed(folder, values);
        _writtenList = list;
    }

    private void ForgetWritten()
    {
        _writtenTexts.Clear();
        _writtenFile = [];
        _writtenList = 0;
    }

    private void WriteLong(string folder, string key, string text)
    {
        if (_writtenTexts.TryGetValue(key, out var known) && ReferenceEquals(known, text)) return;
        AtomicFile.Write(Path.Combine(folder, LongPath(key)), text);
        _writtenTexts[key] = text;
    }

    /// <summary>At the first write also what an earlier run has left, which was killed or lost the file.</summary>
    private void DeleteUnnamed(string folder, KeyValuePair<string, object>[] values)
    {
        if (_writtenList == 0)
        {
            foreach (var key in FindLong(folder)) _writtenTexts.TryAdd(key, "");
        }

        if (_writtenTexts.Count == values.Count(static entry => IsLong(entry.Value))) return;
        foreach (var key in _writtenTexts.Keys.Except(values.Where(static entry => IsLong(entry.Value))
            .Select(static entry => entry.Key)).ToList())
        {
            File.Delete(Path.Combine(folder, LongPath(key)));
            _writtenTexts.Remove(key);
        }
    }

    private void Compose(KeyValuePair<string, object>[] values)
    {
        _file.ResetWrittenCount();
        using var json = new Utf8JsonWriter(_file, Layout);
        json.WriteStartObject();
        WriteSome<int>(json, nameof(PreferenceFile.Ints), values);
        WriteSome<float>(json, nameof(PreferenceFile.Floats), values);
        WriteSome<string>(json, nameof(PreferenceFile.Texts), values);
        json.WriteStartArray(nameof(PreferenceFile.Long));
        foreach (var (key, value) in values)
        {
            if (IsLong(value)) json.WriteStringValue(key);
        }

        json.WriteEndArray();
        json.WriteEndObject();
    }

    private static void WriteSome<T>(Utf8JsonWriter json, string type, KeyValuePair<string, object>[] values)
    {
        json.WriteStartObject(type);
        foreach (var (key, value) in values)
        {
            if (value is not T some || IsLong(value)) continue;
            json.WritePropertyName(key);
            if (some is int number) json.WriteNumberValue(number);
            else if (some is string text) json.WriteStringValue(text);
            else JsonSerializer.Serialize(json, some, Indented);
        }

        json.WriteEndObject();
    }

    /// <summary>By type, or 2 and 2.0 would look alike.</summary>
    private sealed record PreferenceFile(
        Dictionary<string, int>? Ints = null, Dictionary<string, float>? Floats = null, Dictionary<string, string>? Texts = null,
        List<string>? Long = null);
}
