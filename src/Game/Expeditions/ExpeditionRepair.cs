using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Expeditions;

/// <summary>Sets right, at each start, what the game left half done or what happened while it was closed.</summary>
internal sealed class ExpeditionRepair(
    ExpeditionLog log, IExpeditionManager expeditions, CutsceneMaps cutsceneMaps, MapLoadManager mapLoadManager, ConfigurationManager configuration)
{
    /// <summary>One map is played at a time; a completed one may close after a while, unless there is nothing after it.</summary>
    public void FixStates()
    {
        foreach (var model in log.InOrder(model => model.State == ExpeditionState.Playing).SkipLast(1))
        {
            if (MapTypeHelper.IsTutorialMap(model.MapIndex)) expeditions.FinishExpedition(model.MapIndex);
            else expeditions.CompleteExpedition(model.MapIndex, informPlayer: false);
        }

        var models = log.InOrder(_ => true);
        for (var i = 0; i < models.Count; i++) Fix(models[i], models.ElementAtOrDefault(i + 1));
    }

    /// <summary>
    /// Opens what the scenes so far have opened. Gives back where the last of them was leading, if the player never got
    /// there: the places before lie on the way.
    /// </summary>
    public string? FindMissedJourney()
    {
        string? destination = null;
        foreach (var cutscene in cutsceneMaps.OfReachedQuests())
        {
            foreach (var map in CutsceneMaps.ActivatedBy(cutscene).Where(map => log.Find(map) == null)) expeditions.ActivateExpedition(map);
            destination = CutsceneMaps.VisitedBy(cutscene).LastOrDefault(map => log.StateOf(map) <= ExpeditionState.Activated) ?? destination;
        }

        return destination;
    }

    private void Fix(ExpeditionModel model, ExpeditionModel? next)
    {
        if (model.State == ExpeditionState.Finished && mapLoadManager.GetActiveMapIndex() == model.MapIndex)
            expeditions.StartChangeExpedition(MapTypeHelper.BaseMapIndex);
        if (model.State != ExpeditionState.Completed) return;

        if (next is not { State: >= ExpeditionState.Playing }) (model.State, model.CompletedAt) = (ExpeditionState.Playing, 0);
        else if (ExpeditionKeys.ClosingSeconds(configuration) is { } seconds && model.CompletedAt + (long)seconds <= Timestamp.GetServerTimeInSeconds())
            expeditions.FinishExpedition(model.MapIndex);
    }
}
