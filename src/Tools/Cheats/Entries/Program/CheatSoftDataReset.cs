using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>Sends the player back to the beginning, with what they get for it.</summary>
public sealed class CheatSoftDataReset : BaseCheat
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    public override string Icon => "refresh";
    public override void Prepare() { }

    public override void ApplyCheat() =>
        SoftReset.Write(_dataManager, () => _quitHelper.RestartGame(nameof(CheatSoftDataReset)));
}
