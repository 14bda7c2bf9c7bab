using BrindleCove.Game.Map.Wildlife;

namespace BrindleCove.Tools.Cheats.Entries.Maps;

/// <summary>Has the animals that have gone come back the next time an island is opened.</summary>
public sealed class CheatWildLife : BaseCheat
{
    [Inject] private readonly WildLifeManager _wildLifeManager = null!;

    public override string Icon => "task-animal";
    public override void Prepare() => this.SetButtonArgument("Clear Data", _wildLifeManager.ClearAllData);
    public override void ApplyCheat() { }
}
