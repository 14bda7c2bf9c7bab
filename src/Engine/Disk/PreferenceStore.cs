using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Disk;

/// <summary>The file behind <see cref="Preferences"/>.</summary>
internal sealed class PreferenceStore : EngineSystem
{
    private const string FileName = "preferences.json";

    private static readonly JsonSerializerOptions Indented = new()
    {
        WriteIndented = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    private readonly Dictionary<string, object> _values = new(StringComparer.Ordinal);
    private readonly Lock _writing = new();
    private bool _isChanged;

    // Counts the states of the file, so that a late write never puts an older one over a newer one.
    private int _version;
    private int _writtenVersion;

    public IReadOnlyDictionary<string, object> Values => _values;

    public override void OnCreate()
    {
        if (Files.ReadText(FileName) is not { } text) return;
        try
        {
            Read(JsonSerializer.Deserialize<PreferenceFile>(text, Indented) ?? new());
        }
        catch (JsonException error)
        {
            App.Log(LogKind.Error, $"The preferences can't be read and begin anew: {error.Message}");
        }
    }

    public T Get<T>(string key, T fallback) => _values.TryGetValue(key, out var value) && value is T known ? known : fallback;

    public void Set(string key, object value)
    {
        if (_values.TryGetValue(key, out var known) && known.Equals(value)) return;
        _values[key] = value;
        _isChanged = true;
    }

    public void Delete(string key) => _isChanged |= _values.Remove(key);

    public void DeleteAll()
    {
        _isChanged |= _values.Count > 0;
        _values.Clear();
    }

    public void Flush()
    {
        if (!_isChanged) return;
        _isChanged = false;
        try
        {
            Write(Snapshot(), Files.FullPath(FileName), ++_version);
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
        var (file, path, version) = (Snapshot(), Files.FullPath(FileName), ++_version);
        try
        {
            await DiskQueue.Current.Run(() => Write(file, path, version));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KeepForLater(error);
        }
    }

    public override void OnShutdown() => Flush();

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
    }

    private PreferenceFile Snapshot() => new(Some<int>(), Some<float>(), Some<string>());

    private void Write(PreferenceFile file, string path, int version)
    {
        lock (_writing)
        {
            if (version < _writtenVersion) return;
            AtomicFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(file, Indented));
            _writtenVersion = version;
        }
    }

    private SortedDictionary<string, T> Some<T>() =>
        new(_values.Where(pair => pair.Value is T).ToDictionary(pair => pair.Key, pair => (T)pair.Value), StringComparer.Ordinal);

    /// <summary>By type, or 2 and 2.0 would look alike.</summary>
    private sealed record PreferenceFile(
        SortedDictionary<string, int>? Ints = null, SortedDictionary<string, float>? Floats = null, SortedDictionary<string, string>? Texts = null);
}
