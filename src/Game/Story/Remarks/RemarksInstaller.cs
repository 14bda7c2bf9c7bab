/*
 * Binds the remark services for injection.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Story.Remarks;

public sealed class RemarksInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        // Single, so that RemarkOccasions and SceneryRemarks note and look up turns in the same
        // object.
        Container.BindSelf<HeardRemarks>().AsObject().Single();
        BindService<IdleSpeechBubbleManager>();
        BindService<SceneryRemarks>();
    }
}
