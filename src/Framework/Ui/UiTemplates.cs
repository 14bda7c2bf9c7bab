/*
 * Calls the Register method of each group of templates and of the popups that register themselves,
 * one after another. Nothing here guards against a second call, so keeping to one per process is
 * up to the caller.
 */
using BrindleCove.Framework.Ui.AccountDeletion;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Framework.Ui.Kit.Showing;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.SoftReset;
using BrindleCove.Framework.Ui.Texts.Choice;

namespace BrindleCove.Framework.Ui;

/// <summary>Everything that the framework itself can show.</summary>
public static class UiTemplates
{
    /// <summary>Once for each process: templates outlive a restart.</summary>
    public static void Register()
    {
        KitTemplates.Register();
        LoadingTemplates.Register();
        NoticeTemplates.Register();
        StandaloneTemplates.Register();
        LanguageTemplates.Register();
        DataSelectionTemplates.Register();
        SoftDataResetPopup.Register();
        RehearsalPopup.Register();
        AccountDeletionTemplates.Register();
        DiskFullPopup.Register();
        DownloadingPopup.Register();
    }
}
