/*
 * Checks who the neighbours are: their names, faces, levels, voices and waking hours, and that
 * these stay the same. Most tests build a `Neighbourhood` directly from a `Chance` with the seed
 * "test" and a fixed start, so the expected numbers hold only for these two. Others ask a
 * `TestBackend` what a player gets to see, since names depend on the player's language and faces
 * on the player's own. Limits such as the levels for faces and the clans' rhythm are read from the
 * game's content files, so a change there can fail a test here.
 */
using System.Text.Json.Nodes;
using BrindleCove.Backend.Clans;
using BrindleCove.Backend.Clans.Life;
using BrindleCove.Backend.Neighbours;
using BrindleCove.Backend.Settings;

namespace BrindleCove.Backend.Tests;

public sealed class NeighbourTests
{
    private const long Since = 1_700_000_000;
    private const int Day = 86_400;

    [Theory]
    [InlineData("a", 100, 47)]
    [InlineData("riv|1000144", 400, 129)]
    public void Chance_answers_a_question_the_same_for_ever(string question, int sides, int answer) =>
        Assert.Equal(answer, new Chance("test").Draw(question, sides));

    [Fact]
    public void Five_hundred_people_differ_by_name_in_every_language_and_grow_older_with_their_face()
    {
        var neighbours = new Neighbourhood(new Chance("test"), Since);
        var people = Enumerable.Range(1, neighbours.Count).Select(number => neighbours.Find(number)).ToList();
        // Null stands for a player without a known language, for whom the names must differ too.
        foreach (var language in (string?[])["en", "de", "fr", null])
            Assert.Equal(neighbours.Count, people.Select(person => neighbours.NameOf(person.Number, language)).Distinct().Count());
        // Looks at twenty neighbours with consecutive numbers at a time. The last word of a name,
        // such as Marrow in Mother Marrow, may occur twice among them but not three times.
        Assert.All(people.Chunk(20), mates =>
            Assert.InRange(mates.CountBy(mate => neighbours.NameOf(mate.Number, "en").Split(' ')[^1]).Max(name => name.Value), 1, 2));
        var levels = ContentFiles.Read<AvatarsFile>("ProfileAvatars.json").ProfileAvatarInfoList
            .ToDictionary(avatar => avatar.Type, avatar => avatar.LevelRequirement);
        Assert.All(people, person =>
        {
            Assert.True(neighbours.LevelOf(person, Since) >= levels[person.Avatar]); // players get that face no sooner
            Assert.InRange(neighbours.LevelOf(person, Since), 12, 90);
            Assert.True(neighbours.LevelOf(person, Since + (100 * Day)) >= neighbours.LevelOf(person, Since));
            // After ten years of 365 days, levels have come close to 90 but not passed it.
            Assert.InRange(neighbours.LevelOf(person, Since + (3650 * Day)), 80, 90);
        });
    }

    [Fact]
    public void A_player_sees_a_neighbour_as_they_see_others_and_in_their_own_language()
    {
        using var backend = new TestBackend();
        var player = backend.AddPlayer("abc");
        var seen = player.Get($"{TestBackend.App}/data/Common?users=1.isle,501.isle").Data.AsObject();
        // There are 500 neighbours, so 501 is left out of the answer and the request still
        // succeeds.
        Assert.Equal(["1.isle"], seen.Select(person => person.Key));
        Assert.Equal(("Wick", 511), (seen["1.isle"]!["na"]!.GetValue<string>(), seen["1.isle"]!["aid"]!.GetValue<int>()));

        player.Patch("Settings", new { op = "replace", path = "/lng", value = "de" });
        Assert.Equal("Docht", NameOf(player.Get($"{TestBackend.App}/users/1.isle/data").Data["Common"]!));
        // A language that isn't a text must not break the profile: the name falls back to the
        // English one.
        player.Patch("Settings", new { op = "replace", path = "/lng", value = 7 });
        Assert.Equal("Wick", NameOf(player.Get($"{TestBackend.App}/users/1.isle/data").Data["Common"]!));
    }

    [Fact]
    public void Neighbours_in_one_clan_look_different_and_nobody_meets_their_own_face()
    {
        var neighbours = new Neighbourhood(new Chance("test"), Since);
        foreach (var people in ContentFiles.Read<ClansFile>("clans.json").Clans.Select(clan =>
            clan.People.Select(number => neighbours.Find(number)).ToList()))
        {
            // At least four in five faces must differ, so ten people need eight faces.
            Assert.InRange(people.DistinctBy(person => person.Avatar).Count(), people.Count * 0.8, people.Count);
            var (twin, others) = (people[0], people.Skip(1).Select(person => person.Avatar).ToHashSet());
            // `own` is the face of the player who looks. A neighbour who has the same one is shown
            // with another, which in a clan of fewer than 15 mustn't be that of a mate. Larger
            // clans, and those where the face already occurs twice, are left out.
            if (people.Count < 15 && !others.Contains(twin.Avatar))
                Assert.DoesNotContain(neighbours.FaceOf(twin, own: twin.Avatar), others);
        }

        using var backend = new TestBackend();
        var player = backend.AddPlayer("abc");
        // 511 is the face that neighbour 1 shows to others, so once the player wears it they must
        // see a different one.
        player.Patch("Common", new { op = "replace", path = "/aid", value = 511 });
        Assert.NotEqual(511, player.Get($"{TestBackend.App}/users/1.isle/data").Data["Common"]!["aid"]!.GetValue<int>());
    }

