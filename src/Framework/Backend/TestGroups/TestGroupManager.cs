using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Framework.Backend.TestGroups;

/// <summary>
/// Tells which part of a test the player is in: by their account for the tuning values, by experiment for the remote ones.
/// </summary>
public sealed class TestGroupManager : Service
{
    [Inject] private readonly UserManager _userManager = null!;

    private ITestGroupProvider _wispTestGroupProvider = null!; // set by OnCreate
    private ITestGroupProvider _firebaseTestGroupProvider = new DummyTestProvider();
    private TestGroup _overrideWispTestGroup;

    /// <summary>The remote values have said how they answer.</summary>
    public bool IsFirebaseTestProviderSet { get; private set; }

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager];

    /// <summary>A to D, or none while nobody is known.</summary>
    public TestGroup GetWispTestGroup() =>
        _overrideWispTestGroup != TestGroup.None ? _overrideWispTestGroup : _wispTestGroupProvider.GetTestGroup("");

    public ITestGroupProvider GetWispTestGroupProvider() => _wispTestGroupProvider;

    /// <summary>For testers, until the next start. None takes it back.</summary>
    public void OverrideWispTestGroup(TestGroup group) => _overrideWispTestGroup = group;

    /// <summary>X where the player is in no such experiment.</summary>
    public TestGroup GetFirebaseTestGroup(string keyPrefix) => _firebaseTestGroupProvider.GetTestGroup(keyPrefix);

    public ITestGroupProvider GetFirebaseTestGroupProvider() => _firebaseTestGroupProvider;

    public void SetFirebaseTestProvider(ITestGroupProvider provider)
    {
        _firebaseTestGroupProvider = provider;
        IsFirebaseTestProviderSet = true;
    }

    protected override void OnCreate() => _wispTestGroupProvider = new WispTestGroupProvider(_userManager);
}
