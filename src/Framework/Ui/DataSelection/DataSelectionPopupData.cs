using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Conflicts;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.DataSelection;

/// <summary>Two copies of the save, of which the player keeps one.</summary>
/// <param name="dataLocal">This device's records by keyword.</param>
/// <param name="dataRemote">The server's.</param>
public abstract class DataSelectionPopupDataBase(
    IReadOnlyDictionary<string, SerializableData> dataLocal, IReadOnlyDictionary<string, SerializableData> dataRemote)
    : PopupData(nameof(DataSelectionPopup))
{
    public IReadOnlyDictionary<string, SerializableData> dataLocal { get; } = dataLocal;
    public IReadOnlyDictionary<string, SerializableData> dataRemote { get; } = dataRemote;
}

/// <summary>The server has answered, and the copies disagree. The game may have begun by then.</summary>
public sealed class LoadDataSelectionPopupData(
    IReadOnlyDictionary<string, SerializableData> dataLocal, IReadOnlyDictionary<string, SerializableData> dataRemote,
    DataSelectionResult chooseFunction)
    : DataSelectionPopupDataBase(dataLocal, dataRemote)
{
    public DataSelectionResult chooseFunction { get; } = chooseFunction;
}

/// <summary>What becomes of the two players when an account is linked. The names are parts of text keys.</summary>
public enum SelectionPopUpTypes
{
    Switch = 0,
    Merge = 1,
    OnlyLocalMerge = 2,
}

/// <summary>The account that the player has signed in to leads to another game.</summary>
/// <param name="chooseFunction">Gets true to keep this device's data, false for those of the account.</param>
/// <param name="cancelFunction">Called when it closes without a choice.</param>
public sealed class UserSelectionPopupData(
    IReadOnlyDictionary<string, SerializableData> dataLocal, IReadOnlyDictionary<string, SerializableData> dataRemote,
    VendorType vt, SelectionPopUpTypes type, Action<bool> chooseFunction, Action? cancelFunction)
    : DataSelectionPopupDataBase(dataLocal, dataRemote)
{
    public VendorType vt { get; } = vt;
    public SelectionPopUpTypes type { get; } = type;
    public Action<bool> chooseFunction { get; } = chooseFunction;
    public Action? cancelFunction { get; } = cancelFunction;

    /// <summary>This device's game can be opened again later.</summary>
    public bool IsLocalSafe { get; init; }
}
