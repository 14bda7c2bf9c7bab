using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>
/// Switches saving off while a scene is between two states, and on again. Whatever the scene forgets is switched on at its end.
/// </summary>
public sealed class SaveStateExecutor : InstantCommandExecutor
{
    public const string LOCK_KEY = "SaveStateExecutor";

    [Inject] private readonly DataManager _dataManager = null!;

    private bool _enableSave;

    protected override void Run()
    {
        if (_enableSave)
        {
            Release(_dataManager);
            return;
        }

        _dataManager.ForceDisableLocalSync.Add(LOCK_KEY);
        _dataManager.ForceDisableCloudSync.Add(LOCK_KEY);
    }

    internal static void Release(DataManager dataManager)
    {
        dataManager.ForceDisableLocalSync.Remove(LOCK_KEY);
        dataManager.ForceDisableCloudSync.Remove(LOCK_KEY);
    }

    protected override void Read(CutsceneCommandParameters parameters) => _enableSave = parameters.GetBoolParam(StepKey.EnableSave);
}
