using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Collections;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.ContentTools.Serving;

/// <summary>
/// Reads and writes single scenes of the story where they stand in the files. All other lines stay as their author has written them.
/// </summary>
public sealed class SceneFiles(ContentFolders folders)
{
    private const string Table = CutsceneManager.COLLECTION_PATH;
    private const string Name = "Name";
    private const string Steps = "Data";
    private const string Parameters = "Parameters";

    private static readonly JsonReaderOptions Lenient = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    /// <summary>A scene keeps its number while this runs, also when others go.</summary>
    private readonly List<string> _names = [];

    /// <summary>All scenes with their numbers, in the order of the files.</summary>
    public JsonArray ReadAll() => [.. Places().Select(place => ToRecord(place.Scene))];

    /// <exception cref="ContentException">There is none with this number.</exception>
    public JsonObject Read(int id) => ToRecord(Find(id).Scene);

    /// <summary>Puts it at the end of "Cutscenes.json".</summary>
    /// <exception cref="ContentException">It can't be: the reason is for its author.</exception>
    public JsonObject Create(JsonObject record)
    {
        var scene = ToScene(record, null);
        RefuseTaken(scene);
        var file = Path.Combine(folders.Sources, CollectionsBundle.Folder, Table + ".json");
        var text = File.ReadAllText(file);
        var (end, last) = EndOfTable(file, text);
        AtomicFile.Write(file, last < 0 ? text.Insert(end, $"\n    {Layout(scene)}\n  ") : text.Insert(last, $",\n    {Layout(scene)}"));
        return ToRecord(scene);
    }

    /// <summary>Writes it where it stands.</summary>
    /// <exception cref="ContentException">It can't be: the reason is for its author.</exception>
    public JsonObject Update(int id, JsonObject record)
    {
        var place = Find(id);
        var scene = ToScene(record, place.Scene);
        if (NameOf(scene) != NameOf(place.Scene)) RefuseTaken(scene);
        AtomicFile.Write(place.File, string.Concat(place.Text.AsSpan(0, place.From), Layout(scene), place.Text.AsSpan(place.To)));
        Rename(id, NameOf(scene));
        return ToRecord(scene);
    }

    /// <summary>Takes it out, with the comments between it and its neighbour.</summary>
    /// <exception cref="ContentException">There is none with this number.</exception>
    public JsonObject Delete(int id)
    {
        var gone = Find(id);
        var ofFile = Places().Where(place => place.File == gone.File).ToList();
        var index = ofFile.FindIndex(place => place.From == gone.From);
        var (from, to) = index > 0 ? (ofFile[index - 1].To, gone.To)
            : ofFile.Count > 1 ? (gone.From, ofFile[1].From)
            : (gone.From, EndOfTable(gone.File, gone.Text).End); // with the comma that may follow
        AtomicFile.Write(gone.File, gone.Text.Remove(from, to - from));
        return ToRecord(gone.Scene);
    }

    /// <summary>Another scene may have had this name, and is gone.</summary>
    private void Rename(int id, string name)
    {
        if (_names.IndexOf(name) is >= 0 and var former) _names[former] = "";
        _names[id - 1] = name;
    }

    private static string NameOf(JsonObject scene) =>
        scene[Name]?.GetValue<string>() ?? throw new ContentException($"A scene in {Table} has no \"{Name}\".");

    private ScenePlace Find(int id) =>
        id > 0 && id <= _names.Count && Places().FirstOrDefault(place => NameOf(place.Scene) == _names[id - 1]) is { } found
        ? found
        : throw new ContentException($"There is no scene {id}.");

    private void RefuseTaken(JsonObject scene)
    {
        if (Places().Any(place => NameOf(place.Scene) == NameOf(scene)))
            throw new ContentException($"There is a scene \"{NameOf(scene)}\" already.");
    }

    private List<ScenePlace> Places()
    {
        var places = folders.FilesByName(CollectionsBundle.Folder)[Table]
            .SelectMany(file => PlacesIn(file, File.ReadAllText(file)).Scenes).ToList();
        _names.AddRange(places.Select(place => NameOf(place.Scene)).Except(_names).ToList());
        return places;
    }

    private static (int End, int Last) EndOfTable(string file, string text)
    {
        var (scenes, end) = PlacesIn(file, text);
        return (end, scenes.Count == 0 ? -1 : scenes[^1].To);
    }

