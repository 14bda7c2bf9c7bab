/*
 * Tests how SceneFiles reads, creates, updates and deletes the scenes of a Cutscenes.json in a
 * sandbox. The scenes have no number in the file, so a test takes the Id from ReadAll and hands it
 * to Delete, Update or Read. The text of the file counts as much as the scenes, because remarks
 * and layout written by hand have to outlive a change.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Serving;

namespace BrindleCove.ContentTools.Tests.Serving;

public sealed class SceneFilesTests
{
    /// <summary>
    /// The second text has a remark and a comma after its only scene. Either way, the emptied list
    /// must stay readable and take a new scene.
    /// </summary>
    [Theory]
    [InlineData("""{ "Cutscenes": [{ "Name": "Dawn", "Data": [] }] }""")]
    [InlineData("{ \"Cutscenes\": [\n  { \"Name\": \"Dawn\", \"Data\": [] }, // the only one\n] }")]
    public void The_last_scene_of_a_file_can_go_and_another_one_come(string text)
    {
        using var content = new ContentSandbox().With("collections/Cutscenes.json", text);
        var scenes = new SceneFiles(content.Folders);
        scenes.Delete((int)scenes.ReadAll()[0]!["Id"]!);
        Assert.Empty(scenes.ReadAll());

        scenes.Create(Scene("Dusk"));
        Assert.Equal("Dusk", (string?)Assert.Single(scenes.ReadAll())!["Name"]);
    }

    [Fact]
    public void A_scene_keeps_what_is_said_at_the_end_of_its_line()
    {
        using var content = new ContentSandbox().With("collections/Cutscenes.json", """
            {
              "Cutscenes": [
                { "Name": "Dawn", "Data": [] }, // on the jetty
                { "Name": "Noon", "Data": [] }, // in the garden
                { "Name": "Dusk", "Data": [] } // at home
              ]
            }
            """);
        var scenes = new SceneFiles(content.Folders);
        scenes.Delete((int)scenes.ReadAll()[1]!["Id"]!);
        scenes.Create(Scene("Night"));
        // Noon takes its remark along. Dusk is no longer the last one and gets a comma, which must
        // stand before its remark and not inside it, and Night ends the list without one.
        Assert.Equal("""
            {
              "Cutscenes": [
                { "Name": "Dawn", "Data": [] }, // on the jetty
                { "Name": "Dusk", "Data": [] }, // at home
                { "Name": "Night", "Data": [] }
              ]
            }
            """, File.ReadAllText(Path.Combine(content.Folders.Sources, "collections", "Cutscenes.json")));
    }

    [Fact]
    public void A_scene_keeps_its_number_also_under_the_name_of_one_that_is_gone()
    {
        using var content = new ContentSandbox()
            .With("collections/Cutscenes.json", """{ "Cutscenes": [{ "Name": "Dawn", "Data": [] }, { "Name": "Dusk", "Data": [] }] }""");
        var scenes = new SceneFiles(content.Folders);
        // Both numbers are read before the deletion, so that the later comparison is with the
        // number Dusk had at first.
        var (dawn, dusk) = ((int)scenes.ReadAll()[0]!["Id"]!, (int)scenes.ReadAll()[1]!["Id"]!);
        scenes.Delete(dawn);

        // Dusk now bears the name of the deleted scene. A number worked out from the name alone
        // would fall back to that of the old Dawn.
        Assert.Equal(dusk, (int)scenes.Update(dusk, Scene("Dawn"))["Id"]!);
        Assert.Equal("Dawn", (string?)scenes.Read(dusk)["Name"]);
    }

    /// <summary>
    /// The lists must pair up: here are two keys with one value, the same key twice, and keys
    /// without any values.
    /// </summary>
    [Theory]
    [InlineData("""{ "KeyList": ["a", "b"], "ValueList": ["x"] }""")]
    [InlineData("""{ "KeyList": ["a", "a"], "ValueList": ["x", "y"] }""")]
    [InlineData("""{ "KeyList": ["a"] }""")]
    public void A_step_with_broken_parameters_is_named(string parameters)
    {
        using var content = new ContentSandbox().With("collections/Cutscenes.json",
            $$"""{ "Cutscenes": [{ "Name": "Dawn", "Data": [{ "Id": 4, "Parameters": {{parameters}} }] }] }""");

        var mistake = Assert.Throws<ContentException>(() => new SceneFiles(content.Folders).ReadAll());
        // The step is named by its Id 4, not by its place, as it is the first and only one in the
        // list.
        Assert.StartsWith("\"Dawn\", step 4: ", mistake.Message, StringComparison.Ordinal);
    }

    /// <summary>
    /// Builds a new object for each call, since a JsonNode can have only one parent.
    /// </summary>
    private static JsonObject Scene(string name) => new() { ["Name"] = name, ["Data"] = new JsonArray() };
}
