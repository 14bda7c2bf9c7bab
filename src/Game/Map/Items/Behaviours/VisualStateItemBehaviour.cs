using System.Globalization;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Items.Behaviours;

/// <summary>Gives an item one of several looks, as its saved state says.</summary>
public sealed class VisualStateItemBehaviour : MapItemBehaviour
{
    public const string CUSTOM_STATE_KEY = "VisualState";

    [Inject] private readonly IMapItemCustomStateDataManager _mapItemCustomStateDataManager = null!;

    /// <summary>By the number of the state.</summary>
    public List<SceneObject> VisualRoots { get; } = [];

    public override void Init()
    {
        ShowSaved();
        IsInitialized = true;
    }

    /// <summary>The story may hide the item and show it later.</summary>
    protected override void OnEnable()
    {
        Listen<CustomStateAddedSignal>(OnCustomStateAdded);
        if (IsInitialized) ShowSaved();
    }

    private void ShowSaved() =>
        Show(_mapItemCustomStateDataManager.GetCustomState(MapItem.Definition.MapIndex, MapItem.Definition.Id!, CUSTOM_STATE_KEY));

    /// <summary>A state that has no look shows the first one.</summary>
    private void Show(string? state)
    {
        foreach (var root in VisualRoots) root.SetActive(false);
        if (int.TryParse(state, NumberStyles.None, CultureInfo.InvariantCulture, out var index) && index < VisualRoots.Count)
        {
            VisualRoots[index].SetActive(true);
            MapItem.SetActiveMapItemCollider(VisualRoots[index].GetBelow<MapItemCollider>());
        }
        else if (VisualRoots.Count > 0)
        {
            VisualRoots[0].SetActive(true);
        }
    }

    private void OnCustomStateAdded(CustomStateAddedSignal signal)
    {
        if (IsInitialized && signal.MapIndex == MapItem.Definition.MapIndex && signal.MapItemDefinitionId == MapItem.Definition.Id
            && signal.CustomStateKey == CUSTOM_STATE_KEY)
            Show(signal.CustomStateValue);
    }
}
