using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Expeditions;

/// <summary>Sets right, at each start, what the game left half done or what happened while it was closed.</summary>
public sealed class ExpeditionRepair
{
    [Inject] private readonly ExpeditionLog _log = null!;
    [Inject] private readonly ExpeditionProgress _progress = null!;
    [Inject] private readonly CutsceneMaps _cutsceneMaps = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    /// <summary>
    /// Of the islands on the journey, only the farthest that was visited is still played. Those before it are completed, and may close
    /// after a while; the very first one closes at once.
    /// </summary>
    public void FixStates()
    {
        foreach (var model in _log.InOrder(model => model.State == ExpeditionState.Playing).SkipLast(1))
        {
            if (MapTypeHelper.IsTutorialMap(model.MapIndex)) _progress.Finish(model.MapIndex);
            else _progress.Complete(model.MapIndex, informPlayer: false);
        }

        var models = _log.InOrder(_ => true);
        for (var i = 0; i < models.Count; i++) Fix(models[i], models.ElementAtOrDefault(i + 1));
    }

    /// <summary>What the scenes so far should have opened.</summary>
    public List<string> FindMissedOpenings() =>
        [.. _cutsceneMaps.OfReachedQuests().SelectMany(CutsceneMaps.ActivatedBy).Distinct().Where(map => _log.Find(map) == null)];

    /// <summary>The last place to which a scene was leading and the player never got: those before lie on the way.</summary>
    public string? FindMissedJourney() =>
        _cutsceneMaps.OfReachedQuests().SelectMany(CutsceneMaps.VisitedBy)
            .LastOrDefault(map => _log.StateOf(map) <= ExpeditionState.Activated);

    private void Fix(ExpeditionModel model, ExpeditionModel? next)
    {
        if (model.State != ExpeditionState.Completed) return;

        if (next is not { State: >= ExpeditionState.Playing }) (model.State, model.CompletedAt) = (ExpeditionState.Playing, 0);
        else if (ExpeditionKeys.ClosingSeconds(_configurationManager) is { } seconds
            && model.CompletedAt + (long)seconds <= Timestamp.GetServerTimeInSeconds())
            _progress.Finish(model.MapIndex);
    }
}
