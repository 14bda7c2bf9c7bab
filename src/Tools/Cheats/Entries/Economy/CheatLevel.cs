using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Tools.Cheats.Entries.Economy;

/// <summary>Another level, without a celebration.</summary>
public sealed class CheatLevel : BaseCheat
{
    private const string Level = "Level";

    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public CheatLevel() => this.MarkAsStarred();

    public override string Icon => "star";
    public override void Prepare() => this.SetIntArgument(Level, _levelManager.GetLevel());

    public override void ApplyCheat()
    {
        _signalBus.Fire(new LevelCheatStartedSignal());
        if (this.GetIntArgument(Level) is { } level) _levelManager.SetLevel(level);
        _signalBus.Fire(new LevelCheatFinishedSignal());
    }
}
