/*
 * Binds the services that the framework's UI shares: first the installers of its separate areas,
 * then four single objects that are created eagerly.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Pools;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.SafeArea;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts.Colors;
using BrindleCove.Framework.Ui.Texts.Scripts;

namespace BrindleCove.Framework.Ui;

/// <summary>What every screen stands on, beside translations, sounds and haptics.</summary>
public sealed class UiInstaller : Installer
{
    public override void InstallBindings()
    {
        Install<PopupInstaller>(Container);
        Install<ButtonInstaller>(Container);
        Install<SafeAreaInstaller>(Container);
        Install<SpriteInstaller>(Container);
        Install<GamePoolInstaller>(Container);
        Container.BindSelfAndInterfaces<DownloadListener>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<BackButtonHelper>().AsObject().Single().Eager();
        // Its interfaces must be bound along with it, as its work hangs on Initialize and Dispose.
        // Eager matters because it acts by listening for language changes, not by being asked.
        Container.BindSelfAndInterfaces<LocalizationFontChanger>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<TextColorInfoProvider>().AsComponent().Single().Eager();
    }
}
