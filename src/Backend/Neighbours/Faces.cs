namespace BrindleCove.Backend.Neighbours;

/// <summary>
/// Who wears which face. People of one clan look as different as there are pictures for it. Whoever has met somebody knows them by their
/// face, so stores that had spread them otherwise keep what they have.
/// </summary>
/// <param name="table">Who is known has chosen their own.</param>
/// <param name="levelOf">The level of a neighbour on the first day: by today's, a face would change whenever a level does.</param>
/// <param name="isOld">Only those whose numbers are near differ.</param>
internal sealed class Faces(PeopleFile table, Chance chance, Func<int, int> levelOf, bool isOld)
{
    private const int DifferentInOldStores = 8;

    private readonly AvatarRow[] _avatars = ContentFiles.Read<AvatarsFile>("ProfileAvatars.json").ProfileAvatarInfoList;
    private readonly Dictionary<int, int[]> _clans = ContentFiles.Read<ClansFile>("clans.json").Clans.Select(clan => clan.People.ToArray())
        .SelectMany(people => people, (people, number) => (number, people)).ToDictionary();
    private int[]? _faces; // hardly anybody is looked at in a short game

    /// <summary>The level from which on a player could have it.</summary>
    public int LevelFor(int face) => _avatars.First(avatar => avatar.Type == face).LevelRequirement;

    public int Of(int number) => (_faces ??= Spread())[number];

    /// <summary>For a player who wears the face of a neighbour themselves.</summary>
    public int OtherFor(int number) =>
        chance.Pick($"other|{number}", Rarest(number, isOld ? [] : FacesAround(number, _faces ??= Spread()), Of(number)));

    private int[] Spread()
    {
        var faces = new int[table.Count + 1];
        foreach (var person in table.People) faces[person.Number] = person.Avatar;
        for (var number = 1; number < faces.Length; number++)
        {
            if (faces[number] != 0) continue;
            var others = isOld ? faces[Math.Max(0, number - DifferentInOldStores)..number] : FacesAround(number, faces);
            faces[number] = chance.Pick($"av|{number}", Rarest(number, others));
        }

        return faces;
    }

    private int[] FacesAround(int number, int[] faces) => [.. _clans.GetValueOrDefault(number, []).Select(other => faces[other])];

    private List<int> Rarest(int number, int[] others, int? except = null)
    {
        var level = levelOf(number);
        var open = _avatars.Where(avatar => avatar.LevelRequirement <= level && avatar.Type != except).Select(avatar => avatar.Type)
            .ToLookup(face => others.Count(other => other == face));
        return [.. open[open.Min(faces => faces.Key)]];
    }
}
