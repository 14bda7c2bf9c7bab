using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Conflicts;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.DataSelection;

/// <summary>Brings questions about the save before the player as soon as a screen is there for them.</summary>
public sealed class DataSelectionController : Component, IDataSelectionController, IInitializable
{
    private const string ConflictSource = "DataSelectionController.OnAppUserIdConflict";
    private const string ReplacedSource = "DataSelectionController.OnDataReplaced";
    private const string ConflictTexts = "ui.popup.confirmation.appuid.conflict.";
    private const string ReplacedTexts = "ui.popup.confirmation.data.replaced.";

    private readonly string[] _allowedScenes = [SceneNames.Preloader, SceneNames.Main];

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly FreshStart _freshStart = null!;

    private readonly KeyCounter _locks = new();

    public void Initialize() => Listen<AppUserIdConflictSignal>(OnAppUserIdConflict);

    /// <summary>Holds the questions back.</summary>
    public void Lock(string key) => _locks.AddLock(key);
    public void Unlock(string key) => _locks.RemoveLock(key);

    public bool CanShowConflict() => _popupManager.IsReady() && _allowedScenes.Contains(Scenes.Active.Name) && _locks.IsOpen();

    public void DataSelection(
        IReadOnlyDictionary<string, SerializableData> current, IReadOnlyDictionary<string, SerializableData> cloud,
        DataSelectionResult result)
    {
        var isAnswered = false;
        var question = new LoadDataSelectionPopupData(current, cloud, (isLocal, done) =>
        {
            isAnswered = true;
            result(isLocal, done);
        })
        { ComesByItself = true };
        question.Callback = () =>
        {
            if (!isAnswered && this.IsAlive()) StartRoutine(AskAgain(question));
        };
        WhenPossible(() => _popupManager.ShowOrQueue(question)); // they may be choosing between accounts, in the same window
    }

    public void OnDataReplaced() => WhenPossible(() => _freshStart.Begin(ReplacedSource, ReplacedTexts));

    private void OnAppUserIdConflict(AppUserIdConflictSignal signal)
    {
        LogManager.sendLogErrorEvent(
            "AppUserId conflict. Check Details!", LogPriority.HIGH, nameof(DataSelectionController), nameof(OnAppUserIdConflict),
            new Dictionary<string, object?> { ["oldAppUserId"] = signal.OldUserId, ["newAppUserId"] = signal.NewUserId });
        WhenPossible(() => _freshStart.Begin(ConflictSource, ConflictTexts));
    }

    /// <summary>A journey closes all windows, this one as well. Without an answer the save would never reach the cloud.</summary>
    private IEnumerator AskAgain(LoadDataSelectionPopupData question)
    {
        yield return null;
        yield return WaitScene(() => _popupManager.Queue(question));
    }

    private void WhenPossible(Action action) => StartRoutine(WaitScene(action));

    /// <summary>What follows may need a <see cref="ConfirmationPopup"/>, and must not find one that asks something else.</summary>
    private IEnumerator WaitScene(Action action)
    {
        while (!CanShowConflict() || _popupManager.IsOpen<ConfirmationPopup>()) yield return null;
        action();
    }
}
