/*
 * Brings mines into the game: it registers the tool popup and the map item template, and binds the
 * services behind them. A mine is built as a restorable item, and the behaviour added to it
 * receives its animation player and dust from the last stage of that item. The dig clip is named
 * by the constants of the behaviour, so both sides agree on its name and length.
 */
using BrindleCove.Game.Buildings.Mines.Popup;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Buildings.Mines;

public sealed class MinesInstaller : FeatureInstaller
{
    /// <summary>A mine that begins as a ruin; see <see cref="RestorableTemplates.Restorable"/>.</summary>
    public const string Mine = "MapItem.Mine";

    // Blow after blow from inside.
    private static readonly Clip DigClip = Clip.Build(MineBuildingItemBehaviour.Digging, MineBuildingItemBehaviour.DigSeconds, clip => clip
        .Animate("", Property.ScaleY, new(0, 1), new(0.12f, 0.96f), new(0.3f, 1), new(0.6f, 1), new(0.72f, 0.95f), new(0.9f, 1),
            new(1.2f, 1), new(1.32f, 0.94f),
            new(1.5f, 1.03f, Ease.OutSine), new(1.8f, 1, Ease.InOutSine))
        .Animate("", Property.Rotation, new(0, 0), new(0.12f, 0.8f), new(0.3f, 0), new(0.6f, 0), new(0.72f, -0.8f), new(0.9f, 0),
            new(1.2f, 0), new(1.32f, 1),
            new(1.5f, 0), new(1.8f, 0)));

    public override void RegisterTemplates()
    {
        MinePopupTemplates.Register();
        Templates.AddKind(Mine, (builder, row) =>
        {
            var item = builder.NewRestorable(row);
            // The last stage root is the restored building. Digging and dust belong to it and not
            // to the ruin stages before it.
            var whole = item.StageRoots[^1];
            var mine = item.AddBehaviour<MineBuildingItemBehaviour>();
            mine.MineAnimation = whole.Get<StatePlayer>()!;
            // Idle is chained after the dig clip, so the building comes to rest without another
            // call.
            mine.MineAnimation.Graph.Add(MineBuildingItemBehaviour.Digging, DigClip).Then(StageChangeClips.Idle);
            mine.Dust =
                ClearingEffects.AddTo(builder, whole.Transform, ClearingEffects.DiggingEffect, "particle-dust-puff", "particle-stone-chip");
            return item;
        });
    }

    public override void InstallBindings()
    {
        BindService<MineManager>();
        Container.BindSelf<MineCollectUIHandler>().AsComponent().Single().Eager();
    }
}
