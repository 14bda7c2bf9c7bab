using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Serving;

namespace BrindleCove.ContentTools.Tests.Serving;

public sealed class SceneFilesTests
{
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
    public void A_scene_keeps_its_number_also_under_the_name_of_one_that_is_gone()
    {
        using var content = new ContentSandbox()
            .With("collections/Cutscenes.json", """{ "Cutscenes": [{ "Name": "Dawn", "Data": [] }, { "Name": "Dusk", "Data": [] }] }""");
        var scenes = new SceneFiles(content.Folders);
        var (dawn, dusk) = ((int)scenes.ReadAll()[0]!["Id"]!, (int)scenes.ReadAll()[1]!["Id"]!);
        scenes.Delete(dawn);

        Assert.Equal(dusk, (int)scenes.Update(dusk, Scene("Dawn"))["Id"]!);
        Assert.Equal("Dawn", (string?)scenes.Read(dusk)["Name"]);
    }

    private static JsonObject Scene(string name) => new() { ["Name"] = name, ["Data"] = new JsonArray() };
}
