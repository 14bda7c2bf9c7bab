using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Profile;

/// <summary>What the game has learned about the faces of players since it started.</summary>
internal sealed class AvatarRegistry
{
    private readonly Dictionary<string, AvatarInfo> _userAvatarInfos = new(StringComparer.Ordinal);

    public AvatarInfo Get(string userId) => _userAvatarInfos.GetValueOrDefault(userId);

    /// <summary>False if that is known already, or older than what is known.</summary>
    /// <inheritdoc cref="IProfileManager.UpdateAvatarInfo"/>
    public bool Update(string userId, int avatarId, string? facebookId, long updateTime, int lastGoldPassId)
    {
        var known = Get(userId);
        var news = new AvatarInfo(avatarId, facebookId, updateTime, lastGoldPassId >= 1 ? lastGoldPassId : known.LastGoldPassId);
        if (news == known with { UpdateTime = updateTime }) return false;
        if (Math.Min(known.UpdateTime, Timestamp.GetServerTimeInSeconds()) > updateTime) return false; // the clock may have been set back
        _userAvatarInfos[userId] = news;
        return true;
    }
}
