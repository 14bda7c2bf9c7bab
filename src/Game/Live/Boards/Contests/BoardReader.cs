/*
 * Turns the rows of a backend board into TournamentMember values, ordered by rank, and sends the
 * player's points the other way. The backend helper is made anew at each call from the client that
 * is logged in at that moment, so a change of user needs no reset here. Without a client,
 * GetMembers and AddPoints throw at once and do not call failed.
 */
using BrindleCove.Framework.Backend.Boards;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Services.ScoreService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>Reads the boards and writes the player's points there.</summary>
public sealed class BoardReader
{
    public const int VisibleMembers = 40;

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly IProfileManager _profileManager = null!;

    /// <summary>What others see of the player.</summary>
    public TournamentMemberData OwnCard =>
        new(_profileManager.GetUsername(), _profileManager.GetFacebookId(), _profileManager.GetAvatarType());

    public void GetMembers(string leaderboardId, Action<TournamentMembers> callback, Action<Exception> failed) =>
        Helper.GetTopNUserAndMeFromLeaderboardAsync(leaderboardId, VisibleMembers, ignoreStatus: true, answer =>
        {
            var members = answer.Values.Select(Read).OrderBy(member => member.Rank).ToList();
            // The profile manager learns of these avatars before the callback runs, so whoever
            // draws the list then can already ask it for them.
            foreach (var (userId, _, _, _, card) in members)
                _profileManager.UpdateAvatarInfo(userId, card.AvatarId, card.FacebookId, Timestamp.GetServerTimeInSeconds(), 0);
            callback(new(members));
        }, failed);

    /// <inheritdoc cref="LeaderboardsHelper.UpdateLeaderboardsMemberAsync"/>
    /// <param name="callback">Told all their points.</param>
    public void AddPoints(string leaderboardId, int points, int total, Action<int> callback, Action<Exception> failed) =>
        Helper.UpdateLeaderboardsMemberAsync(
            leaderboardId, points, OwnCard.Write(), answer => callback(answer.scr.ParseOrDefault()), failed, total);

    public bool IsSelf(string userId) => userId == _userManager.GetWispAppUID();

    private LeaderboardsHelper Helper => new(_userManager.client ?? throw new InvalidOperationException("Nobody is logged in"));

    private TournamentMember Read(UserLeaderboard entry)
    {
        var userId = entry.id ?? entry.appuid ?? "";
        // Backend ranks start at 0 and the game's at 1, so "0" becomes 1; Standings can then use 0
        // for unknown. The player's own row takes its card from the profile, not from the tag
        // stored with the board, which may be older.
        return new(userId, entry.scr.ParseOrDefault(), entry.join.ParseOrDefault(), entry.rank.ParseOrDefault() + 1,
            IsSelf(userId) ? OwnCard : TournamentMemberData.Read(entry.tag));
    }
}
