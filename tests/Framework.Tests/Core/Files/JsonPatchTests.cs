/*
 * Pins down that setting a value or a list row changes only that spot in a JSON text. Both tests
 * compare the whole text, so a misplaced comma, comment or space fails them.
 */
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Tests.Core.Files;

public sealed class JsonPatchTests
{
    /// <summary>
    /// A missing "a" is created, an old value is replaced whole ([2, 3] becomes 1), and the "b"
    /// under "c" stays 5. A comma that has to be added goes right behind the value, before its
    /// comment.
    /// </summary>
    [Theory]
    [InlineData("{\n}\n", "{\n  \"a\": {\n    \"b\": 1\n  }\n}\n")]
    [InlineData("{ \"a\": { \"b\": [2, 3] } } // mine", "{ \"a\": { \"b\": 1 } } // mine")]
    [InlineData("{\n  \"c\": { \"b\": 5 },\n  \"a\": {\n    \"c\": 2\n  }\n}",
        "{\n  \"c\": { \"b\": 5 },\n  \"a\": {\n    \"c\": 2,\n    \"b\": 1\n  }\n}")]
    [InlineData("{ \"a\": {\n    \"c\": 2 // two, é\n} }", "{ \"a\": {\n    \"c\": 2, // two, é\n    \"b\": 1\n} }")]
    [InlineData("{ \"a\": {\n    \"c\": 2, // two\n} }", "{ \"a\": {\n    \"c\": 2, // two\n    \"b\": 1\n} }")]
    [InlineData("{ \"a\": { // all\n} }", "{ \"a\": { // all\n    \"b\": 1\n} }")]
    public void Only_the_wanted_value_changes(string text, string changed) => Assert.Equal(changed, JsonPatch.Set(text, "1", "a", "b"));

    /// <summary>
    /// Null removes the row, and a row number equal to the count appends. A row takes its own
    /// comment with it, but "// all" belongs to the list and stays.
    /// </summary>
    [Theory]
    [InlineData("{ \"a\": [1, 2, 3] }", 0, null, "{ \"a\": [ 2, 3] }")]
    [InlineData("{ \"a\": [1, 2, 3] }", 2, null, "{ \"a\": [1, 2] }")]
    [InlineData("{ \"a\": [1], \"b\": [1] }", 0, null, "{ \"a\": [], \"b\": [1] }")]
    [InlineData("{ \"a\": [\n // one\n 1,\n // two\n 2] }", 0, null, "{ \"a\": [\n // two\n 2] }")]
    [InlineData("{ \"a\": [ // all\n 1, // one\n 2, // two\n 3] }", 0, null, "{ \"a\": [ // all\n 2, // two\n 3] }")]
    [InlineData("{ \"a\": [\n 1, // one, é\n 2, // two\n 3 // three\n] }", 1, null, "{ \"a\": [\n 1, // one, é\n 3 // three\n] }")]
    [InlineData("{ \"a\": [\n 1, // one, é\n 2 // two, or\n] }", 1, null, "{ \"a\": [\n 1 // one, é\n] }")]
    [InlineData("{ \"a\": [\n    1, // one\n  ] }", 1, "2", "{ \"a\": [\n    1, // one\n    2\n  ] }")]
    [InlineData("{ \"a\": [\n    1 /* one */,\n  ] }", 1, "2", "{ \"a\": [\n    1 /* one */,\n    2\n  ] }")]
    [InlineData("{ \"a\": [] }", 0, "2", "{ \"a\": [\n    2\n  ] }")]
    public void Only_the_wanted_row_changes(string text, int row, string? value, string changed) =>
        Assert.Equal(changed, JsonPatch.SetRow(text, value, "a", row));
}
