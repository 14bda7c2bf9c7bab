using BrindleCove.Game.Map.Wildlife;

namespace BrindleCove.Tools.Cheats.Entries.Maps;

/// <summary>Brings back the animals that have gone.</summary>
public sealed class CheatWildLife : BaseCheat
{
    [Inject] private readonly WildLifeManager _wildLifeManager = null!;

    public override string Icon => "task-animal";
    public override void Prepare() => this.SetButtonArgument("Clear Data", _wildLifeManager.ClearAllData);
    public override void ApplyCheat() { }
}
