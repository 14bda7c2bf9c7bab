using BrindleCove.ContentTools.Checks;

namespace BrindleCove.ContentTools.Tests.Checks;

public sealed class PurseTests(ContentCopy content) : IClassFixture<ContentCopy>
{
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

        using var _ = content.Change("collections/ClaimableBuildings.fair.json", "\"st\": 1, \"v\": 45", "\"st\": 1, \"v\": 4500");

        Assert.Equal(before, After(2033));
    }

    [Fact]
    public void Helping_a_hungry_animal_takes_as_much_energy_as_healing_one()
    {
        var healed = After(2106);

        using var _ = content.Change(
            "collections/Encounters.json", "\"PlayerActionType\": \"Heal\",\n      \"MaxHP\": 35,\n      \"StartingHP\": 5,",
            "\"PlayerActionType\": \"Attack\",\n      \"MaxHP\": 35,\n      \"StartingHP\": 35,");

        Assert.Equal(healed, After(2106));
    }

    private string After(int quest) =>
        ContentCheck.Purse(content.Folders).First(line => line.StartsWith($"{quest,5} ", StringComparison.Ordinal));
}
