/*
 * Binds what belongs to the profile in two scopes: ProfileInstaller the services that outlast a
 * scene, ProfileSceneInstaller the templates, the HUD button and the settings row. ProfileManager
 * holds name and face in memory, which is why it sits among the lasting ones.
 */
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Company.Profile;

/// <summary>Who the player is lasts as long as the process, and so does whether they want company.</summary>
public sealed class ProfileInstaller : LastingFeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelf<CompanySwitch>().AsObject().Single();
        Container.BindSelf<ProfileAvatarProvider>().AsObject().Single();
        BindService<ProfileManager>();
    }
}

public sealed class ProfileSceneInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => ProfileTemplates.Register();

    public override void AddToHud(SceneBuilder b, HudController hud) => OwnFaceButton.AddTo(b, hud);

    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<AvatarLook>().AsObject().Single();
        // Bound with its interfaces, so that it can be had as an ISettingsRow.
        Container.BindSelfAndInterfaces<ProfileInSettings>().AsObject().Single();
    }
}
