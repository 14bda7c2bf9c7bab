/*
 * Registers the templates of the review popups and binds two handlers and three services; the
 * handlers are bound under their interfaces too, so that InAppReviewManager can ask for
 * IInAppReviewHandler.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Reviews.Popup;

namespace BrindleCove.Game.Reviews;

/// <summary>"Do you like it here?"</summary>
public sealed class ReviewsInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => ReviewTemplates.Register();

    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<DefaultInAppReviewHandler>().AsObject().Single();
        Container.BindSelfAndInterfaces<RateAppHandler>().AsObject().Single();
        BindService<StoreReviewManager>();
        BindService<InAppReviewManager>();
        BindService<RateAppManager>();
    }
}
