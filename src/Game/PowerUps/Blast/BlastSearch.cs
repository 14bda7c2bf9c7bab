using BrindleCove.Game.Map.Interaction.Doubts;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.PowerUps.Blast;

/// <summary>Finds what a blast would remove. What the player sees outlined and what goes is one and the same answer.</summary>
public sealed class BlastSearch
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly List<IClearingQuestion> _questions = [];

    /// <summary>The nearest first, as far as the energy goes: the first one that costs too much ends it.</summary>
    public List<MapItem> Find(Vector2I middle, int reach, int energyLimit)
    {
        if (_mapLoadManager.GetActiveMap() is not { } map) return [];
        var found = new HashSet<MapItem>();
        for (var x = middle.X - reach; x <= middle.X + reach; x++)
        {
            for (var y = middle.Y - reach; y <= middle.Y + reach; y++)
            {
                if (map.MapItemsController.GetMapItemAtCell(new(x, y)) is { } item && !found.Contains(item) && CanGo(item))
                    found.Add(item);
            }
        }

        var energy = 0;
        return [.. found.OrderBy(item => (item.Definition.Rect.Position - middle).ToVector2().LengthSquared())
            .TakeWhile(item => (energy += _mapItemInfoManager.GetItemEnergyRequirement(item.Definition)) <= energyLimit)];
    }

    /// <summary>Nobody has cleared it since it was found.</summary>
    public bool IsStillThere(MapItem item) =>
        _mapLoadManager.GetActiveMap()?.MapItemsController.Find(item.Definition) == item;

    private bool CanGo(MapItem item) =>
        _mapItemInfoManager.GetInfo(item.Definition) is { EnergyRequirement: >= 1 } && !_metaManager.IsHeldBack(item.Definition)
        && !(item.Definition.IsEssential && IsRefused(item)); // asked of every tree, that would halt the hand that drags the dynamite

    private bool IsRefused(MapItem item) => _questions.Exists(question => question.Refuses(item));
}
