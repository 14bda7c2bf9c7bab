namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>A command that has begun. It ends when it says so, and at the latest when it should have long ago.</summary>
internal sealed class RunningCommand(CutsceneCommandInfo info)
{
    /// <summary>Seconds after which a command that should end by itself is given up.</summary>
    private const float Patience = 60;

    private readonly Promise _over = new();
    private ICutsceneCommandExecutor? _executor;
    private Tweener? _timer;

    public CutsceneCommandInfo Info => info;
    public bool IsChoice => info.CommandName == CutsceneCommands.Choice;

    /// <summary>The player has taken another choice. This one is over only when the scene is.</summary>
    public bool IsPassedOver { get; set; }

    /// <param name="executor">Carries it out.</param>
    /// <param name="isSkipped">The player is skipping.</param>
    /// <param name="owner">When it is gone, nobody waits any more.</param>
    public void Begin(ICutsceneCommandExecutor executor, bool isSkipped, object owner)
    {
        _executor = executor;
        executor.Init(info).Then(End);
        if (executor is not IPatientCommandExecutor)
        {
            var seconds = Patience + info.Parameters.GetOptionalFloatParam(StepKey.Duration, 0);
            _timer = Tween.Delay(seconds * Math.Max(1, Time.Scale), GiveUp).On(owner); // some take as long in a game that runs faster
        }

        if (isSkipped) executor.ExecuteSkipped();
        else executor.Execute();
    }

    public void WhenOver(Action next) => _over.Then(next);

    /// <summary>Counts it as done, whatever became of it.</summary>
    public void End()
    {
        _timer?.Kill();
        _over.Resolve();
    }

    public void Skip()
    {
        try
        {
            _executor?.Skip();
        }
        catch (Exception error)
        {
            Report(error.Message);
            End();
        }
    }

    public void Report(string reason) => LogManager.sendLogErrorEvent(
        "A command of a cutscene failed", LogPriority.HIGH, nameof(CutscenePlayer), info.CommandName,
        new Dictionary<string, object?> { ["Command"] = info.ToString(), ["Reason"] = reason });

    private void GiveUp()
    {
        Report("It doesn't end");
        Skip();
        End();
    }
}
