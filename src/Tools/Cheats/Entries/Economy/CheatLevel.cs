using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using static System.FormattableString;

namespace BrindleCove.Tools.Cheats.Entries.Economy;

/// <summary>Another level, without a celebration.</summary>
public sealed class CheatLevel : BaseCheat
{
    private const string Level = "Level";

    /// <summary>Far above it the experience can't be counted any more, and the game would look for the next level for ever.</summary>
    private const int HighestLevel = 10_000;

    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly ExperienceManager _experienceManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public CheatLevel() => this.MarkAsStarred();

    public override string Icon => "star";
    public override void Prepare() => this.SetIntArgument(Level, _levelManager.GetLevel());

    /// <exception cref="ArgumentException">There is no such level.</exception>
    public override void ApplyCheat()
    {
        var wanted = this.GetIntArgument(Level);
        if (wanted is < 1 or > HighestLevel) throw new ArgumentException(Invariant($"There is no level {wanted}"));
        _signalBus.Fire(new LevelCheatStartedSignal());
        try
        {
            if (wanted is { } level) Begin(level);
        }
        finally
        {
            _signalBus.Fire(new LevelCheatFinishedSignal()); // until then no level is celebrated
        }
    }

    /// <summary>With the experience of a higher one, the next bit of it would lead the player straight back.</summary>
    private void Begin(int level)
    {
        _levelManager.SetLevel(level);
        var start = _experienceManager.GetExperienceTargetForLevel(level - 1);
        var end = _experienceManager.GetExperienceTargetForLevel(level);
        var experience = _inventoryManager.GetValue(ExchangeType.Score, ScoreType.Experience);
        if (experience < start || experience >= end) _inventoryManager.SetValue(ExchangeType.Score, ScoreType.Experience, start);
    }
}
