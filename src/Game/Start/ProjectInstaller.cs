/*
 * Fills one container in sequence: first backend, data, logging and asset bundles, then analytics
 * and UI, and last the installers that the parts bring along. The backend configuration also
 * decides where bundles come from, and the parts decide who handles consent.
 */
using BrindleCove.Framework.Backend;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Program;
using BrindleCove.Framework.Program.Analytics;
using BrindleCove.Framework.Program.Consent;
using BrindleCove.Framework.Ui;
using BrindleCove.Game.Analytics;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Expeditions;

namespace BrindleCove.Game.Start;

/// <summary>The services that live as long as the process, or until a restart inside it.</summary>
public sealed class ProjectInstaller(WispConfig backend, GameParts parts) : Installer
{
    public override void InstallBindings()
    {
        Install(Container, new PelkoInstaller(backend));
        Install<DataInstaller>(Container);
        Install<LogInstaller>(Container);
        Install(Container, new AssetBundleInstaller { Settings = ContentFrom(backend.ContentUrl) });
        Container.Bind<IRequirementController>().To<BundleRequirementController>().AsObject().Single();
        // Only with a tool among the parts does MakersConsent answer for IConsentHandler; with
        // null this binding is left out.
        if (parts.Tool != null) Container.BindInstead<IConsentHandler, MakersConsent>().AsObject().Single();
        Install<VelInstaller>(Container);
        Install<AnalyticsModuleInstaller>(Container);
        Install<UiInstaller>(Container);
        Container.BindSelfAndInterfaces<LogExtraHandler>().AsObject().Single().Eager();
        Container.BindSelf<GameParts>().AsInstance(parts);
        // Comes last, so the shared bindings above are already made when a feature adds its own.
        foreach (var feature in parts.Installers<LastingFeatureInstaller>()) Install(Container, feature);
    }

    /// <summary>
    /// Null leaves the settings at their defaults; an address sets Url and turns
    /// UseOnlyStreamingAsset off with it.
    /// </summary>
    private static AssetBundleManagerSettings ContentFrom(string? server) =>
        server == null ? new() : new() { UseOnlyStreamingAsset = false, Url = server };
}