    /// <summary>Each scene with its place, and where the bracket of the table closes.</summary>
    private static (List<ScenePlace> Scenes, int End) PlacesIn(string file, string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        int At(long place) => Encoding.UTF8.GetCharCount(bytes, 0, (int)place);
        try
        {
            var reader = new Utf8JsonReader(bytes, Lenient);
            while (reader.Read()
                && !(reader.TokenType == JsonTokenType.PropertyName && reader.CurrentDepth == 1 && reader.ValueTextEquals(Table))) { }
            var scenes = new List<ScenePlace>();
            if (!reader.Read() || reader.TokenType != JsonTokenType.StartArray)
                throw new ContentException($"{file}: there is no list \"{Table}\".");
            while (reader.Read() && reader.TokenType == JsonTokenType.StartObject)
            {
                var from = At(reader.TokenStartIndex);
                var scene = JsonNode.Parse(ref reader)!.AsObject();
                scenes.Add(new(file, text, from, At(reader.TokenStartIndex + 1), scene));
            }

            return (scenes, At(reader.TokenStartIndex));
        }
        catch (JsonException mistake)
        {
            throw ContentJson.MistakeIn(file, mistake, text);
        }
    }

    /// <summary>A step a line.</summary>
    private static string Layout(JsonObject scene)
    {
        var head = string.Concat(scene.Where(field => field.Key != Steps)
            .Select(field => $"{JsonSerializer.Serialize(field.Key)}: {ContentJson.OneLine(field.Value)}, "));
        var steps = scene[Steps]!.AsArray();
        return steps.Count == 0 ? $"{{ {head}\"{Steps}\": [] }}"
            : $"{{ {head}\"{Steps}\": [\n      {string.Join(",\n      ", steps.Select(ContentJson.OneLine))}\n    ] }}";
    }

    /// <summary>In files, parameters are two lists; whoever asks gets them by name.</summary>
    private JsonObject ToRecord(JsonObject scene)
    {
        var name = NameOf(scene);
        if (!_names.Contains(name)) _names.Add(name);
        var record = scene.DeepClone().AsObject();
        record["Id"] = _names.IndexOf(name) + 1;
        foreach (var step in record[Steps]?.AsArray().OfType<JsonObject>() ?? [])
        {
            if (step[Parameters] is not JsonObject lists) continue;
            var (keys, values) = (lists["KeyList"] as JsonArray ?? [], lists["ValueList"] as JsonArray ?? []);
            if (keys.Count != values.Count || keys.DistinctBy(key => $"{key}").Count() < keys.Count) throw new ContentException(
                $"\"{name}\", step {step["Id"]}: \"ValueList\" needs a value for each key in \"KeyList\", where none can stand twice.");
            step[Parameters] = new JsonObject(keys.Select((key, i) => KeyValuePair.Create($"{key}", values[i]?.DeepClone())));
        }

        return record;
    }

    /// <summary>What the record doesn't name stays as it was. A flag that is off isn't written.</summary>
    private static JsonObject ToScene(JsonObject record, JsonObject? before)
    {
        if (record[Name] is not JsonValue name || name.GetValueKind() != JsonValueKind.String
            || string.IsNullOrWhiteSpace(name.GetValue<string>()))
            throw new ContentException("A scene needs a name.");
        if (record[Steps] is not JsonArray steps) throw new ContentException($"The scene \"{name}\" has no steps.");
        var scene = new JsonObject { [Name] = name.GetValue<string>() };
        foreach (var (key, value) in (before ?? []).Where(field => field.Key is not (Name or Steps or "Id")))
            scene[key] = value?.DeepClone();
        foreach (var (key, value) in record.Where(field => field.Key is not (Name or Steps or "Id")))
        {
            if (value?.GetValueKind() == JsonValueKind.False) scene.Remove(key);
            else scene[key] = value?.DeepClone();
        }

        scene[Steps] = new JsonArray([.. steps.Select(step => ToStep(step, name.GetValue<string>()))]);
        return scene;
    }

    private static JsonObject ToStep(JsonNode? node, string scene)
    {
        if (node is not JsonObject record || record["Id"] == null || record["CommandName"] == null)
            throw new ContentException($"A step of \"{scene}\" has no number or no command.");
        var step = new JsonObject();
        foreach (var (key, value) in record.Where(field => !IsNothing(field.Value)))
        {
            step[key] = key == Parameters && value is JsonObject named && !named.ContainsKey("KeyList")
                ? new JsonObject
                {
                    ["KeyList"] = new JsonArray([.. named.Select(parameter => (JsonNode)parameter.Key)]),
                    ["ValueList"] = new JsonArray([.. named.Select(parameter => (JsonNode?)(parameter.Value?.ToString() ?? ""))]),
                }
                : value!.DeepClone();
        }

        return step;
    }

    private static bool IsNothing(JsonNode? value) => value switch
    {
        null => true,
        JsonArray list => list.Count == 0,
        JsonObject record => record.Count == 0,
        JsonValue number when number.GetValueKind() == JsonValueKind.Number => number.ToJsonString() is "0" or "0.0",
        _ => false,
    };

    private sealed record ScenePlace(string File, string Text, int From, int To, JsonObject Scene);
}
