/*
 * Runs save patches on small hand-made saves and compares the records that come out with the
 * expected ones. The table in PatchCases feeds the general test, while the others look at the
 * order of the patches and at patches with side effects, such as a letter in the mailbox or a
 * moved file. One PatchedSave serves the whole class, so files and static switches that a test
 * changes outlive its single runs.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data.Patches;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Tests.Data.Patches;

public sealed class VersionPatchTests(PatchedSave game) : IClassFixture<PatchedSave>
{
    /// <summary>
    /// Only the name travels as theory data, and the test looks its row up again. First takes the
    /// first match, so two rows of one name would test the same row twice.
    /// </summary>
    public static TheoryData<string> Names => [.. PatchCases.All.Select(row => row.Name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void A_patch_changes_what_its_version_changed(string name)
    {
        var row = PatchCases.All.First(row => row.Name == name);
        var after = game.Run(row.Version, row.Before);
        Assert.NotNull(after);
        foreach (var wanted in row.After)
        {
            // The version in the expected record comes from the row: a case for 1.31.0 expects
            // "1.31.0" in it, whatever the table says there.
            if (wanted is WispCommonData common) common.Version = row.Version.ToString();
            Assert.Equal(PatchedSave.Write(wanted), PatchedSave.Write(after[PatchedSave.KeywordOf(wanted)]));
        }
    }

    /// <summary>
    /// Except leaves the versions in Order that no row has, so a patch added there without a case
    /// fails here and its version is shown.
    /// </summary>
    [Fact]
    public void Every_patch_has_a_case() =>
        Assert.Empty(VersionPatchesInstaller.Order.Select(PatchCases.VersionOf).Except(PatchCases.All.Select(row => row.Version)));

    /// <summary>Their saves bear the version that they have, and need no patch up to that.</summary>
    [Fact]
    public void A_new_patch_reaches_those_who_play_today()
    {
        var versions = VersionPatchesInstaller.Order.Select(PatchCases.VersionOf).ToList();
        Assert.True(versions.Max() <= Version.Parse(App.Version), "The game is older than its newest patch");
        // The list is 1.34.0 and then whatever follows 1.33.8 in Order. It equals its own sorted,
        // distinct form only if it strictly rises, so a 1.33.9 or a second 1.34.0 added at the end
        // fails.
        Version[] sinceFirstSale = [new(1, 34, 0), .. versions.Skip(versions.IndexOf(new(1, 33, 8)) + 1)];
        Assert.Equal(sinceFirstSale.Distinct().Order(), sinceFirstSale);
    }

    [Theory]
    [InlineData("0.59.4", 899, 898)]
    [InlineData("1.3.14", 11, 10)]
    [InlineData("1.31.0", 9, 12)]
    public void Only_who_stands_at_a_lost_quest_begins_anew(string version, int lost, int kept)
    {
        // Both quests go through the same patch: with 0.59.4, quest 899 drops the player from
        // level 20 to 1 and gives the badge, while 898 changes neither.
        foreach (var quest in new[] { lost, kept })
        {
            var save = game.Run(Version.Parse(version), [SmallRecords.Quests([quest], [3]), new WispCommonData { Level = 20 }])!;
            Assert.Equal(quest == lost ? 1 : 20, ((WispCommonData)save["Common"]).Level);
            Assert.Equal(quest == lost, ((WispBadgeData)save["Badge"]).Badges.ContainsKey("SoftDataResetComplete"));
        }
    }

    /// <summary>Whatever an old save lacks, it must open: nobody can mend it but us.</summary>
    [Fact]
    public void An_empty_save_goes_through_every_patch()
    {
        // Each patch gets a new save of its own, not the result of the one before, and the name in
        // the message tells which type failed.
        foreach (var type in VersionPatchesInstaller.Order)
            Assert.True(game.Run(PatchCases.VersionOf(type), [new WispAppInfoData { FirstVersion = "0.1.0" }]) != null, type.Name);
    }

    [Fact]
    public void Energy_spent_on_half_cleared_things_comes_back_in_one_letter()
    {
        var ground = new WispMapClearDictData();
        ground.MapClears["Base"] = new() { PartiallyClearedPositions = [new() { SpentEnergy = 3 }, new() { SpentEnergy = 4 }] };
        ground.MapClears["Desert"] = new() { PartiallyClearedPositions = [new() { SpentEnergy = 5 }] };
        for (var i = 0; i < 2; i++) Assert.NotNull(game.Run(new(0, 29, 2), [ground])); // this device's save, and the cloud's

        var letters = JsonSupport.LoadFromPersistent("XML/Messagesme.json", defaultObject: new JsonObject())["msgs"]!.AsArray();
        // The message context is itself JSON inside a string, so it needs a second parse. The
        // amount is the sum over both maps, 3 + 4 + 5 = 12, and Single shows that the second run
        // added no letter.
        var gift = JsonNode.Parse((string)Assert.Single(letters)!["MessageContext"]!)!["rwl"]![0]!;
        Assert.Equal((2, 3, 12), ((int)gift["t"]!, (int)gift["st"]!, (int)gift["v"]!));

        // The cloud's copy may come days later, when the letter was opened and thrown away.
        JsonSupport.Save("XML/Messagesme.json", new JsonObject { ["msgs"] = new JsonArray() });
        Assert.NotNull(game.Run(new(0, 29, 2), [ground]));
        Assert.Empty(JsonSupport.LoadFromPersistent("XML/Messagesme.json", defaultObject: new JsonObject())["msgs"]!.AsArray());
    }

    [Fact]
    public void The_state_of_reviews_moves_to_its_new_file_once()
    {
        var user = new BrindleCove.Support.Saves.FakeUser().GetWispAppUID();
        JsonSupport.Save($"XML/RateApp_{user}.json", new JsonObject { ["Count"] = 3 });
        Assert.NotNull(game.Run(new(1, 12, 3), []));
        Assert.Equal(3, Count());

        // The old file now says 4, but the new one must keep its 3: a second run may not write
        // over what has been moved.
        JsonSupport.Save($"XML/RateApp_{user}.json", new JsonObject { ["Count"] = 4 });
        Assert.NotNull(game.Run(new(1, 12, 3), []));
        Assert.Equal(3, Count());

        // With the new file still there the patch would have nothing to move, and the failing
        // write would go untested.
        Files.Delete(JsonSupport.GetPersistentFilePath($"XML/RateAppData_{user}.json"));
        JsonSupport.EnableWrite = false; // the disk is full: the note is lost, but the player can play
        Assert.NotNull(game.Run(new(1, 12, 3), []));
        // The switch is static, so it must be on again before other tests write.
        JsonSupport.EnableWrite = true;

        int Count() =>
            (int)JsonSupport.LoadFromPersistent($"XML/RateAppData_{user}.json", defaultObject: new JsonObject())["StoreReview"]!["Count"]!;
    }
}
