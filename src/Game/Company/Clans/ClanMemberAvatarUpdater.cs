/*
 * Keeps the profile manager informed of what clan members look like. At the start it goes once
 * through the looks that the clan manager has cached, and after that each
 * ClanMemberDataUpdateSignal brings one more. A join message from somebody who isn't in that cache
 * makes it ask the clan for its members anew.
 */
using System.Collections;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Profile;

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
        Listen<ClanMessageArrivedSignal>(GreetNewcomers);
        SetManagerReady();
        yield break;
    }

    /// <summary>Of somebody who has just come nothing is known yet.</summary>
    private void GreetNewcomers(ClanMessageArrivedSignal signal)
    {
        var newcomers = signal.Messages.Select(letter => letter.Message).OfType<WispClanChatMessage>()
            .Where(line => line.chatMessageType == ClanChatMessageTypes.Join && line.id != null);
        // Cached data would lack the newcomer again, so it is passed over. One request serves the
        // whole batch, and its answer isn't used here: looks come in by signal.
        if (newcomers.Any(line => !_clanManager.CachedMyClanMemberCommonData.ContainsKey(line.id!)))
            _clanManager.GetMyClanMembers(useCachedData: false, _ => { }, _ => { });
    }

    private void Update(string userId, WispCommonData profile)
    {
        if (userId != "") _profileManager.NoteLook(userId, profile);
    }
}
