using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Merge.Hosting;

/// <summary>Leads to the door of the merge table.</summary>
public sealed class MergeGuide : IMergeGuide
{
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;

    public IMergeGuide Init(int resourceItemType) => this;

    public void StartGuide(Action cancelCallback, Action completeCallback)
    {
        _taskHintHelper.ShowMapItem(MapItemType.RestorableBuilding, NetLoft.SubType);
        completeCallback();
    }

    public void StopGuide() { }
}
