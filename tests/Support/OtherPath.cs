/*
 * Takes the offline configuration from the content's folder, changes the opening scenario in it
 * and adds the result to the test content as a resource.
 */
using System.Text.Json.Nodes;

namespace BrindleCove.Support;

/// <summary>Sends new players along another opening path than the content does.</summary>
public static class OtherPath
{
    public const string Name = "alternative";

    public static void ChoosePath(this TestContent content, string path)
    {
        const string Values = "Firebase_Remote_Configs";
        var values = JsonNode.Parse(File.ReadAllText(Path.Combine(content.Folder, "resources", "OfflineStart", Values + ".json")))!;
        values["base_tutorial_scenario"] = path;
        // The key is the path below resources, without the .json.
        content.Add("resources", new() { ["OfflineStart/" + Values] = values.ToJsonString() });
    }
}
