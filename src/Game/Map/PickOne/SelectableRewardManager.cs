using System.Collections;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Map.PickOne;

/// <inheritdoc cref="ISelectableRewardManager"/>
public sealed class SelectableRewardManager : Manager, ISelectableRewardManager
{
    [Inject] private readonly PopupManager _popupManager = null!;

    private SelectableRewardGroupInfoCollection _infos = new();

    public void ShowSelectionRewardPopup(Action completeAction) =>
        _popupManager.Show(new SelectableRewardPopupData(Draw(), completeAction));

    protected override IEnumerator PreloadAssets() => ReadTable<SelectableRewardGroupInfoCollection>(infos => _infos = infos);

    /// <summary>All that there is. If the window has no room for that, half of it by weight, as far as there is room.</summary>
    private List<SelectableRewardGroupInfo> Draw()
    {
        var rest = _infos.SelectionInfos.ToList();
        if (rest.Count <= SelectableRewardTemplates.MostCards) return rest;
        var drawn = new List<SelectableRewardGroupInfo>();
        while (drawn.Count < Math.Min(rest.Count, SelectableRewardTemplates.MostCards) && rest.GetWeightedRandom() is { } group)
        {
            rest.Remove(group);
            drawn.Add(group);
        }

        return drawn;
    }
}
