namespace BrindleCove.Backend.Neighbours;

/// <summary>The table of the people: those with a row of their own, and the rules for all others.</summary>
/// <param name="GiftDays">How long a friend's parcel waits.</param>
internal sealed record PeopleFile(
    int Count, IReadOnlyDictionary<string, int[]> Hours, Voice[] Voices, LevelRule Level, int[] Friends, int[] Newcomers, int GiftDays,
    PersonRow[] People);

/// <param name="Pace">Days for a level, for the fastest; others take longer, by less than <paramref name="PaceSpread"/>.</param>
internal sealed record LevelRule(int Least, int Spread, int Pace, int PaceSpread, int Most);

/// <param name="Gift">What they send as a friend.</param>
internal sealed record PersonRow(int Number, string Name, int Avatar, Voice Voice, string Hours, Goods? Gift = null);

internal sealed record AvatarsFile(AvatarRow[] ProfileAvatarInfoList);

internal sealed record AvatarRow(int Type, int LevelRequirement);
