/*
 * Creates the popup inside the container, checks that it takes the data, and only then hands over
 * manager, sounds and data. Each failure goes through Refuse, which logs it and returns null, so
 * that Show can pass the result straight on.
 */
using BrindleCove.Framework.Ui.Sounds;

namespace BrindleCove.Framework.Ui.Popups;

/// <summary>Makes a popup from its template and gives it what it works with, or says in the log why there is none.</summary>
internal sealed class PopupMaker(PopupManager manager, PopupTemplateManager templates, Container services)
{
    public BasePopup? Make(BasePopupData popupData, Transform container)
    {
        if (templates.GetTemplate(popupData.TemplateName)?.Create(container) is not BasePopup popup)
            return Refuse("No such popup template. Check Details!", popupData);
        // GamePopup casts its data to its own class, so data of another class would throw when
        // first read.
        if (!popup.Takes(popupData))
        {
            popup.Object.Destroy();
            return Refuse($"Popup needs data of another class than {popupData.GetType().Name}. Check Details!", popupData);
        }

        popup.PopupManager = manager;
        popup.SoundManager = services.Resolve<SoundManager>();
        popup.Data = popupData;
        // GetActivePopup compares this object name, so a popup is found by it while open.
        popup.Object.Name = popupData.Name;
        return popup;
    }

    public static BasePopup? Refuse(string message, BasePopupData popupData, bool withScene = false)
    {
        var extra = new Dictionary<string, object?> { ["popupName"] = popupData.Name };
        if (withScene) extra.Add("sceneName", Scenes.Active.Name);
        LogManager.sendLogErrorEvent(message, LogPriority.NORMAL, nameof(PopupManager), nameof(PopupManager.Show), extra);
        return null;
    }
}
