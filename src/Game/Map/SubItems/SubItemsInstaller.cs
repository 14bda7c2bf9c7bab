using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Map.SubItems;

public sealed class SubItemsInstaller : FeatureInstaller
{
    /// <summary>"layers" names the kinds that stand there one after the other; the picture only tells designers where.</summary>
    public const string Kind = "MapItem.Multiple";

    public override void RegisterTemplates() => Templates.AddKind(Kind, (b, row) =>
    {
        var item = b.New<MapItem>(row.Name);
        item.AddBehaviour<MultipleItemsBehaviour>();
        return item;
    });

    public override void InstallBindings()
    {
        BindService<SubItemResolverGenerator>();
        BindService<SubItemCounter>();
        BindService<SubItemDataRemoveHandler>();
    }
}
