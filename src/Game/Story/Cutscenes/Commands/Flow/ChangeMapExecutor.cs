using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Expeditions;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Leads to another island. The scene goes on when the player sees it.</summary>
public sealed class ChangeMapExecutor : CutsceneCommandExecutor, INonSkippableCommandExecutor
{
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;

    private string _mapIndex = "";

    public override void Execute() => _expeditionManager.StartChangeExpeditionPromise(_mapIndex).Then(Complete);

    /// <summary>Never asked for: skipping stops before it.</summary>
    public override void ExecuteSkipped() => Execute();

    protected override void Read(KeyValueParameters parameters) => _mapIndex = parameters.GetOptionalParam("MapIndex", "");
}
