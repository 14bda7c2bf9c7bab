using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Framework.Backend.TestGroups;

/// <summary>Answers until somebody knows better.</summary>
public sealed class DummyTestProvider : ITestGroupProvider
{
    public TestGroup GetTestGroup(string keyPrefix) => TestGroup.X;
}

/// <summary>
/// Divides the players by their ids. The first answer holds for the whole run, although a player who began without the
/// backend gets another id in it.
/// </summary>
public sealed class WispTestGroupProvider(UserManager userManager) : ITestGroupProvider
{
    private TestGroup? _group;

    public TestGroup GetTestGroup(string keyPrefix) =>
        userManager.client == null ? TestGroup.None : _group ??= GroupOf(userManager.client.GetLongAppUserId());

    private static TestGroup GroupOf(long id) => (id % 4) switch
    {
        0 => TestGroup.A,
        1 => TestGroup.B,
        2 => TestGroup.C,
        3 => TestGroup.D,
        _ => TestGroup.None,
    };
}
