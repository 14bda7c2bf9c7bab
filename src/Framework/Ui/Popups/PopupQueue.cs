/*
 * Keeps waiting popups in one list that Insert sorts by ascending priority, so searches from the
 * end meet the highest priority first. TakeNext and TryTake remove the entry they hand out, while
 * HasNext only looks. The lock stands beside the list and shows only in IsOpen: adding and taking
 * work whatever it says.
 */
using System.Diagnostics.CodeAnalysis;
using BrindleCove.Framework.Ui.Locks;

namespace BrindleCove.Framework.Ui.Popups;

/// <summary>The popups that wait for their turn. The last entry that may come is shown next.</summary>
internal sealed class PopupQueue
{
    private readonly List<BasePopupData> _popupQueue = [];
    private readonly PopupQueueComparer _popupQueueComparer = new();
    private readonly KeyCounter _queueLock = new();

    public bool IsEmpty => Count == 0;
    public int Count => _popupQueue.Count;
    public bool IsOpen => _queueLock.IsOpen();
    public string Names => $"[{string.Join(", ", _popupQueue.Select(data => data.Name))}]";

    public void AddLock(string key) => _queueLock.AddLock(key);
    public void RemoveLock(string key) => _queueLock.RemoveLock(key);
    public void Remove(string name) => _popupQueue.RemoveAll(data => data.Name == name);
    public void Clear() => _popupQueue.Clear();

    public bool Contains(string name)
    {
        foreach (var data in _popupQueue)
        {
            if (data.Name == name) return true;
        }

        return false;
    }

    public bool TryTake(string name, [NotNullWhen(true)] out BasePopupData? popupData)
    {
        // Of several entries with this name, the one with the highest priority is found; the
        // others keep waiting, whereas Remove drops them all.
        popupData = _popupQueue.FindLast(data => data.Name == name);
        return popupData != null && _popupQueue.Remove(popupData);
    }

    public bool HasNext(Predicate<BasePopupData> mayCome) => _popupQueue.Exists(mayCome);

    /// <returns>None: nothing that may come waits.</returns>
    public BasePopupData? TakeNext(Predicate<BasePopupData> mayCome)
    {
        // Refused entries are passed over and stay: with 100, 230 and 1000 waiting and 1000
        // refused, 230 is taken.
        var next = _popupQueue.FindLast(mayCome);
        if (next != null) _popupQueue.Remove(next);
        return next;
    }

    /// <summary>Ascending by priority. Among equals, the place that the search happens to meet counts.</summary>
    public void Insert(BasePopupData popupData) => _popupQueue.AddSorted(popupData, _popupQueueComparer);

    private sealed class PopupQueueComparer : Comparer<BasePopupData>
    {
        /// <summary>
        /// Comparing 100 with 230 gives a negative number, so 230 lies nearer the end and leaves
        /// earlier.
        /// </summary>
        public override int Compare(BasePopupData? x, BasePopupData? y) => x!.QueuePriority.CompareTo(y!.QueuePriority);
    }
}
