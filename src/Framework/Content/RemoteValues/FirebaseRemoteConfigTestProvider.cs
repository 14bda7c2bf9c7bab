using BrindleCove.Framework.Backend.TestGroups;

namespace BrindleCove.Framework.Content.RemoteValues;

/// <summary>The player's group in a test, as the remote values name it. The first answer holds for the whole run.</summary>
public sealed class FirebaseRemoteConfigTestProvider(FirebaseRemoteConfigWrapper remoteConfigWrapper) : ITestGroupProvider
{
    private readonly Dictionary<string, TestGroup> _cachedGroups = [];

    public TestGroup GetTestGroup(string keyPrefix)
    {
        if (!_cachedGroups.TryGetValue(keyPrefix, out var group))
        {
            var name = remoteConfigWrapper.GetString(ABTestConstants.GroupKeyOf(keyPrefix), nameof(TestGroup.X));
            group = TestGroupUtility.FromString(name, TestGroup.X);
            _cachedGroups.Add(keyPrefix, group);
        }
        return group;
    }
}
