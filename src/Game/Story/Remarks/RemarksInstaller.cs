using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Story.Remarks;

public sealed class RemarksInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        BindService<IdleSpeechBubbleManager>();
        BindService<SceneryRemarks>();
    }
}
