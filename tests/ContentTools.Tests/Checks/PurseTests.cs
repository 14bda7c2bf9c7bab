/*
 * Checks what the purse of the story tells about each quest, and the mistakes found by reckoning a
 * player's way through it. The first theory hands a wrong replacement and the message it must lead
 * to over to the shared ContentCopy. The other tests read one quest's line through After, change
 * the content, read the line again and compare the two. The first reading must come before the
 * change, and the second while it lasts.
 */
using BrindleCove.ContentTools.Checks;

namespace BrindleCove.ContentTools.Tests.Checks;

public sealed class PurseTests(ContentCopy content) : IClassFixture<ContentCopy>
{
    private const string Story = "collections/StoryQuests.json";
    private const string LaterStory = "collections/StoryQuests.later.json";
    private const string Levels = "collections/ExperienceTargets.json";

    /// <summary>
    /// Each row makes a figure too large, or opens a thing too late, so the file still reads well
    /// and only the reckoning shows the mistake. Seven of item 4520 in 9.3 minutes are about 80
    /// seconds each, one by one; the five before take about 6.7.
    /// </summary>
    [Theory]
    [InlineData(Story, "\"HaveResourceItem\", \"Target\": 12", "\"HaveResourceItem\", \"Target\": 60",
        "things have to be cleared for it, and 15 are enough")]
    [InlineData(Story, "\"HaveResourceItem\", \"Target\": 8", "\"HaveResourceItem\", \"Target\": 18",
        "QuestId 2003: it asks for 18 × item 10, and players must look for 18")]
    [InlineData("collections/StoryQuests.merge.json", "\"RequiredQuestIds\": [992]", "\"RequiredQuestIds\": [992, 2022]",
        "QuestId 2251: players look for 7 × item 1100, right after the 15 for 2022")]
    [InlineData(LaterStory, ",\n        { \"TaskId\": 2, \"Type\": \"EnergyCapacityUpgrade\", \"Target\": 1, \"ThumbnailName\": \"Task_MaxEnergy\" }", "",
        "QuestId 2021: it wants the same as 2020 before it: mend")]
    // There is no more ink than the story leads to
    [InlineData("collections/StoryQuests.library.json", "\"CollectResourceItem\", \"Target\": 12", "\"CollectResourceItem\", \"Target\": 40",
        "QuestId 3305: 16 × item 1370 are lacking")]
    // Its workshop makes one after the other, though it has two places
    [InlineData(LaterStory, "\"CraftResourceItem\", \"Target\": 5", "\"CraftResourceItem\", \"Target\": 7",
        "QuestId 2022: 7 × item 4520 take 9.3 minutes in the workshop")]
    [InlineData(Levels, "\"Experience\": 360", "\"Experience\": 960", "coins after it, and 100 to 600 are good")]
    [InlineData(Levels, "\"Experience\": 150", "\"Experience\": 900", "Level 2: it takes about")]
    [InlineData("settings/guides.json", "\"Clan.MinLevel\": 15", "\"Clan.MinLevel\": 17", "merge table: it opens right after clans")]
    public void A_mistake_that_only_shows_in_play_is_named(string file, string text, string other, string expected) =>
        content.Expect(file, text, other, expected);

    /// <summary>
    /// A different line proves only that the change is counted for this quest, not whether the
    /// player ends up with more or less.
    /// </summary>
    [Theory]
    // Its golden pears grow on the island where it is played
    [InlineData(3003, "collections/MapItems.gardens.json", "\"golden-pear-2-picked\"], \"EnergyRequirement\": 4",
        "\"golden-pear-2-picked\"], \"EnergyRequirement\": 14")]
    // The chest on the way there stays shut until the last quest
    [InlineData(85, "maps/GardensOfGold/map.json", "\"Chest-Keeper\", \"at\": [59, 32]",
        "\"Chest-Keeper\", \"at\": [59, 32], \"quest\": 2047")]
    public void A_quest_tells_what_the_player_has_by_then(int quest, string file, string text, string other)
    {
        var before = After(quest);

        using var _ = content.Change(file, text, other);

        Assert.NotEqual(before, After(quest));
    }

    [Fact]
    public void Whoever_visits_the_wishing_well_gets_nothing_from_the_barrel_organ()
    {
        var before = After(2033);

        // A hundredfold value stands out in the line of 2033 if it is counted there.
        using var _ = content.Change("collections/ClaimableBuildings.fair.json", "\"st\": 1, \"v\": 45", "\"st\": 1, \"v\": 4500");

        Assert.Equal(before, After(2033));
    }

    [Fact]
    public void Ordinary_beds_cost_the_same_when_a_dearer_one_stands_before_them()
    {
        var before = After(2033);

        // The dearer entry goes to the front of the list, so a price taken from whatever stands
        // first would change the line.
        using var _ = content.Change("collections/FarmBuildings.json", "\"FarmBuildings\": [",
            "\"FarmBuildings\": [{ \"Id\": 9, \"Type\": \"Glasshouse\", \"Cost\": 500 },");

        Assert.Equal(before, After(2033));
    }

    [Fact]
    public void Helping_a_hungry_animal_takes_as_much_energy_as_healing_one()
    {
        var healed = After(2106);

        // Type and StartingHP change together: healing starts at 5 of 35, the other at the full
        // 35.
        using var _ = content.Change(
            "collections/Encounters.json", "\"PlayerActionType\": \"Heal\",\n      \"MaxHP\": 35,\n      \"StartingHP\": 5,",
            "\"PlayerActionType\": \"Attack\",\n      \"MaxHP\": 35,\n      \"StartingHP\": 35,");

        Assert.Equal(healed, After(2106));
    }

    /// <summary>
    /// The number is set to the right in five places, so 85 is looked for as three blanks, "85" and
    /// a blank. First throws if no line begins so, and a missing quest fails the test.
    /// </summary>
    private string After(int quest) =>
        ContentCheck.Purse(content.Folders).First(line => line.StartsWith($"{quest,5} ", StringComparison.Ordinal));
}
