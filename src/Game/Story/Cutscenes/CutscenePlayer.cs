using BrindleCove.Framework.Ui.Locks;

namespace BrindleCove.Game.Story.Cutscenes;

/// <summary>
/// Plays one scene at a time. A command begins when all that it requires is over, so that several may run side by side. One that
/// fails counts as done: the scene must come to its end, or the map stays locked.
/// </summary>
public sealed class CutscenePlayer : Component, ICutscenePlayer
{
    [Inject] private readonly Container _container = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly List<RunningCommand> _running = [];
    private readonly HashSet<int> _begun = [];
    private readonly HashSet<int> _completed = [];
    private Dictionary<int, CutsceneCommandInfo> _commands = [];
    private CutsceneInfo? _cutsceneInfo;
    private Promise? _promise;
    private bool _skipCutscenes;
    private bool _terminating;

    /// <summary>Commands that are about to begin: a branch that ends at once mustn't end the scene before its neighbour begins.</summary>
    private int _waitingCount;

    public StringLockBin SkipLockBin { get; } = new();

    /// <summary>Begins at once, without regard to a scene that is still being played.</summary>
    /// <exception cref="ArgumentException">Two commands have one id, or there is none to begin with.</exception>
    public Promise PlayCutscene(CutsceneInfo info)
    {
        var commands = info.Data.ToDictionary(command => command.Id);
        var start = info.GetStarterCommandInfo()
            ?? throw new ArgumentException($"The cutscene \"{info.Name}\" has no \"{CutsceneCommands.Start}\"");
        _begun.Clear();
        _completed.Clear();
        _running.Clear();
        _waitingCount = 0;
        (_commands, _cutsceneInfo, _skipCutscenes, _terminating) = (commands, info, false, false);
        var promise = _promise = new Promise();

        LogManager.LogAction(LogConstants.CUTSCENE_START, info.Data[0].Id, ExtraOf(info));
        Tell(new CutscenePlayStartedSignal(info));
        StartCommand(start);
        return promise;
    }

    public bool IsPlaying() => _promise is { IsPending: true };
    public bool IsSkipping() => _skipCutscenes;
    public bool IsCommandReady(CutsceneCommandInfo command) => command.Requirements.TrueForAll(_completed.Contains);
    public List<CutsceneCommandInfo> GetPlayingCutsceneCommands() => _running.ConvertAll(command => command.Info);
    public List<CutsceneCommandInfo> GetFinishedCutsceneCommands() => [.. _completed.Select(id => _commands[id])];

    /// <summary>A new one for each command.</summary>
    public ICutsceneCommandExecutor GetCommandExecutor(string commandName) =>
        (ICutsceneCommandExecutor)_container.New(CutsceneCommands.ExecutorOf(commandName));

    public bool CanSkip() =>
        !SkipLockBin.IsLocked()
        && !_running.Exists(command => !command.IsPassedOver && CutsceneCommands.IsNonSkippable(command.Info.CommandName));

    public void Skip()
    {
        if (!IsPlaying()) return;
        var info = _cutsceneInfo!;
        _skipCutscenes = true;
        foreach (var command in _running.FindAll(command => !command.IsPassedOver))
            if (_running.Contains(command)) command.Skip(); // the one before may have ended the scene, and the next one has begun
        LogManager.LogAction(LogConstants.CUTSCENE_SKIP, 0, ExtraOf(info));
        Tell(new CutsceneSkipStartedSignal(info));
    }

    private void StartCommand(CutsceneCommandInfo info)
    {
        if (info.CommandName == CutsceneCommands.End)
        {
            Finish();
            return;
        }

        var command = new RunningCommand(info);
        _running.Add(command);
        Tell(new CutsceneCommandExecutorStartedSignal(info));
        command.WhenOver(() => OnCompleted(command));
        try
        {
            command.Begin(GetCommandExecutor(info.CommandName), _skipCutscenes, this);
        }
        catch (Exception error)
        {
            command.Report(error.Message);
            command.End();
        }
    }

    private void OnCompleted(RunningCommand command)
    {
        // What ends after its scene concerns nobody.
        if (_terminating || !_running.Contains(command)) return;
        Tell(new CutsceneCommandExecutorFinishedSignal(command.Info));
        _completed.Add(command.Info.Id);
        _running.Remove(command);
        if (command.IsChoice) foreach (var other in _running.Where(other => other.IsChoice)) other.IsPassedOver = true;
        var next = FindNext(command);
        if (_skipCutscenes && next.Exists(info => CutsceneCommands.IsNonSkippable(info.CommandName)))
        {
            _skipCutscenes = false;
            Tell(new CutsceneSkipStoppedSignal(_cutsceneInfo!));
        }

        StartAll([.. next.Where(info => IsCommandReady(info) && _begun.Add(info.Id))]);
        if (_running.TrueForAll(other => other.IsPassedOver) && _waitingCount == 0 && !_terminating) Strand(command);
    }

    private void StartAll(List<CutsceneCommandInfo> commands)
    {
        var promise = _promise;
        _waitingCount += commands.Count;
        foreach (var info in commands)
        {
            _waitingCount--;
            StartCommand(info);
            if (_terminating || promise != _promise) return; // the scene is over, and perhaps the next one has begun
        }
    }

    private List<CutsceneCommandInfo> FindNext(RunningCommand command)
    {
        foreach (var id in command.Info.NextCommands.Where(id => !_commands.ContainsKey(id)))
            command.Report($"There is no command {id} to follow it");
        return [.. command.Info.NextCommands.Where(_commands.ContainsKey).Select(id => _commands[id])];
    }

    /// <summary>Nothing goes on, and nothing will: the scene has lost its way to the end.</summary>
    private void Strand(RunningCommand last)
    {
        last.Report("Nothing follows it");
        Finish();
    }

    private void Finish()
    {
        if (_terminating) return;
        _terminating = true;
        foreach (var command in _running.ToArray()) command.Skip();
        var promise = _promise!;
        Tell(new CutscenePlayFinishedSignal(_cutsceneInfo!, _skipCutscenes));
        promise.Resolve();
    }

    /// <summary>Whoever fails at hearing of it mustn't keep the scene from its end, or the map locked.</summary>
    private void Tell<T>(T signal) where T : notnull
    {
        try
        {
            _signalBus.Fire(signal);
        }
        catch (Exception error)
        {
            LogManager.sendLogErrorEvent(
                "Somebody failed at hearing of a cutscene", LogPriority.HIGH, nameof(CutscenePlayer), typeof(T).Name,
                new Dictionary<string, object?>(error.GetExtra()) { ["Cutscene"] = _cutsceneInfo!.Name });
        }
    }

    private static Dictionary<string, object?> ExtraOf(CutsceneInfo info) => new() { ["CutsceneName"] = info.Name };
}
