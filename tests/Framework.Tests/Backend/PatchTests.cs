/*
 * Checks which patches PatchGenerator.CreatePatches makes from two states of a record. Read turns
 * JSON into the states, and Describe turns the patches into one line of text to compare. Most
 * cases use the small Record type; the others go through the real save types and a type with an
 * unnamed field.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using BrindleCove.Framework.Backend.Services.CustomdataService;
using BrindleCove.Framework.Backend.Sync;
using BrindleCove.Framework.Data;

namespace BrindleCove.Tests.Framework.Backend;

public sealed class PatchTests
{
    /// <summary>
    /// An emptied text, list or map is removed, while a number 0 is sent as a value, and null
    /// against an empty list is no change. In the map of four, b changed, d went and e came, which
    /// makes three patches; with all four changed, the whole map is sent. It is also sent whole for
    /// one change when a key holds a slash, the separator of paths.
    /// </summary>
    [Theory]
    [InlineData("""{"n":1}""", """{"n":0}""", "replace /n 0")]
    [InlineData("""{"t":"a"}""", """{"t":""}""", "remove /t null")]
    [InlineData("""{"t":null}""", """{"t":"b"}""", "replace /t \"b\"")]
    [InlineData("""{"l":[1,2]}""", """{"l":[1,3]}""", "replace /l [1,3]")]
    [InlineData("""{"l":[1,2]}""", """{"l":[]}""", "remove /l null")]
    [InlineData("""{"l":null}""", """{"l":[]}""", "")]
    [InlineData("""{"m":{"a":1,"b":2,"c":3,"d":4}}""", """{"m":{"a":1,"b":5,"c":3,"e":6}}""", "replace /m/b 5; remove /m/d null; replace /m/e 6")]
    [InlineData("""{"m":{"a":1,"b":2,"c":3,"d":4}}""", """{"m":{"a":0,"b":0,"c":0,"d":0}}""", """replace /m {"a":0,"b":0,"c":0,"d":0}""")]
    [InlineData("""{"m":{"a":1}}""", """{"m":{"a":2}}""", """replace /m {"a":2}""")]
    [InlineData("""{"m":{"a":1,"b":1,"c":1,"x/y":1}}""", """{"m":{"a":2,"b":1,"c":1,"x/y":1}}""", """replace /m {"a":2,"b":1,"c":1,"x/y":1}""")]
    [InlineData("""{"m":{"a":1}}""", """{"m":{}}""", "remove /m null")]
    public void Only_what_changed_travels_unless_most_did(string last, string current, string expected) =>
        Assert.Equal(expected, Describe(PatchGenerator.CreatePatches(Read(last), Read(current))));

    /// <summary>
    /// Both states are equal, so without the set of names there would be no patch.
    /// </summary>
    [Theory]
    [InlineData("""{"n":1,"t":"a","l":[1],"m":{"a":1}}""", """replace /n 1; replace /t "a"; replace /l [1]; replace /m {"a":1}""")]
    [InlineData("""{"n":0,"t":null,"l":[],"m":{}}""", "replace /n 0; remove /t null; remove /l null; remove /m null")]
    public void What_the_cloud_may_hold_otherwise_travels_though_nothing_changed(string state, string expected) => Assert.Equal(
        expected, Describe(PatchGenerator.CreatePatches(Read(state), Read(state), new HashSet<string> { "n", "t", "l", "m" })));

    /// <summary>
    /// Two fresh objects of each type must compare without an exception and without a difference,
    /// so a new field the generator can't handle shows up here.
    /// </summary>
    [Fact]
    public void Every_field_of_the_save_can_travel() => Assert.All(
        WispDataConstants.typeDict.Values,
        type => Assert.Empty(PatchGenerator.CreatePatches(SerializableData.Create(type), SerializableData.Create(type))));

    [Fact]
    public void A_field_without_a_name_of_its_own_is_no_part_of_a_save() => Assert.Contains("Nameless.Visits",
        Assert.Throws<NotSupportedException>(() => PatchGenerator.CreatePatches(new Nameless(), new Nameless())).Message,
        StringComparison.Ordinal);

    /// <summary>
    /// Values are written as JSON, so a removal ends in null and texts keep their quotes. No
    /// patches give an empty string.
    /// </summary>
    private static string Describe(IEnumerable<Patch> patches) =>
        string.Join("; ", patches.Select(patch => $"{patch.op} {patch.path} {JsonSerializer.Serialize(patch.value)}"));

    private static Record Read(string json) => SaveJson.Read<Record>(json);

    /// <summary>
    /// Visits must stay without a JsonPropertyName, as the test expects the exception to name it.
    /// </summary>
    public sealed class Nameless : SerializableData
    {
        public int Visits;
    }

    public sealed class Record : SerializableData
    {
        [JsonPropertyName("n")] public int Number;
        [JsonPropertyName("t")] public string? Text;
        [JsonPropertyName("l")] public List<int>? List = [];
        [JsonPropertyName("m")] public Dictionary<string, int>? Map = [];
    }
}
