using BrindleCove.Framework.Core.State;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Core.Files;

/// <summary>Tells the player that the disk is full. A tap beside it ends the game.</summary>
public sealed class DiskFullPopup : BrcBasePopup
{
    [Inject] private readonly QuitHelper _quitHelper = null!;

    static DiskFullPopup() => ProcessState.Reset += () => IsFired = false;

    /// <summary>It has been asked for in this process, and once is enough.</summary>
    public static bool IsFired { get; internal set; }

    public override void OnOutsideClick() => _quitHelper.QuitGame(nameof(DiskFullPopup));

    protected override void OnStart() =>
        LogManager.sendLogErrorEvent("Disk full popup opened with reason: " + ((DiskFullPopupData)Data).ErrorType);
}
