using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>
/// What was chosen last in the window of a kind of building, so that it opens there again. It is forgotten when the
/// game ends.
/// </summary>
public sealed class BuildingLastSelectionManager
{
    public const int None = -1;

    private readonly Dictionary<MapItemTypeTuple, int> _lastSelections = [];

    public void SetSelection(MapItemType type, string subType, int selection) => _lastSelections[new(type, subType)] = selection;
    public int GetSelection(MapItemType type, string subType) => _lastSelections.GetValueOrDefault(new(type, subType), None);
    public bool HasSelection(MapItemType type, string subType) => _lastSelections.ContainsKey(new(type, subType));
}
