/*
 * Checks that a changed file is still noticed once its kept hash has gone through JSON and back.
 */
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Tests.Core.Files;

public sealed class HashTests
{
    [Fact]
    public void A_changed_file_is_noticed_also_after_saving()
    {
        var file = Path.GetTempFileName();
        Assert.Equal("d41d8cd98f00b204e9800998ecf8427e", HashGenerator.GenerateHash(file));
        var hashes = new HashCollection();
        hashes.Keep("map", HashGenerator.GenerateHash(file));
        hashes.Save();
        File.WriteAllText(file, "an oak more");
        var now = new Dictionary<string, string> { ["map"] = HashGenerator.GenerateHash(file) };
        File.Delete(file);

        var loaded = JsonSupport.LoadFromString<HashCollection>(JsonSupport.Serialize(hashes));
        Assert.True(loaded.IsAnyHashDifferent(now));
        // The list names the keys to compare, and the changed "map" isn't among them. A kept key
        // without a current hash doesn't count as different either.
        Assert.False(loaded.IsAnyHashDifferent(now, ["texts"]));
        Assert.False(loaded.IsAnyHashDifferent(new Dictionary<string, string>()));
    }
}
