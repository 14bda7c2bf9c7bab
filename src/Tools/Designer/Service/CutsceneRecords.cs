/*
 * Describes the JSON that goes to and comes from the content service. An answer carries an error
 * mark, a message and its data, either one scene or a list of them. A scene is the game's own
 * CutsceneInfo with a number added, and its steps go through StepRecords, which turns each into a
 * flat StepRecord and back.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Tools.Designer.Service;

/// <summary>What every answer of the service holds.</summary>
public class BaseCMSResponse
{
    [JsonPropertyName("error")] public bool Error { get; set; }
    [JsonPropertyName("message")] public string Message { get; set; } = "";
}

public sealed class CutsceneResponse : BaseCMSResponse
{
    /// <summary>
    /// An answer that leaves out its data keeps this empty scene, so the callbacks needn't expect
    /// null for it.
    /// </summary>
    public CutsceneCMSData Data { get; set; } = new();
}

public sealed class CutsceneListResponse : BaseCMSResponse
{
    public List<CutsceneCMSData> Data { get; set; } = [];
}

/// <summary>A scene with its number at the service.</summary>
public sealed class CutsceneCMSData : CutsceneInfo
{
    public int Id { get; set; }

    /// <summary>On the way, the parameters of a step are named one by one.</summary>
    [JsonConverter(typeof(StepRecords))]
    public new List<CutsceneCommandInfo> Data { get => base.Data; set => base.Data = value; }

    /// <summary>
    /// Creating a scene leaves the number at 0, since the service hasn't given one yet.
    /// </summary>
    public static CutsceneCMSData Of(CutsceneInfo scene, int id = 0) =>
        new() { Id = id, Name = scene.Name, ComesBeforeRewards = scene.ComesBeforeRewards, Data = scene.Data };
}

internal sealed class StepRecords : JsonConverter<List<CutsceneCommandInfo>>
{
    public override List<CutsceneCommandInfo> Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        [.. (JsonSerializer.Deserialize<List<StepRecord>>(ref reader, options) ?? []).Select(step => step.ToInfo())];

    public override void Write(Utf8JsonWriter writer, List<CutsceneCommandInfo> value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value.ConvertAll(StepRecord.Of), options);

    /// <summary>
    /// Lists and parameters may be null here, because JSON may leave them out; ToInfo makes them
    /// empty.
    /// </summary>
    private sealed record StepRecord(
        int Id, string CommandName, List<int>? Requirements, List<int>? NextCommands, Dictionary<string, string>? Parameters,
        float NodePositionX, float NodePositionY)
    {
        public static StepRecord Of(CutsceneCommandInfo step) => new(
            step.Id, step.CommandName, step.Requirements, step.NextCommands, step.Parameters.Values.ToDictionary(), step.NodePositionX,
            step.NodePositionY);

        /// <summary>
        /// The parameters come as a dictionary of strings and are handed on as pairs of key and
        /// object, the shape that CutsceneCommandParameters.Of takes.
        /// </summary>
        public CutsceneCommandInfo ToInfo() => new()
        {
            Id = Id,
            CommandName = CommandName,
            Requirements = Requirements ?? [],
            NextCommands = NextCommands ?? [],
            Parameters = CutsceneCommandParameters.Of([.. (Parameters ?? []).Select(pair => (pair.Key, (object)pair.Value))]),
            NodePositionX = NodePositionX,
            NodePositionY = NodePositionY,
        };
    }
}
