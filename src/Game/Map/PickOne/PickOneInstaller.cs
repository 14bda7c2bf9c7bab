/*
 * Hooks the gift basket into the game: its window templates and its service.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Map.PickOne;

public sealed class PickOneInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => SelectableRewardTemplates.Register();
    public override void InstallBindings() => BindService<SelectableRewardManager>();
}
