using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.SoftReset;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Start;

namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>Sends the player back to the beginning, with what they get for it.</summary>
public sealed class CheatSoftDataReset : BaseCheat
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    public override string Icon => "refresh";
    public override void Prepare() { }

    public override void ApplyCheat() =>
        SoftReset.Write(_dataManager, nameof(CheatSoftDataReset),
            () => _quitHelper.RestartGame(nameof(CheatSoftDataReset), SceneNames.Welcome));
}

internal static class SoftReset
{
    /// <summary>Saves a new beginning. What the running services still write can't follow.</summary>
    /// <param name="data">The save.</param>
    /// <param name="source">Who asks for it.</param>
    /// <param name="done">Begins the game again.</param>
    public static void Write(DataManager data, string source, Action done)
    {
        SoftDataReset.Reset(data, SoftDataReset.GetResetRewards(data));
        SoftDataReset.SetResetFlag(data);
        data.SaveAndClose(_ =>
        {
            data.ForceDisableLocalSync.Add(source);
            data.ForceDisableCloudSync.Add(source);
            done();
        });
    }
}
