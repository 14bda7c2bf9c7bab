using System.Collections;

namespace BrindleCove.Framework.Backend.TestGroups;

/// <summary>Tells which part of a test the player is in.</summary>
public sealed class TestGroupManager : Service
{
    public TestGroup GetWispTestGroup() => throw new NotImplementedException();

    /// <summary>The remote values are there: they know the groups of single tests.</summary>
    public void SetFirebaseTestProvider(ITestGroupProvider provider) => throw new NotImplementedException();

    protected override IEnumerator InitializeManager() => throw new NotImplementedException();
}
