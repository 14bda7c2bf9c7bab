using System.Collections;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.SceneObjects;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Program.State;

/// <summary>
/// Watches the disk reserve. When a write needs some of it the player is told; when half of it is gone, nothing more is
/// written, so that the save on the disk stays whole. Whoever makes room is saved again, even if they make it only before they
/// quit or start again.
/// </summary>
public sealed class DiskFullListener : Component, IDisposable
{
    private const string SaveLock = "DiskFull";
    private const float SecondsBetweenReminders = 120;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    public void Dispose()
    {
        DiskUtils.OnNumberOfBlockChanged -= DiskUtilsOnOnNumberOfBlockChanged;
        Scenes.ActiveChanged -= OnActiveSceneChanged;
        ResumeSaving(); // the save itself is written after this
        DiskFullPopup.IsFired = false; // a restart takes the window away without closing it
    }

    protected override void OnStart()
    {
        FillReserveOrTell("Buffer file cannot allocated");
        DiskUtils.OnNumberOfBlockChanged += DiskUtilsOnOnNumberOfBlockChanged;
        Scenes.ActiveChanged += OnActiveSceneChanged;
        StartRoutine(RemindOften());
        _quitHelper.TriggerBeforeQuitActions += () => ResumeSaving();
    }

    /// <summary>Who plays on although nothing is saved must not forget it.</summary>
    private IEnumerator RemindOften()
    {
        while (true)
        {
            yield return Wait.RealSeconds(SecondsBetweenReminders);
            if (!ResumeSaving()) ShowErrorPopup(DiskFullPopupData.Type.AllocationError);
        }
    }

    private void DiskUtilsOnOnNumberOfBlockChanged(int count)
    {
        if (count == DiskUtils.DefaultBlockCount) return;
        // The write that needed the block is still going on; it may end.
        if (count <= DiskUtils.DefaultBlockCount / 2) this.CallEndOfFrame(StopSaving);
        ShowErrorPopup(DiskFullPopupData.Type.BufferUsed);
    }

    /// <summary>Who quits needs no whole reserve any more, but what they did last still has to be written.</summary>
    private void OnActiveSceneChanged(Scene from, Scene to)
    {
        if (!DiskFullPopup.IsFired && !_quitHelper.IsQuitting) FillReserveOrTell("Buffer file cannot allocated on scene change");
    }

    private void FillReserveOrTell(string mistake)
    {
        if (TryFillReserve()) return;
        App.Log(LogKind.Error, mistake);
        StopSaving();
        ShowErrorPopup(DiskFullPopupData.Type.AllocationError);
    }

    /// <returns>False: there is still no room, and nothing is saved.</returns>
    private bool ResumeSaving() => JsonSupport.EnableWrite || TryFillReserve();

    /// <returns>False: there is no room for it.</returns>
    private bool TryFillReserve()
    {
        if (!DiskUtils.AllocateBufferFile()) return false;
        _dataManager.ForceDisableLocalSync.Remove(SaveLock);
        JsonSupport.EnableWrite = true;
        return true;
    }

    private void StopSaving()
    {
        _dataManager.ForceDisableLocalSync.Add(SaveLock);
        JsonSupport.EnableWrite = false;
    }

    private void ShowErrorPopup(DiskFullPopupData.Type type)
    {
        if (DiskFullPopup.IsFired) return;
        DiskFullPopup.IsFired = true;
        this.CallAfterNFrame(1, () =>
        {
            _popupManager.UpdatePopupCanvas(true);
            if (_popupManager.Show(new DiskFullPopupData(type)) == null) DiskFullPopup.IsFired = false; // the next reason tells them
        });
    }
}
