/*
 * Serves single scenes to SceneService as records with a number, and patches changed ones back
 * into the text of their file. Nothing parsed is kept between calls: Places reads the files anew
 * each time, and only _names lasts, where a scene's number is its index plus one. Reading goes
 * from Places through ToRecord; writing goes from ToScene through Layout to Write, which replaces
 * one row of the text. There is no lock around _names or the files, so calls must come one after
 * the other, as SceneService makes them.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Collections;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.ContentTools.Serving;

/// <summary>
/// Reads and writes single scenes of the story where they stand in the files. All other lines stay as their author has written them.
/// </summary>
public sealed class SceneFiles(ContentFolders folders)
{
    /// <summary>
    /// Serves both as the base name of the files and as the key of the list inside them.
    /// </summary>
    private const string Table = CutsceneManager.COLLECTION_PATH;
    private const string Name = "Name";
    private const string Steps = "Data";
    private const string Parameters = "Parameters";

    /// <summary>
    /// Parsing drops the comments, so a file must never be written back from its nodes, only by
    /// patching its text.
    /// </summary>
    private static readonly JsonDocumentOptions Lenient = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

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
        // RefuseTaken looks through all files of the table, not only the one that gets the new
        // scene.
        var scene = ToScene(record, null);
        RefuseTaken(scene);
        var file = Path.Combine(folders.Sources, CollectionsBundle.Folder, Table + ".json");
        var text = File.ReadAllText(file);
        // Rows count from zero, so the number of rows is the place just after the last one.
        Write(file, text, Layout(scene), PlacesIn(file, text).Count);
        return ToRecord(scene);
    }

    /// <summary>Writes it where it stands.</summary>
    /// <exception cref="ContentException">It can't be: the reason is for its author.</exception>
    public JsonObject Update(int id, JsonObject record)
    {
        var place = Find(id);
        var scene = ToScene(record, place.Scene);
        // An unchanged name would find the scene itself and be refused.
        if (NameOf(scene) != NameOf(place.Scene)) RefuseTaken(scene);
        Write(place.File, place.Text, Layout(scene), place.Row);
        // Comes after the write, so a failed write leaves the old name, and before ToRecord, which
        // would else give the new name a further number.
        Rename(id, NameOf(scene));
        return ToRecord(scene);
    }

    /// <summary>Takes it out, with the comments above it and those at the end of its line.</summary>
    /// <exception cref="ContentException">There is none with this number.</exception>
    public JsonObject Delete(int id)
    {
        var gone = Find(id);
        // The name stays in _names, so later numbers don't move. Find then fails for this one,
        // until a scene of the same name is created and gets the number again.
        Write(gone.File, gone.Text, null, gone.Row);
        return ToRecord(gone.Scene);
    }

    /// <summary>Another scene may have had this name, and is gone.</summary>
    private void Rename(int id, string name)
    {
        // The old slot is emptied first, as it may be the same one. With A, B and a deleted C,
        // renaming 1 to C gives C, B and an empty third slot.
        if (_names.IndexOf(name) is >= 0 and var former) _names[former] = "";
        _names[id - 1] = name;
    }

    private static string NameOf(JsonObject scene) =>
        scene[Name]?.GetValue<string>() ?? throw new ContentException($"A scene in {Table} has no \"{Name}\".");

    /// <summary>
    /// The range is tested before Places reads anything, so a number is known only once an earlier
    /// call has handed it out.
    /// </summary>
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
            .SelectMany(file => PlacesIn(file, File.ReadAllText(file))).ToList();
        // ToList finishes the query before _names grows: a scene without a name throws and leaves
        // the list as it was.
        _names.AddRange(places.Select(place => NameOf(place.Scene)).Except(_names).ToList());
        return places;
    }

    /// <summary>
    /// A null scene removes the row. The row must have been counted in this very text.
    /// </summary>
    private static void Write(string file, string text, string? scene, int row) =>
        AtomicFile.Write(file, JsonPatch.SetRow(text, scene, Table, row));

    private static List<ScenePlace> PlacesIn(string file, string text)
    {
        try
        {
            var rows = (JsonNode.Parse(text, documentOptions: Lenient) as JsonObject)?[Table] as JsonArray
                ?? throw new ContentException($"{file}: there is no list \"{Table}\".");
            // The spread runs the query here, so that a JsonException from it still meets the
            // catch below.
            return [.. rows.Select((scene, row) => new ScenePlace(file, text, row, scene as JsonObject
                ?? throw new ContentException($"{file}: number {row + 1} in \"{Table}\" is no scene.")))];
        }
        catch (JsonException mistake)
        {
            throw ContentJson.MistakeIn(file, mistake, text);
        }
    }

    /// <summary>A step a line.</summary>
    private static string Layout(JsonObject scene)
    {
        // Each field ends with a comma and a space because the steps always follow, as in {
        // "Name": "A", "Data": [] }.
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
        // Only a scene just created can be missing, since Places last ran before it was written.
        if (!_names.Contains(name)) _names.Add(name);
        var record = scene.DeepClone().AsObject();
        record["Id"] = _names.IndexOf(name) + 1;
        foreach (var step in record[Steps]?.AsArray().OfType<JsonObject>() ?? [])
        {
            if (step[Parameters] is not JsonObject lists) continue;
            // A missing list counts as empty. Keys x, y with values 1, 2 become an object with x:
            // 1 and y: 2.
            var (keys, values) = (lists["KeyList"] as JsonArray ?? [], lists["ValueList"] as JsonArray ?? []);
            if (keys.Count != values.Count || keys.DistinctBy(key => $"{key}").Count() < keys.Count) throw new ContentException(
                $"\"{name}\", step {step["Id"]}: \"ValueList\" needs a value for each key in \"KeyList\", where none can stand twice.");
            // Values are cloned because a JsonNode can have only one parent.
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
        // Old fields go in first and the record's then override them: a flag left out stays, one
        // sent as false is removed. Steps are never merged, the record's replace them all.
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

    /// <summary>
    /// Leaves out fields that hold nothing, but keeps false and empty strings, unlike ToScene,
    /// which removes flags that are false.
    /// </summary>
    private static JsonObject ToStep(JsonNode? node, string scene)
    {
        if (node is not JsonObject record || record["Id"] == null || record["CommandName"] == null)
            throw new ContentException($"A step of \"{scene}\" has no number or no command.");
        var step = new JsonObject();
        foreach (var (key, value) in record.Where(field => !IsNothing(field.Value)))
        {
            // Turns named parameters back into two lists of equal order, with each value as text:
            // x: 1 and y: null give the keys x, y and the values "1", "". Parameters that already
            // have a "KeyList" are copied as they are.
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

    /// <summary>
    /// Row is the index in the list as it stands in Text, so the two are only valid together.
    /// </summary>
    private sealed record ScenePlace(string File, string Text, int Row, JsonObject Scene);
}
