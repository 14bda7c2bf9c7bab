using BrindleCove.Framework.Data;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Company.Clans.Help;

/// <summary>The energy for helping and for having been helped: once for each request, however often the backend says so.</summary>
internal sealed class HelpRewards(ClanPayments payments, ExchangeManagerWrapper exchangeManagerWrapper, HelpNotices notices)
{
    private const int NoteSpareSeconds = 3_600;

    public static ExchangeData Energy(int amount) => new(ExchangeType.Score, ScoreType.Energy, amount);

    /// <summary>False: they have had it already, or can't take it now. The next look tries again.</summary>
    public bool PayHelper(ActiveClanCounter request, int amount) =>
        !payments.IsPaid(request.Id) && Pay(request, amount, VelLogConstants.CLAN_ENERGY_HELPED);

    /// <summary>False: they can't take it now. Try again at the next look.</summary>
    public bool PayAsker(ActiveClanCounter request, int amount)
    {
        if (payments.IsPaid(request.Id)) return true;
        if (!Pay(request, amount, VelLogConstants.CLAN_ENERGY_CLAIMED)) return false;
        LogManager.LogAction(VelLogConstants.CLAN_ENERGY_CLAIMED, 0, new Dictionary<string, object?> { ["CounterId"] = request.Id });
        notices.RemoveFor(request.Id);
        return true;
    }

    private bool Pay(ActiveClanCounter request, int amount, int reason)
    {
        if (!exchangeManagerWrapper.ProcessAtomic(Energy(amount), reason)) return false;

        // For as long as it stands in all: by a wrong clock nothing of that may be left, and it would be paid once more.
        payments.NotePaid(request.Id, request.ExpirationTime - request.StartDate + NoteSpareSeconds);
        return true;
    }
}
