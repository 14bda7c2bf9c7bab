namespace BrindleCove.Framework.Ui.Texts;

/// <summary>Whoever runs it also binds an <see cref="IDownloadChecker"/> and the flag "DeferInitialDownload".</summary>
public sealed class LocalizationModuleInstaller : Installer
{
    public override void InstallBindings() => Container.BindSelfAndInterfaces<LocalizationManager>().AsComponent().Single().Eager();
}
