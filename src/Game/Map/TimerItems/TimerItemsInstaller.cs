/*
 * Registers the template kind for map items that stay for a limited time, and binds the timer
 * manager and the bubble handler that their behaviour injects.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Map.TimerItems;

public sealed class TimerItemsInstaller : FeatureInstaller
{
    /// <summary>See <see cref="MapItemBuilder"/>. It stays for so many "seconds".</summary>
    public const string Kind = "MapItem.Timer";

    public override void RegisterTemplates() => Templates.AddKind(Kind, (b, row) =>
    {
        var item = b.NewMapItem(row);
        var behaviour = item.AddBehaviour<TimerMapItemBehaviour>();
        // Without the field the behaviour keeps its default of 100 seconds.
        if (row.Fields.TryGetProperty("seconds", out var seconds)) behaviour.DestroyTimeInSeconds = seconds.GetInt32();
        return item;
    });

    public override void InstallBindings()
    {
        BindService<TimerMapItemManager>();
        BindService<TimerMapItemInteractionHandler>();
    }
}
