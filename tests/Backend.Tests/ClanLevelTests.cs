/*
 * Checks a clan's required level from both sides: players below it neither find nor enter the
 * clan, and neighbours who live there are at or above it. The tests found or pick a clan on one
 * in-memory clock, then compare the levels that LevelsIn reads back over the same requests a
 * player would send.
 */
namespace BrindleCove.Backend.Tests;

/// <summary>The level that a clan asks for holds for players and neighbours alike.</summary>
public sealed class ClanLevelTests : IDisposable
{
    private const int Day = 86_400;

    private readonly TestBackend _backend = new(clock: ManualTime.At(1_790_000_000));

    public void Dispose() => _backend.Dispose();

    [Theory]
    [InlineData(39, 39, 0, "not-meet-requirements")]
    [InlineData(40, 40, 1, null)]
    [InlineData(39, 40, 1, null)] // their save comes later
    public void Only_players_of_its_level_find_a_clan_and_may_come_in(int saved, int level, int found, string? refusal)
    {
        var clan = Found(level: 40);
        var player = new ClanPlayer(_backend, "abc", saved);
        // The level travels with the search itself. In the third case the save says 39 and the
        // search says 40, and the clan is both found and joined.
        var (groups, info) = ("""[{"count":1,"filter":[{"name":"name","op":"eq","value":"Hats"}]}]""", $$"""{"level":{{level}}}""");
        var answer = player.Get(
            $"{TestBackend.App}/clans/multisearch?filterlist={Uri.EscapeDataString(groups)}&info={Uri.EscapeDataString(info)}");
        // The tuple is evaluated from left to right, after the search, so Join comes when the
        // backend has already heard the level.
        Assert.Equal((found, refusal), (answer.Data["count"]!.GetValue<int>(), player.Join(clan).ErrorCode));
    }

    [Fact]
    public void Neighbours_who_come_to_an_open_clan_have_its_level()
    {
        var clan = Found(level: 30);
        var levels = LevelsIn(clan, new ClanPlayer(_backend, "owner", level: 30).Wait(5 * Day));
        // The founder counts here too, and has exactly 30, the lower bound of the next check.
        Assert.InRange(levels.Count, 8, 14);
        Assert.All(levels, level => Assert.InRange(level, 30, 90));
    }

    [Fact]
    public void Neighbours_who_have_always_lived_in_a_clan_have_its_level()
    {
        var player = new ClanPlayer(_backend, "abc");
        Assert.All(Enumerable.Range(1, 20), clan =>
            Assert.InRange(player.Get($"{clan}").Data["requirements"]!["level"]!.GetValue<int>(), 1, LevelsIn(clan, player).Min()));
    }

    private int Found(int level) => new ClanPlayer(_backend, "owner", level).Found("Hats", level: level).Data["id"]!.GetValue<int>();

    /// <summary>
    /// Takes two requests: the member list gives the ids, and one query for all of them gives the
    /// levels.
    /// </summary>
    private static List<int> LevelsIn(int clan, ClanPlayer reader)
    {
        var people = reader.Get($"{clan}/members").Data["items"]!.AsArray().Select(item => item!["member"]!["userId"]!.GetValue<string>());
        return [.. reader.Get($"{TestBackend.App}/data/Common?users={string.Join(',', people)}").Data.AsObject()
            .Select(person => person.Value!["l"]!.GetValue<int>())];
    }
}