    [Theory]
    [InlineData(3, Occasion.Evening)]
    [InlineData(4, Occasion.Morning)]
    [InlineData(10, Occasion.Morning)]
    [InlineData(11, null)]
    [InlineData(17, null)]
    [InlineData(18, Occasion.Evening)]
    internal void Small_talk_suits_the_time_of_day(int hour, Occasion? time)
    {
        var person = new Neighbourhood(new Chance("test"), Since).Find(1);
        var voice = ContentFiles.Read<LinesFile>("lines.en.json").Voices[person.Voice];
        // The lines for the whole day come first, then those for the time of day, and the
        // comparison below depends on that order. Morning lasts from 4 to 10 and evening from 18
        // across midnight to 3. From 11 to 17 nothing is added.
        string[] lines = time is { } known ? [.. voice[Occasion.Day], .. voice[known]] : voice[Occasion.Day];
        Assert.Equal(lines, Lines.Read("en").For(Occasion.Day, person, new DateTimeOffset(2026, 1, 1, hour, 0, 0, TimeSpan.Zero)));
    }

    [Theory]
    [InlineData(9, 18, new[] { 9, 17 }, new[] { 8, 18, 23 })]
    [InlineData(20, 2, new[] { 20, 23, 0, 1 }, new[] { 2, 19 })]
    public void People_are_awake_in_their_hours_also_across_midnight(int from, int to, int[] awake, int[] asleep)
    {
        // The first hour counts and the last doesn't: from 9 to 18 somebody is awake at 17 but
        // asleep at 18. If the first is the larger, the hours go on past midnight, so 20 to 2
        // holds 23, 0 and 1.
        var hours = new WakingHours(from, to);
        Assert.All(awake, hour => Assert.True(hours.Hold(hour)));
        Assert.All(asleep, hour => Assert.False(hours.Hold(hour)));
    }

    /// <summary>Whoever has met them would take them for somebody else.</summary>
    [Theory]
    [InlineData("[good]", true)] // their lines have blanks of that kind
    [InlineData("[who]", true)]
    [InlineData("\u200B\u200D", false)]
    public void Neighbours_greet_by_name_whoever_has_one_that_can_be_seen(string name, bool isSaid)
    {
        using var folder = new TestFolder();
        using var backend = new TestBackend(folder.Path, ManualTime.At(1_790_000_000));
        var player = new ClanPlayer(backend, "abc", name: name);
        player.Join(1);
        // Two hours are enough for the introductions. The comparison must be ordinal, as one by
        // culture can ignore characters of no width and would then find that name in any line.
        Assert.Equal(isSaid, player.Wait(7200).Chat(1)
            .Exists(line => line.IsFromNeighbour && line.Text.Contains(name, StringComparison.Ordinal)));
    }

    [Fact]
    public void Neighbours_of_an_older_store_keep_their_faces()
    {
        var neighbours = new Neighbourhood(new Chance("test"), Since, hasOldFaces: true);
        // Faces that players have already seen, so these numbers must not change, whatever is done
        // for newer stores.
        Assert.Equal([505, 520, 503, 512, 511, 501, 514, 513], Enumerable.Range(28, 8).Select(number => neighbours.Find(number).Avatar));
        Assert.Equal(510, neighbours.FaceOf(neighbours.Find(26), own: 504));
    }

    [Fact]
    public void Neighbours_have_the_same_faces_after_a_restart()
    {
        using var folder = new TestFolder();
        // Each call starts a backend of its own on the same folder and closes it before the next
        // begins, so the second one sees only what the first has left there.
        Assert.Equal(Look(), Look());

        List<int> Look()
        {
            using var backend = new TestBackend(folder.Path);
            backend.CreateUser("abc");
            var seen = backend.LogIn("abc").Get(
                $"{TestBackend.App}/data/Common?users={string.Join(',', Enumerable.Range(24, 21).Select(number => $"{number}.isle"))}");
            return [.. seen.Data.AsObject().Select(person => person.Value!["aid"]!.GetValue<int>())];
        }
    }

    /// <summary>What lies farther ahead counts as planned by a clock that was wrong, so it would be done at each start.</summary>
    [Fact]
    public void Nobody_plans_for_longer_than_plans_are_kept()
    {
        var rhythm = ContentFiles.Read<ClansFile>("clans.json").Rhythm;
        // Days are turned into hours, so that one limit fits the different waits. The lower bound
        // of 1 also rules out a plan that would be due at once.
        int[] hours = [rhythm.NextAfterHours, rhythm.Founded.ThenHours,
            .. new[] { rhythm.Founded.ThenDays, rhythm.ApplicantDays, rhythm.AnsweredAfterDays }.Select(days => days * 24)];
        Assert.All(hours, wait => Assert.InRange(wait, 1, Errands.LongestDays * 24));
    }

    private static string NameOf(JsonNode profile) => profile["na"]!.GetValue<string>();
}
