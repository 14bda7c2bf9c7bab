using System.Collections;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Map.PickOne;

/// <inheritdoc cref="ISelectableRewardManager"/>
public sealed class SelectableRewardManager : Manager, ISelectableRewardManager
{
    /// <summary>With fewer, all of them lie in every basket.</summary>
    private const int FewestToDrawFrom = 4;

    [Inject] private readonly PopupManager _popupManager = null!;

    private SelectableRewardGroupInfoCollection _infos = new();

    public void ShowSelectionRewardPopup(Action completeAction) =>
        _popupManager.Show(new SelectableRewardPopupData(Draw(), completeAction));

    protected override IEnumerator PreloadAssets() => ReadTable<SelectableRewardGroupInfoCollection>(infos => _infos = infos);

    /// <summary>Half of what there is, by weight.</summary>
    private List<SelectableRewardGroupInfo> Draw()
    {
        var rest = _infos.SelectionInfos.ToList();
        if (rest.Count < FewestToDrawFrom) return rest;
        var drawn = new List<SelectableRewardGroupInfo>();
        while (drawn.Count < rest.Count && rest.GetWeightedRandom() is { } group)
        {
            rest.Remove(group);
            drawn.Add(group);
        }

        return drawn;
    }
}
