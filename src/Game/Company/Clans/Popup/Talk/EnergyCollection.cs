using BrindleCove.Framework.Objectives.Quests;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>The player takes the energy for which they have asked: at its row in the chat, or where they asked.</summary>
public sealed class EnergyCollection
{
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly ClanErrorHandler _errorHandler = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;

    /// <param name="place">The energy flies off from here ..</param>
    /// <param name="view">.. if this is still there.</param>
    /// <param name="answered">Told in any case.</param>
    public void Collect(ActiveClanCounter request, Vector3 place, Component view, Action answered) =>
        _clanHelpManager.AcceptEnergyRequest(request, energy =>
        {
            answered();
            if (view.IsAlive()) _flyingRewards.OnlyShow([energy], place);
        }, () =>
        {
            answered();
            if (request.Phase == QuestStateType.New) TellWhyNot(); // else it comes by itself
        });

    private void TellWhyNot()
    {
        if (_clanManager.FindObstacle() is { } obstacle) _errorHandler.Handle(obstacle);
        else _errorHandler.Handle(new InvalidOperationException("Energy not collected"));
    }
}
