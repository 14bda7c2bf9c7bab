namespace BrindleCove.Framework.Backend.TestGroups;

/// <summary>A player is in one of A to D, or in none while nobody is known; a sum stands for several groups.</summary>
[Flags]
public enum TestGroup
{
    None = 0,
    A = 1,
    B = 2,
    AB = 3,
    C = 4,
    AC = 5,
    BC = 6,
    ABC = 7,
    D = 8,
    AD = 9,
    BD = 10,
    ABD = 11,
    CD = 12,
    ACD = 13,
    BCD = 14,
    ABCD = 15,

    /// <summary>No experiment.</summary>
    X = 16,
}
