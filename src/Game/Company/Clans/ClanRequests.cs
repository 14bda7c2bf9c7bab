using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Services.ClanService;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Clans;

/// <summary>Requests to join: those of the player, and those of others to their clan.</summary>
internal sealed class ClanRequests(ClanHome home)
{
    private const int _maxJoinRequestCount = 5;

    public JoinRequestList OfClan { get; } = new(
        (callback, error) => home.Helper.GetClanJoinRequests(
            home.ClanText, WispDataConstants.WISPDATA_KEYWORD_COMMON, null, null, null, callback, error),
        item => new(item.request!) { Data = PlayerLook.Read(item.data) });

    /// <summary>Each with its clan.</summary>
    public JoinRequestList OfUser { get; } = new(
        (callback, error) => home.Helper.GetUserClanJoinRequests(true, callback, error),
        item => new(item.request!) { ClanData = ReadClan(item.data) });

    /// <summary>The first of too many is taken back.</summary>
    public void Send(int clanId, Action<ClanJoinRequest> callback, Action<ApiException> error)
    {
        if (OfUser.Items.Count < _maxJoinRequestCount) SendNow();
        else Close(OfUser.Items[0], ClanJoinRequestResponseStatus.cancelled, _ => SendNow(), e =>
        {
            // That clan has turned them down meanwhile.
            if (e.Says(ClanApiResponses.NoRequestFound)) SendNow();
            else error(e);
        });

        void SendNow() => home.Helper.SendClanJoinRequest(
            ClanHome.ToText(clanId), request => OfUser.Get(_ => callback(new(request)), useCachedData: false), e =>
        {
            // The answer to an earlier one got lost, and nobody here knows that it stands.
            if (e.Says(ClanApiResponses.AlreadyHaveRequest)) OfUser.Get(_ => error(e), useCachedData: false);
            else error(e);
        });
    }

    public void Close(
        ClanJoinRequest request, ClanJoinRequestResponseStatus status, Action<ClanJoinRequest> callback, Action<ApiException> error) =>
        home.Helper.UpdateClanJoinRequest(ClanHome.ToText(request.ClanId), ClanHome.ToText(request.Id), status, answer =>
        {
            OfClan.Drop(request.Id);
            if (request.ClanId == home.ClanId) callback(new(answer));
            else OfUser.Get(_ => callback(new(answer)), useCachedData: false);
        }, e =>
        {
            // Somebody else has answered it meanwhile
            if (e.Says(ClanApiResponses.NoRequestFound))
                foreach (var list in (JoinRequestList[])[OfClan, OfUser]) list.Drop(request.Id);
            error(e);
        });

    private static ClanData? ReadClan(object? data) =>
        data is JsonObject clan ? new ClanData(JsonSupport.LoadFromString<Clan>(clan.ToString())) : null;
}
