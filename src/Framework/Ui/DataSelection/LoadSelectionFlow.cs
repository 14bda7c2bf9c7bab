/*
 * Carries out the choice between this device's save and the server's. Begin works out whether
 * another device saved last, and has to run before a choice, since the log entries carry its
 * result. Either choice first asks back through the popup, and only the player's consent leads to
 * Apply, which passes the answer to the data's chooseFunction. Taking the server's save then ends
 * this run through FreshStart.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Loading;

namespace BrindleCove.Framework.Ui.DataSelection;

/// <summary>This device and the server hold different saves. The game goes on only with one of them.</summary>
internal sealed class LoadSelectionFlow(
    DataSelectionPopup popup, LoadDataSelectionPopupData data, UserManager userManager, FreshStart freshStart) : ISelectionFlow
{
    private const string Source = "DataSelectionPopup.RemoteChoose";

    private int _isDifferentDevice;

    public string TitleKey => "ui.popup.dataselection.load.title";
    public string DescriptionKey => "ui.popup.dataselection.load.description";
    public string RemoteKey => "ui.popup.dataselection.remote";
    public string[] Replacements => [];
    public bool CanClose => false;

    public void Begin()
    {
        var device = (data.dataRemote.GetValueOrDefault(WispDataConstants.WISPDATA_KEYWORD_APPINFO) as WispAppInfoData)?.LastDevice;
        // A missing record or an empty device name counts as 0, the same as this device's own ID.
        _isDifferentDevice = !string.IsNullOrEmpty(device) && device != userManager.GetUserDeviceID() ? 1 : 0;
        LogManager.LogAction(LogConstants.DATA_SELECTION_POPUP_OPEN, _isDifferentDevice);
    }

    public void ChooseLocal() => popup.AskBack("merge.choose.device", [], () =>
    {
        LogManager.LogAction(LogConstants.DATA_SELECTION_POPUP_LOCAL, _isDifferentDevice);
        Apply(true, () => { });
    });

    public void ChooseRemote() => popup.AskBack("switch.choose.remote", [], () =>
    {
        LogManager.LogAction(LogConstants.DATA_SELECTION_POPUP_CLOUD, _isDifferentDevice);
        Apply(false, () => freshStart.Begin(Source, QuestionTexts.Connection)); // nothing is saved any more
    });

    public void Cancel() { }
    public void End() { } // whoever asked asks again

    private void Apply(bool isLocal, Action next)
    {
        // The panel stays until chooseFunction calls back. The next step comes last, when window
        // and panel are gone, because it may restart the game or open another popup.
        LoadingPanel.Show();
        data.chooseFunction(isLocal, () =>
        {
            popup.CloseIfOpen();
            LoadingPanel.Hide();
            next();
        });
    }
}
