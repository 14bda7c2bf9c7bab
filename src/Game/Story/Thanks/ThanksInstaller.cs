using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Story.Thanks;

/// <summary>The window with the names. The settings lead there.</summary>
public sealed class ThanksInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => ThanksPopup.Register();
    public override void InstallBindings() { }
}
