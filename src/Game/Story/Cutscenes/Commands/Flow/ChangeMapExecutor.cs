using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Leads to another island. The scene goes on when the player sees it and has read its name.</summary>
public sealed class ChangeMapExecutor : CutsceneCommandExecutor, INonSkippableCommandExecutor
{
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;

    private string _mapIndex = "";

    public override void Execute() => _expeditionManager.StartChangeExpeditionPromise(_mapIndex).Then(() => _titleCard.WhenRead(Complete));

    /// <summary>Never asked for: skipping stops before it.</summary>
    public override void ExecuteSkipped() => Execute();

    protected override void Read(CutsceneCommandParameters parameters) => _mapIndex = parameters.GetOptionalParam(StepKey.MapIndex, "");
}
