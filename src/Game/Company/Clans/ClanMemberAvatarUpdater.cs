using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Clans;

/// <summary>Whoever shows a member's face finds it where all faces are.</summary>
public sealed class ClanMemberAvatarUpdater : ClanService
{
    [Inject] private readonly IProfileManager _profileManager = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_profileManager, _clanManager];

    protected override IEnumerator InitializeManager()
    {
        foreach (var (userId, profile) in _clanManager.CachedMyClanMemberCommonData) Update(userId, profile);
        Listen<ClanMemberDataUpdateSignal>(signal => Update(signal.UserId, signal.CommonData));
        SetManagerReady();
        yield break;
    }

    private void Update(string userId, WispCommonData profile)
    {
        if (userId == "") return;
        _profileManager.UpdateAvatarInfo(userId, profile.AvatarId, profile.FacebookId, Timestamp.GetServerTimeInSeconds(), profile.LastGoldPassId);
    }
}
